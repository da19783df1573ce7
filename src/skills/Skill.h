#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "protocol/SkillContentType.h"
#include "skills/SkillParameters.h"

/// The event that fires a skill.
enum class SkillTriggerCondition : std::int32_t {
    HpBelow,
    TriggerOnceEveryWhile,
    TriggerOnceEveryFewAttack,
    Dead,
    Kill,
    /// Never fires; its boosts are part of the owner's strength.
    Passive,
    StageLoaded,
};

struct SkillTrigger {
    ::SkillTriggerCondition SkillTriggerCondition{};
    /// Percent of full health, for HpBelow.
    float HealthPointThreshold = 0;
    /// Seconds, for TriggerOnceEveryWhile.
    float Duration = 0;
    /// Normal attacks, for TriggerOnceEveryFewAttack.
    int AttackInterval = 0;

    SkillTrigger() = default;
    /// Reads only the value that belongs to the condition. Fewer than four items give a trigger that never fires.
    explicit SkillTrigger(std::string_view list);
};

struct SkillContent {
    ::SkillContentType SkillContentType{};
    ::DirectDamageParameter DirectDamageParameter;
    ::ProjectileParameter ProjectileParameter;
    ::EffectAreaParameter EffectAreaParameter;
    ::SelfBoostingParameter SelfBoostingParameter;
    ::SummonParameter SummonParameter;

    SkillContent() = default;
    /// Kind, self-boosting, projectile, area, damage and summon lists with ";" between them.
    explicit SkillContent(std::string_view text);
};

/// One level of a skill. A character fights with copies of its own.
struct Skill {
    int SerialNumber = 0;
    int Level = 0;
    std::string SkillIconAddress;
    std::string SkillName;
    std::string SkillDescription;
    std::string SkillDetailDescription;
    std::string SkillMemo;
    float CoolDownTime = 0;
    /// After the trigger has fired once, CanCastSpell is cleared.
    bool CastOnceOnly = false;
    bool CanCastSpell = true;
    /// Cast through the casting animation, not at once.
    bool NeedCastingAction = true;
    float CastingDuration = 0;
    ::SkillTrigger SkillTrigger;
    ::SkillContent SkillContent;

    Skill() = default;
    /// "basics;cast;trigger;kind;boost;projectile;area;damage;summon". With fewer than four sections it logs a warning
    /// and stays empty; a bad number or missing items throw Numbers::FormatError.
    explicit Skill(std::string_view line);
};
