/*
 * Turns the spawn lists of a stage into heroes on the floor. For an ordinary stage each entry runs
 * as its own routine, which waits for its time, announces a boss and then spawns as many as the
 * entry asks for. A trial instead is announced once, by its first hero, and its whole list is
 * spawned together after a fixed delay. Both ways end in InstantiateEnemy, which gets copies of
 * the stage's records.
 */
#include "modes/LoadStageHandler.h"

#include "combat/CharacterCore.h"
#include "core/SoundBase.h"
#include "modes/main/BossBanner.h"
#include "modes/main/MainBattleHandler.h"
#include "modes/trial/TrialModeRoomManager.h"
#include "platform/Log.h"
#include "platform/Random.h"
#include "platform/object/Scenes.h"
#include "rooms/InstantiateEnemy.h"

SCENE_COMPONENT(LoadStageHandler)

namespace {

constexpr float kBossAnnouncementSeconds = 1;
constexpr float kTrialAnnouncementSeconds = 2;
/// They come in one after the other at the middle.
constexpr InstantiateEnemy::WalkIn kTrialEntrance{3, 3};

/// The main battle announces bosses itself; other modes may have a banner, too.
void AnnounceBoss(const SpawnEnemyInfo& boss) {
    // When this handler exists it takes over completely: neither the banner nor the sound below is
    // used.
    if (MainBattleHandler* battle = MainBattleHandler::Instance()) return battle->SetBossComeAnimation(true);
    if (BossBanner* banner = Scenes::Find<BossBanner>()) banner->Introduce(boss);
    SoundBase::PlaySound(SoundBase::BossAppearSound);
}

void SpawnOne(const SpawnEnemyInfo& entry, StageType stageType) {
    const InstantiateEnemy::WalkIn walkIn{entry.PreparingBattlePosition1, entry.PreparingBattlePosition2};
    // Without both records the hero is built from number and level alone. A detail number other
    // than 0 is logged then, but the hero still comes.
    if (!entry.baseData || !entry.enemyItem) {
        if (entry.EnemyDetailNo != 0) Log::Error("hero {} has no record of its own", entry.EnemyDetailNo);
        InstantiateEnemy::InstantiateOneEnemy(entry.EnemyNo, entry.Level, walkIn, stageType);
        return;
    }
    // A copy, because SetChallengeMode works on it next. The stage's own record must stay as it
    // was for the next hero of the same entry.
    auto kind = std::make_shared<BaseData>(*entry.baseData);
    auto hero = std::make_shared<EnemyItem>(entry.enemyItem->EnemyNo, entry.enemyItem->Level,
                                            entry.enemyItem->SkillSerialNumbers, entry.enemyItem->SkillLevels);
    InstantiateEnemy::SetChallengeMode(*kind, *hero, stageType);
    InstantiateEnemy::SpawnEnemy(std::move(kind), std::move(hero), walkIn, entry.IsBoss == 1);
}

void SpawnTrialHero(const SpawnEnemyInfo& entry, int index) {
    // Nothing stands in for a missing record here, unlike in SpawnOne. The others keep their
    // places: if entry 1 of three fails, the indices are 0 and 2.
    if (!entry.baseData || !entry.enemyItem) return Log::Error("trial hero {} has no record", entry.EnemyDetailNo);
    if (CharacterCore* hero =
            InstantiateEnemy::SpawnEnemy(std::make_shared<BaseData>(*entry.baseData),
                                         std::make_shared<EnemyItem>(*entry.enemyItem), kTrialEntrance, true))
        hero->TrialIndex = index;
}

}  // namespace

void LoadStageHandler::LoadStage(const Stage& stage) {
    // The routines run side by side, so each SpawnTime counts from this call and not from the
    // entry before it.
    for (const SpawnEnemyInfo& entry : stage.SpawnEnemyInfos) Run(DelaySpawnEnemy(entry, stage.StageType));
}

void LoadStageHandler::LoadStage(const TrialStage& stage) {
    if (stage.SpawnEnemyInfos.empty() || !TrialModeRoomManager::Instance()) return;
    AnnounceBoss(stage.SpawnEnemyInfos.front());
    // The list is copied into the callback, since the caller's stage may be gone when the delay is
    // over.
    After(kTrialAnnouncementSeconds, [heroes = stage.SpawnEnemyInfos] {
        for (std::size_t i = 0; i < heroes.size(); ++i) SpawnTrialHero(heroes[i], static_cast<int>(i));
        // Comes after the loop, so that the heroes are already there.
        TrialModeRoomManager::Instance()->SetTrialEnemyBossCharacterAfterDeathState();
    });
}

Routine LoadStageHandler::DelaySpawnEnemy(SpawnEnemyInfo entry, StageType stageType) {
    co_await Seconds(entry.SpawnTime);
    for (int i = 0; i < entry.Quantity; i++) {
        // Inside the loop: a boss with a quantity of 2 is announced twice, each time one second
        // before it may come.
        if (entry.IsBoss == 1) {
            AnnounceBoss(entry);
            co_await Seconds(kBossAnnouncementSeconds);
        }
        const float range = entry.SpawnTimeRandomRange;
        // Drawn anew for each hero. With a range of 0 there is no wait, and all ordinary heroes of
        // an entry come at once.
        if (range != 0) co_await Seconds(Random::Rules().Float(-range, range));
        SpawnOne(entry, stageType);
    }
}
