/*
 * Judges the main battle and reports its outcome. LoadStage passes the stored stage to the loader,
 * clears the old verdict and sets the waves going; OnFrame then compares both sides while the
 * battle state lasts. Wins and losses, whether found here or asked for from outside, meet in
 * Decide, which sets the time scale, stops the clock and requests the result.
 */
#include "modes/main/MainBattleHandler.h"

#include "core/SoundBase.h"
#include "core/state/Battles.h"
#include "flow/PlayState.h"
#include "modes/LoadStageHandler.h"
#include "platform/draw/Text.h"
#include "platform/object/Scenes.h"
#include "platform/object/Time.h"
#include "rooms/DruvanCharacterCore.h"
#include "screens/flow/GameSceneButtonsController.h"
#include "screens/stages/results/StageResultHandler.h"
#include "stages/BossBattleProgress.h"

SCENE_COMPONENT(MainBattleHandler, BossComeAnimation)

namespace {

constexpr float kSecondsAfterLastWave = 5;
constexpr float kClearTimeWithoutClock = 35;

}  // namespace

MainBattleHandler* MainBattleHandler::Instance() {
    // The cast gives null while the current roster belongs to another mode, so callers must check.
    return dynamic_cast<MainBattleHandler*>(Current());
}

void MainBattleHandler::OnStart() {
    LoadingStage = DataStorageHandler::GetLoadingBossBattleStageInfo();
}

void MainBattleHandler::LoadStage() {
    auto stage = DataStorageHandler::GetLoadingBossBattleStageInfo();
    // Without a stored stage the earlier LoadingStage and its verdict stay untouched.
    if (!stage) return;
    LoadingStage = std::move(stage);
    if (LoadStageHandler* loader = LoadStageHandler::Instance()) loader->LoadStage(*LoadingStage);
    // Cleared before the event, so its listeners already find an undecided battle.
    IsWin = IsLose = false;
    StageLoadedEvent.Raise();
    AwaitHeroes(LoadingStage->SpawnEnemyInfos, kSecondsAfterLastWave);
}

void MainBattleHandler::OnFrame() {
    const PlayState* game = PlayState::Instance();
    // IsDecided keeps a finished battle from being reported again on the next frame.
    if (!game || game->State() != GameState::MainBattleMode_Battle || !LoadingStage || IsDecided()) return;
    // The monsters are checked first: if both sides are gone in the same frame, the battle is
    // lost.
    if (Monsters.empty())
        SetStageLose();
    else if (AreHeroesBeaten())
        SetStageWin();
}

void MainBattleHandler::SetStageWin(std::function<void()> action, float TimeScale) {
    IsWin = true;
    const BossBattleProgress* clock = BossBattleProgress::Instance();
    // Without a clock in the scene, a win is reported with 35 as its clear time.
    Decide(clock ? clock->DueTime : kClearTimeWithoutClock, std::move(action), TimeScale);
}

void MainBattleHandler::SetStageLose(std::function<void()> action, float TimeScale) {
    IsLose = true;
    for (DruvanCharacterCore* ruler : Scenes::FindShown<DruvanCharacterCore>())
        ruler->PlayStageFailureCrisisAnimation();
    // A loss reports 0 as its clear time, whatever the clock says.
    Decide(0, std::move(action), TimeScale);
}

void MainBattleHandler::Decide(float clearTime, std::function<void()> action, float timeScale) {
    Time::SetScale(timeScale);
    GameSceneButtonsController::AwaitResult();
    if (BossBattleProgress* clock = BossBattleProgress::Instance()) clock->IsStart = false;
    if (!LoadingStage) return;
    if (StageResultHandler* results = StageResultHandler::Instance())
        results->PHP_GetStageResult(LoadingStage->StageType, LoadingStage->StageNo, clearTime, DefeatedEnemiesIDList,
                                    GetUsedTrapListInfo(), std::move(action));
}

std::optional<ServerRequest> MainBattleHandler::Defeat() const {
    if (!LoadingStage) return {};
    return StageResultHandler::Defeat(*LoadingStage, DefeatedEnemiesIDList, GetUsedTrapListInfo());
}

std::string MainBattleHandler::TimeText() const {
    const BossBattleProgress* clock = BossBattleProgress::Instance();
    return clock && clock->TimeText ? clock->TimeText->text : "";
}

void MainBattleHandler::SetBossComeAnimation(bool show) {
    if (IsDecided()) return;
    if (BossComeAnimation) BossComeAnimation->SetShown(show);
    SoundBase::PlaySound(SoundBase::BossAppearSound);
}
