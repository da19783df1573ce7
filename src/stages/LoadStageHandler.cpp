/*
 * Sends a stage's heroes into the battle, each entry on a timer of its own. LoadStage starts one
 * coroutine for each entry, which waits for the entry's time and then brings its heroes in one
 * after the other. SpawnOne uses the records attached to the entry or falls back to the ordinary
 * kind.
 */
#include "stages/LoadStageHandler.h"

#include "grid/InstantiateEnemy.h"
#include "platform/Log.h"
#include "platform/Random.h"
#include "platform/object/Scenes.h"
#include "platform/sound/Sound.h"
#include "stages/BossBanner.h"
#include "stages/MainBattleHandler.h"

SCENE_COMPONENT(LoadStageHandler)

namespace {

constexpr float kBossAnnouncementSeconds = 1;

/// The main battle announces bosses itself; other modes may have a banner, too.
void AnnounceBoss() {
    // Returns here, so the banner and the sound below are for battles without a MainBattleHandler.
    if (MainBattleHandler* battle = MainBattleHandler::Instance()) return battle->SetBossComeAnimation(true);
    if (BossBanner* banner = Scenes::Find<BossBanner>()) banner->Object().SetShown(true);
    Sound::Play("BossAppearSound");
}

void SpawnOne(const SpawnEnemyInfo& entry, StageType stageType) {
    const InstantiateEnemy::WalkIn walkIn{entry.PreparingBattlePosition1, entry.PreparingBattlePosition2};
    if (!entry.baseData || !entry.enemyItem) {
        if (entry.EnemyDetailNo != 0) Log::Error("hero {} has no record of its own", entry.EnemyDetailNo);
        InstantiateEnemy::InstantiateOneEnemy(entry.EnemyNo, entry.Level, walkIn, stageType);
        return;
    }
    // Each hero gets copies, so that SetChallengeMode isn't applied to the records from which the
    // entry's next hero starts.
    auto kind = std::make_shared<BaseData>(*entry.baseData);
    auto hero = std::make_shared<EnemyItem>(entry.enemyItem->EnemyNo, entry.enemyItem->Level,
                                            entry.enemyItem->SkillSerialNumbers, entry.enemyItem->SkillLevels);
    InstantiateEnemy::SetChallengeMode(*kind, *hero, stageType);
    InstantiateEnemy::SpawnEnemy(std::move(kind), std::move(hero), walkIn, entry.IsBoss == 1);
}

}  // namespace

void LoadStageHandler::LoadStage(const Stage& stage) {
    for (const SpawnEnemyInfo& entry : stage.SpawnEnemyInfos) Run(DelaySpawnEnemy(entry, stage.StageType));
}

// Takes the entry by value, because the stage may be gone before the waiting ends.
Routine LoadStageHandler::DelaySpawnEnemy(SpawnEnemyInfo entry, StageType stageType) {
    co_await Seconds(entry.SpawnTime);
    // A boss entry with time 10, quantity 2 and range 0 announces at 10, spawns at 11, announces
    // again at once and spawns at 12.
    for (int i = 0; i < entry.Quantity; i++) {
        if (entry.IsBoss == 1) {
            AnnounceBoss();
            co_await Seconds(kBossAnnouncementSeconds);
        }
        const float range = entry.SpawnTimeRandomRange;
        if (range != 0) co_await Seconds(Random::Rules().Float(-range, range));
        SpawnOne(entry, stageType);
    }
}
