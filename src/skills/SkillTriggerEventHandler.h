#pragma once

#include <cstdint>
#include <memory>
#include <set>

#include "combat/BattleEvents.h"
#include "platform/object/Component.h"
#include "skills/Skill.h"

class CharacterCore;

/// One skill of one fighter: waits for the event that fires it, looks for somebody to use it on, and casts it at once
/// or through the casting clip.
class SkillTriggerEventHandler : public Component {
public:
    std::shared_ptr<::Skill> Skill;
    int AttackTimes = 0;         ///< normal attacks since the last cast
    float Timer = 0;             ///< seconds since the last cast
    bool CheckingSkill = false;  ///< fired, but there is nobody to use it on yet

    // What single kinds remember between casts.
    std::set<std::uint64_t> BeelzebubPoisonTargetList;  ///< ids of whom it has struck
    float PersonalityFieryPassionValue = 0;

    void InitializedSkillSetting(std::shared_ptr<::Skill> skill, ::CharacterCore& characterCore);
    /// Can be cast again, and soon.
    void SetSkillReadyToAction();
    void CastSkill();
    /// The casting clip begins and casts it.
    void PlayCastingClip();
    void ResetCounters();

    ::CharacterCore& Caster() const { return *CharacterCore; }
    const ::SkillContent& Content() const { return Skill->SkillContent; }

    /// The search for somebody to use it on ends, and so does its casting clip: the skill may fire again.
    void Forgo();

    void OnFrame() override;
    void OnHide() override { Forgo(); }

private:
    void SubscribeEvents();
    bool IsReady() const;
    void OnHealthPointChanged(const HealthPointChangedEventArgs& health);
    void OnAttacked();
    void Fire();
    Routine TriggerSkill();
    void CastAtOnce();
    void PrepareClip();

    Ref<::CharacterCore> CharacterCore;
    bool isCasting = false;
};
