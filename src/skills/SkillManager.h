#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/SingletonTool.h"
#include "platform/draw/Picture.h"
#include "skills/Skill.h"

struct BaseData;

/// The table of all skills, by serial number and level.
class SkillManager : public SingletonTool<SkillManager> {
public:
    using Key = std::pair<int, int>;  // serial number, level

    /// In the order of the skill lines. The records are shared; who changes one works on a copy.
    std::vector<std::shared_ptr<const Skill>> skills;
    std::map<Key, std::shared_ptr<const Skill>> skillsDictionary;
    bool LoadingComplete = false;

    void OnStart() override;

    /// Builds the table once. A line that can't be read or repeats a skill is logged and left out.
    void LoadSkillInfo();

    /// The level asked for, else the nearest one; none for an unknown serial number.
    std::shared_ptr<const Skill> GetSkill(int serialNumber, int level);
    /// These give "Error" for an unknown serial number.
    std::string GetSkillName(int serialNumber, int level);
    std::string GetSkillDescription(int serialNumber, int level);
    std::string GetSkillDetailDescription(int serialNumber, int level);
    /// No picture for an unknown serial number.
    Picture GetSkillSprite(int serialNumber, int level);

    /// The two skills of a monster that doesn't come from the player's bag; both are of level 5.
    static std::vector<int> GetMonsterItemSkillSerialNumbers(const BaseData& baseData);
    static std::vector<int> GetMonsterItemSkillLevels(const BaseData& baseData);
};
