#pragma once

#include "platform/object/Component.h"

class CharacterCore;

/// Lets skills act: the casting clips of a figure call its methods at the frame in which they shall be felt. What each
/// does stands with its family, see SkillBeats.
class AnimatorSkillEventReciever : public Component {
public:
    void Bind(CharacterCore& fighter);

    /// Casts the skill that waits for the clip.
    void AnimatorEvent_Skill();
    /// All skills of the fighter count anew.
    void AnimatorEvent_ResetSkillTriggerCondition();

    void AnimatorEvent_Skill_SelfThunder();
    void AnimatorEvent_Skill_Thunder();
    void AnimatorEvent_Skill_PetrificationToAll();
    void AnimatorEvent_Skill_TripleEarthquakeStrike_01();
    void AnimatorEvent_Skill_TripleEarthquakeStrike_02();
    void AnimatorEvent_Skill_TripleEarthquakeStrike_03();
    void AnimatorEvent_Skill_AttackEnemiesOnLeft();
    void AnimatorEvent_Skill_AttackEnemiesOnRight();
    void AnimatorEvent_Skill_AreaOfEffect();
    void AnimatorEvent_MekurabeDeathZone_Damage();
    void AnimatorEvent_Skill_Regenerate();
    void AnimatorEvent_Skill_ShieldBurst_01();
    void AnimatorEvent_Skill_ShieldBurst_02();
    void AnimatorEvent_WindBlessing();
    void AnimatorEvent_Skill_Flash();
    void AnimatorEvent_SetGlowUpShader();
    void AnimatorEvent_SetOriginShader();
    void AnimatorEvent_Skill_SkeletonDominance_01();
    void AnimatorEvent_Skill_SkeletonDominance_02();
    void AnimatorEvent_Suicide();

    /// Stops glowing and lets go of whom it holds when its clip ends too early: its fighter fell or was called away.
    void OnFrame() override;

private:
    Ref<CharacterCore> character;
    Ref<CharacterCore> SkeletonDominanceTargetCharacterCore;
};
