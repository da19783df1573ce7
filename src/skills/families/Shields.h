#pragma once

#include "platform/object/Ref.h"
#include "platform/object/Routine.h"

class CharacterCore;
class SkillTriggerEventHandler;

/// The caster's own shield, worth the skill's percentage of something.
void ShieldSelf(SkillTriggerEventHandler& skill, float worth);
/// A harder skin for some seconds. It softens also when the player leaves the dungeon meanwhile.
Routine Harden(Ref<CharacterCore> fighter, float rate, float seconds);
