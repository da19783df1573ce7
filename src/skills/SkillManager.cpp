#include "skills/SkillManager.h"

#include <algorithm>
#include <cstdlib>

#include "core/MasterData.h"
#include "core/records/BaseData.h"
#include "platform/Log.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Numbers.h"

SCENE_COMPONENT(SkillManager)

namespace {

constexpr int kCreatedMonsterSkillLevel = 5;

const std::map<int, std::vector<int>> kCreatedMonsterSkills = {
    {1, {24, 43}},  {2, {35, 25}},  {3, {22, 52}},  {4, {24, 52}},  {5, {29, 55}},   {6, {34, 24}},   {7, {53, 42}},
    {8, {36, 22}},  {9, {54, 23}},  {10, {22, 23}}, {11, {1, 52}},  {12, {22, 43}},  {13, {35, 12}},  {14, {23, 44}},
    {15, {33, 52}}, {16, {42, 52}}, {17, {14, 22}}, {18, {21, 23}}, {19, {12, 23}},  {20, {45, 34}},  {21, {6, 52}},
    {22, {23, 25}}, {23, {18, 42}}, {24, {45, 25}}, {25, {1, 43}},  {26, {24, 34}},  {27, {14, 22}},  {28, {34, 44}},
    {29, {21, 34}}, {30, {44, 43}}, {31, {28, 24}}, {32, {45, 23}}, {33, {66, 25}},  {34, {40, 52}},  {35, {1, 38}},
    {36, {24, 45}}, {37, {12, 34}}, {38, {6, 14}},  {39, {16, 23}}, {40, {55, 27}},  {41, {28, 22}},  {42, {21, 34}},
    {43, {42, 27}}, {44, {6, 48}},  {45, {4, 52}},  {46, {21, 42}}, {47, {6, 29}},   {48, {25, 33}},  {49, {22, 44}},
    {50, {23, 34}}, {51, {3, 44}},  {52, {32, 43}}, {53, {20, 27}}, {54, {26, 52}},  {55, {2, 34}},   {56, {71, 44}},
    {57, {68, 19}}, {58, {5, 19}},  {59, {69, 23}}, {60, {39, 70}}, {998, {74, 72}}, {999, {73, 72}},
};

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
        try {
            auto skill = std::make_shared<const Skill>(line);
            if (skillsDictionary.try_emplace({skill->SerialNumber, skill->Level}, skill).second) {
                skills.push_back(std::move(skill));
            } else {
                Log::Error("Skill {} has level {} twice.", skill->SerialNumber, skill->Level);
            }
        } catch (const Numbers::FormatError& error) {
            Log::Error("Skill line left out: {} in \"{}\"", error.what(), line);
        }
    }
    LoadingComplete = true;
}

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
    const auto found = kCreatedMonsterSkills.find(baseData.No);
    return found == kCreatedMonsterSkills.end() ? std::vector<int>() : found->second;
}

std::vector<int> SkillManager::GetMonsterItemSkillLevels(const BaseData&) {
    return {kCreatedMonsterSkillLevel, kCreatedMonsterSkillLevel};
}
