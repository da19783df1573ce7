#pragma once

class CharacterCore;
struct DirectDamageParameter;
struct Skill;

/// A spell reaches a fighter, in flight or as an area: protection against its kind makes it harmless. The spell and its
/// caster may be none.
void SpellHit(CharacterCore& victim, const Skill* spell, const DirectDamageParameter& damage, float baseAttack,
              CharacterCore* caster);
