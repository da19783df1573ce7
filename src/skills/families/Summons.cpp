#include <algorithm>

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "core/BaseDataLoadingHandler.h"
#include "flow/PlayState.h"
#include "platform/Random.h"
#include "rooms/Room.h"
#include "skills/SkillBeats.h"
#include "skills/SkillFamily.h"
#include "skills/SkillManager.h"
#include "skills/SkillTriggerEventHandler.h"
#include "skills/SpawnMonster.h"

/// Smaller copies of the caster, and servants.

namespace {

constexpr int kSplitSkill = 35;
constexpr int kSummonAllySkill = 36;
constexpr float kNewborn = 0.3f;  // of its size, as it leaps out of its caster
constexpr float kSplitDistance = 0.8f;
constexpr float kServantStrength = 0.9f;
constexpr float kSummonSeconds = 0.5f;
constexpr float kLightSeconds = 3;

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
    SpawnMonster(caster, kind, record, caster.Room->Inside(caster.Position() + way))
        .Figure.LeapFrom(caster.Figure.SeenFeet(), kNewborn);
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

int ServantsOf(const CharacterCore& caster) {
    return static_cast<int>(std::ranges::count_if(
        caster.Room->Characters(CharacterGroup::DRUVAN),
        [&](const CharacterCore* each) { return each->SummonerCharacterCore == &caster && each->IsAlive(); }));
}

/// Its great summons count their time from the last servant.
void RestartSummons(CharacterCore& caster) {
    for (const SkillContentType kind : {SkillContentType::Rarity3Summon, SkillContentType::Rarity4Summon})
        if (SkillTriggerEventHandler* skill = caster.FindSkillHandler(kind)) skill->Timer = 0;
    caster.Body.ResetTrigger("skill");
}

void SpawnServant(CharacterCore& caster, const std::shared_ptr<const BaseData>& kind, Vec2 place) {
    auto record = std::make_shared<MonsterItem>();
    record->Level = caster.MonsterItem->Level;
    record->SkillSerialNumbers = SkillManager::GetMonsterItemSkillSerialNumbers(*kind);
    record->SkillLevels = SkillManager::GetMonsterItemSkillLevels(*kind);
    CharacterCore& servant = SpawnMonster(caster, kind, std::move(record), place);
    servant.SummonerCharacterCore = &caster;
    servant.CharacterStatusHandler.Set(StatusTime::Pause, kSummonSeconds);
    BattleRoster* roster = BattleRoster::Current();
    if (roster && roster->Mode() == GameStageMode::TrialMode) roster->Forget(servant);  // a trial doesn't count them
}

const SkillFamily kFamily = {
    {.kind = SkillContentType::Split, .cast = ExecuteSplit, .onDeath = SplitOnDeath, .effects = {"dust"}},
    {.kind = SkillContentType::SummonAlly, .cast = ExecuteSummonAlly, .effects = {"dust"}},
};

}  // namespace

void SkillBeats::CallServant(CharacterCore& caster, int rarity) {
    const BaseDataLoadingHandler* kinds = BaseDataLoadingHandler::Instance();
    if (!caster.TargetCharacterCore || !caster.MonsterItem || !caster.Room || !kinds) return;
    const Skill* skill = caster.FindSkill(SkillContentType::Rarity1Summon);
    if (!skill || ServantsOf(caster) >= static_cast<int>(skill->SkillContent.DirectDamageParameter.Damage)) return;
    std::vector<std::shared_ptr<BaseData>> candidates = kinds->MonsterBaseDatas;
    std::erase_if(candidates, [&](const auto& kind) { return kind->Rarity != rarity; });
    if (candidates.empty()) return;

    Random& random = Random::Rules();
    const BaseData& chosen = *candidates[static_cast<std::size_t>(random.Int(0, static_cast<int>(candidates.size())))];
    const Vec2 way{random.Float(-0.5f, 0.5f), random.Float(-2, 0)};
    const Vec2 place = caster.Room->Inside(caster.TargetCharacterCore->Position() + way);
    Effects::Show(rarity > 1 ? "summon_skill_particle" : "summon_particle", place, kLightSeconds);
    if (rarity > 1) RestartSummons(caster);
    caster.After(kSummonSeconds, [&caster, kind = std::make_shared<const BaseData>(chosen, kServantStrength), place] {
        if (PlayState::Allows(Play::Skills)) SpawnServant(caster, kind, place);
    });
}
