/*
 * Turns the events of casting clips into skill effects for one fighter. Bind has to come before
 * the first event or frame, because the handlers use the fighter without testing for it. The
 * general event casts the pending skill through its trigger handler, while the named ones go
 * straight to SkillBeats. Glow and a held target are states that outlast a single event, so
 * OnFrame clears them once the casting clip no longer plays.
 */
#include "skills/AnimatorSkillEventReciever.h"

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "flow/PlayState.h"
#include "platform/Log.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/SceneObject.h"
#include "skills/SkillBeats.h"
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

// Does nothing when no skill waits. Otherwise the skill is cast first and forgotten afterwards, so
// that the same pending skill isn't cast again by a later event. When play no longer allows
// skills, Forgo takes the place of both steps.
void AnimatorSkillEventReciever::AnimatorEvent_Skill() {
    SkillTriggerEventHandler* skill = character->NextTimeAnimatorActionSkillTriggerEventHandler.Get();
    if (!skill) return;
    if (!PlayState::Allows(Play::Skills)) return skill->Forgo();  // the battle ended during the clip
    skill->CastSkill();
    character->ForgetPendingSkill();
}

// The counters belong to the separate trigger handlers on the fighter's object, so each of them is
// reset. With none there a warning is logged and the loop has nothing to do.
void AnimatorSkillEventReciever::AnimatorEvent_ResetSkillTriggerCondition() {
    const auto skills = character->Object().GetAll<SkillTriggerEventHandler>();
    if (skills.empty())
        Log::Warning("AnimatorEvent_ResetSkillTriggerCondition.skill_list 列表為空，可能未掛載該組件！");
    for (SkillTriggerEventHandler* skill : skills) skill->ResetCounters();
}

void AnimatorSkillEventReciever::AnimatorEvent_Skill_SelfThunder() {
    SkillBeats::SelfThunder(*character);
}
void AnimatorSkillEventReciever::AnimatorEvent_Skill_Thunder() {
    SkillBeats::Thunder(*character);
}
void AnimatorSkillEventReciever::AnimatorEvent_Skill_PetrificationToAll() {
    SkillBeats::PetrifyAll(*character);
}
// The three strikes share one function and differ in the beat number passed to it: this event
// passes 1, the next two pass 2 and 3.
void AnimatorSkillEventReciever::AnimatorEvent_Skill_TripleEarthquakeStrike_01() {
    SkillBeats::TripleEarthquakeStrike(*character, 1);
}
void AnimatorSkillEventReciever::AnimatorEvent_Skill_TripleEarthquakeStrike_02() {
    SkillBeats::TripleEarthquakeStrike(*character, 2);
}
void AnimatorSkillEventReciever::AnimatorEvent_Skill_TripleEarthquakeStrike_03() {
    SkillBeats::TripleEarthquakeStrike(*character, 3);
}
// The flag chooses the side: true is left, and the event for the right passes false.
void AnimatorSkillEventReciever::AnimatorEvent_Skill_AttackEnemiesOnLeft() {
    SkillBeats::StrikeSide(*character, true);
}
void AnimatorSkillEventReciever::AnimatorEvent_Skill_AttackEnemiesOnRight() {
    SkillBeats::StrikeSide(*character, false);
}
void AnimatorSkillEventReciever::AnimatorEvent_Skill_AreaOfEffect() {
    SkillBeats::StrikeAround(*character);
}
void AnimatorSkillEventReciever::AnimatorEvent_MekurabeDeathZone_Damage() {
    SkillBeats::DeathZone(*character);
}
void AnimatorSkillEventReciever::AnimatorEvent_Skill_Regenerate() {
    SkillBeats::Regenerate(*character);
}
void AnimatorSkillEventReciever::AnimatorEvent_Skill_ShieldBurst_01() {
    SkillBeats::GatherSuffering(*character);
}
void AnimatorSkillEventReciever::AnimatorEvent_Skill_ShieldBurst_02() {
    SkillBeats::BurstShield(*character);
}
void AnimatorSkillEventReciever::AnimatorEvent_WindBlessing() {
    SkillBeats::BlessByWind(*character);
}
void AnimatorSkillEventReciever::AnimatorEvent_Skill_Flash() {
    SkillBeats::Flash(*character);
}
void AnimatorSkillEventReciever::AnimatorEvent_Suicide() {
    SkillBeats::Suicide(*character);
}

// The first beat remembers whom the second shall slam down. A failed grab gives null and leaves
// the reference as it was.
void AnimatorSkillEventReciever::AnimatorEvent_Skill_SkeletonDominance_01() {
    if (CharacterCore* held = SkillBeats::Grab(*character)) SkeletonDominanceTargetCharacterCore = held;
}
// The target is forgotten only after a successful slam. After a failed one the reference stays, so
// that OnFrame can still free the target when the clip is over.
void AnimatorSkillEventReciever::AnimatorEvent_Skill_SkeletonDominance_02() {
    if (SkillBeats::SlamDown(*character, SkeletonDominanceTargetCharacterCore.Get()))
        SkeletonDominanceTargetCharacterCore = nullptr;
}

// Monsters alone light up. Switching off has no such condition, so it can be called for any
// fighter, glowing or not.
void AnimatorSkillEventReciever::AnimatorEvent_SetGlowUpShader() {
    if (character->IsMonster()) character->Figure.SetGlowing(true);
}
void AnimatorSkillEventReciever::AnimatorEvent_SetOriginShader() {
    character->Figure.SetGlowing(false);
}

// While the clip named "Skill" plays, nothing is touched. Outside it the glow is switched off on
// each call, and a target that is still held gets its status time set to 0, which ends the hold.
// After a successful slam there is no target left, so the status is not changed here.
void AnimatorSkillEventReciever::OnFrame() {
    if (character->Body.IsAnimatorObjectPlayingSpecificAnimation("Skill")) return;
    AnimatorEvent_SetOriginShader();
    CharacterCore* held = SkeletonDominanceTargetCharacterCore.Get();
    if (held && held->IsAlive()) held->CharacterStatusHandler.Set(StatusTime::SkeletonDominance, 0);
    // Cleared even if the target has died, so a later call can't cut short a status that came from
    // another grab.
    SkeletonDominanceTargetCharacterCore = nullptr;
}
