#pragma once

#include <cstdint>
#include <string>

#include "platform/Geometry.h"
#include "protocol/CharacterType.h"

enum class MonsterTribe : std::int32_t { None, MagicalBeast, Undead, Yokai, Demon, Flight };
enum class MovementType : std::int32_t { Goal, Random, Direct, Remote, Surrounding, Static, Horizontal };
enum class AttackType : std::int32_t { Normal, MagicSingle };
enum class AttackSpeedType : std::int32_t { VeryFast, Fast, Normal, Slow, VerySlow, NotAttackable };

/// The master record of a monster or hero kind. All who need it share one record.
struct BaseData {
    int No = 0;
    std::string PrefabAddress;
    std::string Name;
    ::CharacterType CharacterType{};
    ::MonsterTribe MonsterTribe{};
    int Rarity = 0;
    std::string Intro;
    std::string SpriteAddress;
    float HealthPoint = 0;
    float Attack = 0;
    float Defense = 0;
    float Evasion = 0;
    float CriticalRate = 0;
    float CriticalDamage = 0;
    float MoveSpeed = 20;
    float RunSpeed = 40;
    float AttackRange = 0;
    float SearchRange = 0;
    ::MovementType MovementType{};
    ::AttackType AttackType{};
    ::AttackSpeedType AttackSpeedType{};
    float AttackInterval = 0;
    float AttackAnimationSpeed = 0;
    float Scale = 0;
    /// Where the health bar hangs, seen from the feet.
    Vec2 HPBarPosition;

    BaseData() = default;
    /// The same kind with other strength: health, attack, defence, evasion and both critical values times the rate.
    BaseData(const BaseData& other, float ability_rate);
};
