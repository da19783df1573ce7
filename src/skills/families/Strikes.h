#pragma once

#include <string_view>

class CharacterCore;
class SkillTriggerEventHandler;
struct DirectDamageParameter;

/// A blow that lands at once: no shot, no way to go.

constexpr float kSkillEffectSeconds = 3;

/// Invincibility and luck protect the victim.
void Strike(CharacterCore& caster, CharacterCore& victim, const DirectDamageParameter& damage, float baseAttack);
/// With the skill's damage and the caster's attack.
void Strike(SkillTriggerEventHandler& skill, CharacterCore& victim, float attackFactor = 1);
