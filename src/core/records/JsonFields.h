/*
 * Teaches the JSON library to convert the game's records. The serializers at the top handle kinds
 * of values: shared pointers, optionals, enumerations and dates. The macros below list the fields
 * of each record and rely on those serializers, so reading a stage descends by itself into its
 * spawn entries and their base data. The specialisations have to stand before any code that makes
 * the compiler use them. What can't be converted throws a json exception, which is what
 * JsonConverter's readers catch.
 */
#pragma once

#include <memory>
#include <nlohmann/json.hpp>
#include <optional>

#include "core/records/BaseData.h"
#include "core/records/EnemyItem.h"
#include "core/records/HeadHuntingStage.h"
#include "core/records/IdleModeInfo.h"
#include "core/records/MonsterItem.h"
#include "core/records/Stage.h"
#include "core/records/TrialStage.h"
#include "platform/object/EnumNames.h"
#include "platform/text/Dates.h"

/// Which fields of the records stand in their JSON. A missing member keeps what a new record has.
/// Slow to compile: only for .cpp files.

namespace nlohmann {

/// A record that may be absent is null then.
template <class Record>
struct adl_serializer<std::shared_ptr<Record>> {
    // The record itself is written, not its identity: two pointers to one BaseData put it into the
    // text twice.
    static void to_json(json& target, const std::shared_ptr<Record>& record) {
        target = record ? json(*record) : json();
    }
    // Makes a new record each time. Entries that shared one BaseData before writing have separate
    // copies after reading, so a change to one no longer shows in the others.
    static void from_json(const json& source, std::shared_ptr<Record>& record) {
        record = source.is_null() ? nullptr : std::make_shared<Record>(source.get<Record>());
    }
};

// Keeps "absent" and "empty" apart: a RoomNoArray without a value is written as null, one with an
// empty list as [].
template <class Value>
struct adl_serializer<std::optional<Value>> {
    static void to_json(json& target, const std::optional<Value>& value) { target = value ? json(*value) : json(); }
    static void from_json(const json& source, std::optional<Value>& value) {
        value = source.is_null() ? std::nullopt : std::optional(source.get<Value>());
    }
};

/// As a number, which must stand for something: tables are looked up by it.
template <class Enumeration>
    requires std::is_enum_v<Enumeration>
struct adl_serializer<Enumeration> {
    // Not checked on the way out: a value without a name is written all the same, and from_json
    // then refuses it.
    static void to_json(json& target, Enumeration value) { target = static_cast<int>(value); }
    // Replaces the library's own conversion, which would accept any number. MonsterTribe ends at
    // Flight, which is 5, so a 6 throws here instead of turning up later as a tribe that no table
    // knows.
    static void from_json(const json& source, Enumeration& value) {
        const auto read = static_cast<Enumeration>(source.get<int>());
        if (EnumNames<Enumeration>::Of(read).empty())
            throw json::other_error::create(503, "unknown value: " + source.dump(), &source);
        // Assigned only after the check, so the target is unchanged when this throws.
        value = read;
    }
};

// Dates stand in the JSON as text in the form of Dates::Text, which Dates::Read has to understand.
// A member that isn't a string already throws in get, before the date is looked at.
template <>
struct adl_serializer<DateTime> {
    static void to_json(json& target, const DateTime& moment) { target = Dates::Text(moment); }
    static void from_json(const json& source, DateTime& moment) {
        const auto read = Dates::Read(source.get<std::string>());
        if (!read) throw json::other_error::create(501, "not a date and time: " + source.dump(), &source);
        moment = *read;
    }
};

}  // namespace nlohmann

// The member names are the JSON keys. Renaming a member therefore changes the format: the old key
// is ignored without a message and the member keeps its default. A new member is neither written
// nor read until it is added to its list here. Defaults come from a default-constructed record:
// BaseData without "MoveSpeed" gets 20, without "RunSpeed" 40. Null isn't the same as missing: for
// a plain number it throws, while shared pointers and optionals accept it.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Vec2, x, y)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(BaseData, No, PrefabAddress, Name, CharacterType, MonsterTribe, Rarity,
                                                Intro, SpriteAddress, HealthPoint, Attack, Defense, Evasion,
                                                CriticalRate, CriticalDamage, MoveSpeed, RunSpeed, AttackRange,
                                                SearchRange, MovementType, AttackType, AttackSpeedType, AttackInterval,
                                                AttackAnimationSpeed, Scale, HPBarPosition)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(MonsterItem, BagIndex, ObtainNo, MonsterNo, Level, LevelMaxLimit,
                                                RemainingSkillPoints, UpgradedSkillPoints, SkillSerialNumbers,
                                                SkillLevels, PersonalNo, HealthPointRate, TimeRemaining,
                                                RevivalDateTime)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(EnemyItem, BagIndex, ObtainType, EnemyNo, BrainWashNo,
                                                SkillSerialNumbers, SkillLevels, Level)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SpawnMonsterInfo, SpawnTime, MapNo, MonsterNo, MonsterDetailNo,
                                                Quantity, Level, baseData, monsterItem)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SpawnEnemyInfo, SpawnTime, IsBoss, EnemyNo, EnemyDetailNo, Quantity,
                                                Level, PreparingBattlePosition1, PreparingBattlePosition2,
                                                SpawnTimeRandomRange, baseData, enemyItem)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Stage, StageType, StageNo, TimeLimit, RoomNoArray, SpawnMonsterInfos,
                                                SpawnEnemyInfos, MeleeRate, SpeedRate, RangedRate, AngelRate, BossID)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SpawnHeadHuntingMonsterInfo, FloorID, StandBaseNumber, MonsterNo,
                                                MonsterDetailNo, PersonalityNo, Level, Appearance, DropRate, HuntRate,
                                                PositionX, PositionY, IsBoss, baseData, monsterItem)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SpawnHeadHuntingMonsterIcon, MonsterID, MonsterQuantity)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(HeadHuntingStage, StageType, StageNo, StageLevel, IconNo, TimeLimit,
                                                RoomNoArray, SpawnHeadHuntingMonsterInfos, SpawnEnemyInfos,
                                                RecommendMonsterLevel, SpawnHeadHuntingMonsterIcons)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(TrialStage, StageType, StageNo, TimeLimit, RoomNoArray,
                                                SpawnMonsterInfos, SpawnEnemyInfos, AttributeRate, MeleeRate, SpeedRate,
                                                RangedRate, AngelRate, BossID, MaxDamage)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(IdleModeEnemySpawnRate, enemy_no, enemy_spawn_rate)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(IdleModeInfo, StageNo, IdleModeEnemySpawnRateList, Quantity)
