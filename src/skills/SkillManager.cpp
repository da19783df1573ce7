/*
 * Reads the skill lines of the master data into shared, constant records and answers lookups by
 * serial number and level. The map serves exact matches, while the list keeps the order of the
 * lines, on which the choice of a substitute level depends. The text and picture getters go
 * through GetSkill and so accept a substitute too.
 */
#include "skills/SkillManager.h"

#include <algorithm>
#include <cstdlib>

#include "core/MasterData.h"
#include "core/records/BaseData.h"
#include "platform/Log.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Numbers.h"
#include "protocol/Kinds.h"

SCENE_COMPONENT(SkillManager)

namespace {

constexpr int kServantSkillLevel = 5;

}  // namespace

void SkillManager::OnStart() {
    LoadSkillInfo();
}

void SkillManager::LoadSkillInfo() {
    if (LoadingComplete) return;
    skills.clear();
    skillsDictionary.clear();
    for (const auto& line : SkillCommon::GetInstance().skill_content) {
        if (line.empty()) continue;
        // Caught line by line, so one unreadable skill doesn't cost the ones after it.
        try {
            auto skill = std::make_shared<const Skill>(line);
            // The first line with a key wins. The map takes a copy of the pointer, so the move
            // into the list below leaves both pointing at one record.
            if (skillsDictionary.try_emplace({skill->SerialNumber, skill->Level}, skill).second) {
                skills.push_back(std::move(skill));
            } else {
                Log::Error("Skill {} has level {} twice.", skill->SerialNumber, skill->Level);
            }
        } catch (const Numbers::FormatError& error) {
            Log::Error("Skill line left out: {} in \"{}\"", error.what(), line);
        }
    }
    // Set even when lines were left out, so later calls don't read them again.
    LoadingComplete = true;
}

// Loads the table itself if asked too early, then tries the exact key, and searches the list only
// when that fails. With levels 1 and 5 present, level 4 gives 5, since the distances are 3 and 1.
// Level 3 is 2 away from both, and the one from the later line is taken. Null means that the
// serial number is unknown, so callers must test for it.
std::shared_ptr<const Skill> SkillManager::GetSkill(int serialNumber, int level) {
    if (!LoadingComplete) {
        Log::Error("SkillManager.GetSkill.LoadingComplete is false");
        LoadSkillInfo();
    }
    if (const auto exact = skillsDictionary.find({serialNumber, level}); exact != skillsDictionary.end()) {
        return exact->second;
    }
    std::shared_ptr<const Skill> nearest;
    for (const auto& skill : skills) {
        if (skill->SerialNumber != serialNumber) continue;
        // Of two that are equally near the later line holds.
        if (!nearest || std::abs(nearest->Level - level) >= std::abs(skill->Level - level)) nearest = skill;
    }
    if (!nearest) Log::Error("SkillManager.GetSkill.No keys found with serial number {}", serialNumber);
    return nearest;
}

std::string SkillManager::GetSkillName(int serialNumber, int level) {
    const auto skill = GetSkill(serialNumber, level);
    return skill ? skill->SkillName : "Error";
}

std::string SkillManager::GetSkillDescription(int serialNumber, int level) {
    const auto skill = GetSkill(serialNumber, level);
    return skill ? skill->SkillDescription : "Error";
}

std::string SkillManager::GetSkillDetailDescription(int serialNumber, int level) {
    const auto skill = GetSkill(serialNumber, level);
    return skill ? skill->SkillDetailDescription : "Error";
}

Picture SkillManager::GetSkillSprite(int serialNumber, int level) {
    const auto skill = GetSkill(serialNumber, level);
    return skill ? Picture(skill->SkillIconAddress) : Picture();
}

std::vector<int> SkillManager::GetMonsterItemSkillSerialNumbers(const BaseData& baseData) {
    return Kinds::Find(Kinds::Monsters(), baseData.No).asServants;
}

// The monster plays no part here: there is one level for each of its two skills, in the same order
// as the serial numbers.
std::vector<int> SkillManager::GetMonsterItemSkillLevels(const BaseData&) {
    return {kServantSkillLevel, kServantSkillLevel};
}
