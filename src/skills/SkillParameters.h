#pragma once

#include <string_view>

#include "protocol/CharacterStatus.h"

/// The numbers of a skill, grouped by what they are for; which of them count depends on the skill's kind. Each record
/// reads a list with "," between the items: missing items stay 0, surplus ones are ignored, a bad number throws.

/// What a hit does. Percent values are of the attacker's attack.
struct DirectDamageParameter {
    float Damage = 0;
    /// Passes by the defence.
    float TrueDamage = 0;
    float Delay = 0;
    /// Percent.
    float CharacterStatus01_Probability = 0;
    CharacterStatus CharacterStatus01{};
    /// Seconds.
    float CharacterStatus01_Time = 0;
    float CharacterStatus01_Value = 0;
    float CharacterStatus02_Probability = 0;
    CharacterStatus CharacterStatus02{};
    float CharacterStatus02_Time = 0;
    float CharacterStatus02_Value = 0;

    DirectDamageParameter() = default;
    explicit DirectDamageParameter(std::string_view list);
};

struct ProjectileParameter {
    float Size = 0;
    float Speed = 0;
    float Quantity = 0;

    ProjectileParameter() = default;
    explicit ProjectileParameter(std::string_view list);
};

struct EffectAreaParameter {
    float AreaSize = 0;
    /// Seconds.
    float AreaDuration = 0;
    float AreaInterval = 0;
    float AreaDamageDuration = 0;

    EffectAreaParameter() = default;
    explicit EffectAreaParameter(std::string_view list);
};

/// Percent that the owner gains.
struct SelfBoostingParameter {
    float HealthPoint = 0;
    float Attack = 0;
    float Defense = 0;
    float Dodge = 0;
    float AttackSpeed = 0;
    float AttackRange = 0;
    float SearchRange = 0;
    float MoveSpeed = 0;

    SelfBoostingParameter() = default;
    explicit SelfBoostingParameter(std::string_view list);
};

struct SummonParameter {
    int monster_no = 0;
    int enemy_no = 0;
    int parameter_01 = 0;
    int parameter_02 = 0;
    int parameter_03 = 0;
    int parameter_04 = 0;

    SummonParameter() = default;
    explicit SummonParameter(std::string_view list);
};
