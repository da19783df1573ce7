#include <algorithm>

#include "combat/CharacterCore.h"
#include "platform/Random.h"
#include "rooms/Room.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTriggerEventHandler.h"
#include "skills/SpawnMonster.h"

/// Smaller copies of the caster.

namespace {

constexpr int kSplitSkill = 35;
constexpr int kSummonAllySkill = 36;
constexpr float kSplitDistance = 0.8f;

/// A share of the caster's strength.
std::shared_ptr<BaseData> CopyOf(const SkillTriggerEventHandler& skill, float scale) {
    const float share = static_cast<float>(skill.Content().SummonParameter.parameter_02) / 100;
    auto copy = std::make_shared<BaseData>(*skill.Caster().baseAbility.baseData, share);
    copy->Scale = scale;
    return copy;
}

/// As the caster, but without the skill that made it.
std::shared_ptr<MonsterItem> RecordWithout(const MonsterItem& caster, int serialNumber) {
    auto record = std::make_shared<MonsterItem>();
    record->Level = caster.Level;
    record->SkillSerialNumbers = caster.SkillSerialNumbers;
    record->SkillLevels = caster.SkillLevels;
    const auto removed = std::ranges::find(record->SkillSerialNumbers, serialNumber);
    const auto index = removed - record->SkillSerialNumbers.begin();
    if (removed != record->SkillSerialNumbers.end()) record->SkillSerialNumbers.erase(removed);
    if (index < std::ssize(record->SkillLevels)) record->SkillLevels.erase(record->SkillLevels.begin() + index);
    return record;
}

void Spawn(CharacterCore& caster, const std::shared_ptr<BaseData>& kind, const std::shared_ptr<MonsterItem>& record,
           Vec2 way) {
    SpawnMonster(caster, kind, record, caster.Room->Inside(caster.Position() + way));
}

void ExecuteSplit(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    if (!caster.MonsterItem || !caster.Room) return;
    const auto kind = CopyOf(skill, 0.5f);
    const auto record = RecordWithout(*caster.MonsterItem, kSplitSkill);
    for (const float x : {-kSplitDistance, kSplitDistance}) Spawn(caster, kind, record, {x, 0});
}

void ExecuteSummonAlly(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    if (!caster.MonsterItem || !caster.Room) return;
    const auto kind = CopyOf(skill, 0.55f);
    kind->SearchRange = 8;
    const auto record = RecordWithout(*caster.MonsterItem, kSummonAllySkill);
    Random& random = Random::Rules();
    for (int i = 0; i < skill.Content().SummonParameter.parameter_01; i++) {
        const float x = random.Float(-1, 1);
        Spawn(caster, kind, record, {x, random.Float(-3, -1)});
    }
}

bool SplitOnDeath(SkillTriggerEventHandler& skill) {
    ExecuteSplit(skill);
    return false;
}

const SkillFamily kFamily = {
    {.kind = SkillContentType::Split, .cast = ExecuteSplit, .onDeath = SplitOnDeath},
    {.kind = SkillContentType::SummonAlly, .cast = ExecuteSummonAlly},
};

}  // namespace
