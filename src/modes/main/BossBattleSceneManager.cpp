/*
 * Starts the battle music and puts the stage's name on screen, with the start button locked while
 * a stage is being fetched. A stage that was already chosen is shown at once.
 */
#include "modes/main/BossBattleSceneManager.h"

#include <algorithm>

#include "core/SoundBase.h"
#include "core/state/Battles.h"
#include "core/state/Values.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "platform/ui/Button.h"
#include "stages/StageDownload.h"
#include "stages/StageLabel.h"

SCENE_COMPONENT(BossBattleSceneManager, StageName, StartButton)

namespace {

/// A challenge stays as it was chosen; the main battle goes on with the player's next stage.
bool IsChosen(const Stage* stage, int nextStage) {
    return stage && (stage->StageType != StageType::BOSS_BATTLE || stage->StageNo == nextStage);
}

}  // namespace

void BossBattleSceneManager::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_MainBattle);
    // The stage number is at least 1, so a stored 0 asks for stage 1.
    const int nextStage = std::max(DataStorageHandler::GetBossBattleStageNo(), 1);
    // A kept main stage must match the progress: with stage 4 kept and 5 next, stage 5 is
    // downloaded.
    if (IsChosen(DataStorageHandler::GetLoadingBossBattleStageInfo().get(), nextStage)) return ShowStage();
    StartButton->Get<Button>()->interactable = false;
    StageDownload::HTTP_GetStageInfo(*this, StageType::BOSS_BATTLE, nextStage,
                                     [this](const StageDownload::Result&) { ShowStage(); });
}

void BossBattleSceneManager::ShowStage() {
    // Read from the store in both cases, since the download callback ignores its argument.
    const auto stage = DataStorageHandler::GetLoadingBossBattleStageInfo();
    StageName->text = StageLabel(stage->StageType, stage->StageNo);
    StartButton->Get<Button>()->interactable = true;
}
