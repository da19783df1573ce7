#pragma once

class SkillTriggerEventHandler;

/// The caster's own shield, worth the skill's percentage of something.
void ShieldSelf(SkillTriggerEventHandler& skill, float worth);
