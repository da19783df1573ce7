#include "skills/AnimatorSkillEventReciever.h"

#include "combat/CharacterCore.h"
#include "platform/Log.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/SceneObject.h"
#include "skills/SkillTriggerEventHandler.h"

SCENE_COMPONENT(AnimatorSkillEventReciever, AnimatorEvent_Skill, AnimatorEvent_ResetSkillTriggerCondition,
                AnimatorEvent_Skill_SelfThunder, AnimatorEvent_Skill_Thunder, AnimatorEvent_Skill_PetrificationToAll,
                AnimatorEvent_Skill_TripleEarthquakeStrike_01, AnimatorEvent_Skill_TripleEarthquakeStrike_02,
                AnimatorEvent_Skill_TripleEarthquakeStrike_03, AnimatorEvent_Skill_AttackEnemiesOnLeft,
                AnimatorEvent_Skill_AttackEnemiesOnRight, AnimatorEvent_Skill_AreaOfEffect,
                AnimatorEvent_MekurabeDeathZone_Damage, AnimatorEvent_Skill_Regenerate,
                AnimatorEvent_Skill_ShieldBurst_01, AnimatorEvent_Skill_ShieldBurst_02, AnimatorEvent_WindBlessing,
                AnimatorEvent_Skill_Flash, AnimatorEvent_SetGlowUpShader, AnimatorEvent_SetOriginShader,
                AnimatorEvent_Skill_SkeletonDominance_01, AnimatorEvent_Skill_SkeletonDominance_02,
                AnimatorEvent_Suicide)

void AnimatorSkillEventReciever::Bind(CharacterCore& fighter) {
    character = &fighter;
}

void AnimatorSkillEventReciever::AnimatorEvent_Skill() {
    SkillTriggerEventHandler* skill = character->NextTimeAnimatorActionSkillTriggerEventHandler.Get();
    if (!skill) return;
    skill->CastSkill();
    character->ForgetPendingSkill();
}

void AnimatorSkillEventReciever::AnimatorEvent_ResetSkillTriggerCondition() {
    const auto skills = character->Object().GetAll<SkillTriggerEventHandler>();
    if (skills.empty())
        Log::Warning("AnimatorEvent_ResetSkillTriggerCondition.skill_list 列表為空，可能未掛載該組件！");
    for (SkillTriggerEventHandler* skill : skills) skill->ResetCounters();
}
