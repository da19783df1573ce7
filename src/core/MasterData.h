#pragma once

#include <array>
#include <span>
#include <string>

/// Master data as the server sent it, a text in each slot, kept for the whole run of the program. An update fills the
/// slots from the first; slots beyond the list keep their texts, texts beyond the slots are dropped.

/// A JSON object of `BaseData` for each monster kind.
class MonsterBaseDatasCommon {
public:
    static MonsterBaseDatasCommon& GetInstance();
    void UpdateMonstersBaseDataJson(std::span<const std::string> texts);

    std::array<std::string, 200> BaseDataJson_Monsters;
};

/// A JSON object of `BaseData` for each hero kind.
class EnemyBaseDatasCommon {
public:
    static EnemyBaseDatasCommon& GetInstance();
    void UpdateEnemiesBaseDataJson(std::span<const std::string> texts);

    std::array<std::string, 60> BaseDataJson_Enemies;
};

/// A line for each level of each skill.
class SkillCommon {
public:
    static SkillCommon& GetInstance();
    void UpdateSkillData(std::span<const std::string> texts);

    std::array<std::string, 2000> skill_content;
};
