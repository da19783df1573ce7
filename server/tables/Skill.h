#pragma once

#include <array>
#include <string>
#include <string_view>

#include "protocol/Growth.h"
#include "protocol/SkillContentType.h"
#include "server/tables/Language.h"

namespace Server {

/// The numbers of a skill's content, in the order in which its line names them.
inline constexpr std::array<std::string_view, 32> kSkillNumbers = {
    // for the caster itself
    "HealthPoint", "Attack", "Defense", "Dodge", "AttackSpeed", "AttackRange", "SearchRange", "MoveSpeed",
    // projectiles
    "Size", "Speed", "Quantity",
    // areas
    "AreaSize", "AreaDuration", "AreaInterval", "AreaDamageDuration",
    // hits, each with two statuses
    "Damage", "TrueDamage", "Delay", "CharacterStatus01_Probability", "CharacterStatus01", "CharacterStatus01_Time",
    "CharacterStatus01_Value", "CharacterStatus02_Probability", "CharacterStatus02", "CharacterStatus02_Time",
    "CharacterStatus02_Value",
    // summons
    "monster_no", "enemy_no", "parameter_01", "parameter_02", "parameter_03", "parameter_04"};

/// A number that grows with the skill's level: by a step at every level, or at every second, third…
struct SkillNumber {
    double first = 0;
    double step = 0;
    int levelsPerStep = 1;

    double At(int level) const;
};

/// What lets a skill begin.
enum class SkillTrigger { HpBelow, TriggerOnceEveryWhile, TriggerOnceEveryFewAttack, Dead, Kill, Passive, StageLoaded };

/// One skill with all its levels.
struct Skill {
    static constexpr int kLevels = Protocol::kHighestSkillLevel;

    int serial = 0;
    SkillContentType kind{};
    Text name;
    /// Names of numbers in braces stand for their values: "{Damage}", "{CharacterStatus01_Value*100}".
    Text description;
    SkillTrigger trigger = SkillTrigger::Passive;
    /// Percent of health, seconds or attacks.
    SkillNumber triggerNumber;
    bool castOnceOnly = false;
    bool needsCastingAction = false;
    std::array<SkillNumber, kSkillNumbers.size()> numbers;
};

/// When it happens and what it does at a level. Braces mark the values, so that a screen can compare two levels.
std::string DescriptionAt(const Skill& skill, int level, Language language);

/// The nine sections that the game reads: basic;cast;trigger;kind;self;projectile;area;damage;summon.
std::string SkillLine(const Skill& skill, int level, Language language);

}  // namespace Server
