/*
 * Holds three sets of text slots for the whole program, each created at its first GetInstance.
 * Their updates share one copying helper, which neither parses nor checks the texts.
 */
#include "core/MasterData.h"

#include <algorithm>

namespace {

void Fill(std::span<std::string> slots, std::span<const std::string> texts) {
    // The smaller size bounds the copy: 250 texts for 200 slots write 200 of them.
    std::ranges::copy(texts.first(std::min(texts.size(), slots.size())), slots.begin());
}

}  // namespace

MonsterBaseDatasCommon& MonsterBaseDatasCommon::GetInstance() {
    static MonsterBaseDatasCommon instance;
    return instance;
}
void MonsterBaseDatasCommon::UpdateMonstersBaseDataJson(std::span<const std::string> texts) {
    Fill(BaseDataJson_Monsters, texts);
}

EnemyBaseDatasCommon& EnemyBaseDatasCommon::GetInstance() {
    static EnemyBaseDatasCommon instance;
    return instance;
}
void EnemyBaseDatasCommon::UpdateEnemiesBaseDataJson(std::span<const std::string> texts) {
    Fill(BaseDataJson_Enemies, texts);
}

SkillCommon& SkillCommon::GetInstance() {
    static SkillCommon instance;
    return instance;
}
void SkillCommon::UpdateSkillData(std::span<const std::string> texts) {
    Fill(skill_content, texts);
}
