/*
 * Shows a stage on the map and opens it when pressed. SetStage keeps the record and compares the
 * player's level with OpenLevel to draw the lock, title and figure; Btn_GoToHuntingScene makes the
 * same check, loads the details and then changes the scene. StageNo has to be set before either is
 * called, because both take the level from it.
 */
#include "modes/hunt/HuntingStageInfo.h"

#include "core/BaseDataLoadingHandler.h"
#include "core/art/ScreenFigure.h"
#include "core/state/Values.h"
#include "flow/PlayMode.h"
#include "flow/SceneGate.h"
#include "modes/hunt/HeadHuntDetailStageLoadingHandler.h"
#include "platform/draw/Sprite.h"

SCENE_COMPONENT(HuntingStageInfo, StageNo, StageTitle, StageLockImage, LevelLimitText, MonsterSprite,
                Btn_GoToHuntingScene)

namespace {

constexpr int kEventStage = 101;
constexpr int kLevelsBetweenStages = 10;
constexpr float kZoom = 150;
constexpr Colour kUnknown{0, 0, 0, 1}, kUnknownRim{130 / 255.0f, 130 / 255.0f, 130 / 255.0f, 1};

}  // namespace

int HuntingStageInfo::OpenLevel(int stage) {
    // Stage 3 opens at level 30. Stage 101 counts as the first and opens at 10, not at 1010.
    return (stage == kEventStage ? 1 : stage) * kLevelsBetweenStages;
}

void HuntingStageInfo::SetStage(const HeadHuntingStage& stage) {
    HeadHuntingStage_ = stage;
    const auto kind = BaseDataLoadingHandler::Instance()->GetMonsterBaseData(stage.IconNo);
    const bool isOpen = DataStorageHandler::GetDruvanLevel() >= OpenLevel(StageNo);
    StageLockImage->SetShown(!isOpen);
    LevelLimitText->text = std::to_string(OpenLevel(StageNo));
    StageTitle->text = isOpen ? kind->Name : "？？？";
    // Without this, a second call would put a new figure on top of the old one.
    MonsterSprite->DestroyChildren();
    SceneObject& figure = ScreenFigure::Create(*MonsterSprite, kind->PrefabAddress, kZoom);
    if (!isOpen) figure.GetBelow<Sprite>()->colour = kUnknown;
    ScreenFigure::AddRim(figure, isOpen ? Colour{} : kUnknownRim);
}

void HuntingStageInfo::Btn_GoToHuntingScene() {
    if (isLoading || DataStorageHandler::GetDruvanLevel() < OpenLevel(StageNo)) return;
    // Blocks further presses while the request runs. Only a failure lowers it again, as success
    // leaves the scene.
    isLoading = true;
    HeadHuntDetailStageLoadingHandler::HTTP_GetHeadHuntingStageDetail(
        *this, HeadHuntingStage_,
        [] { SceneGate::GoTo(PlayMode::Of(GameStageMode::HeadHuntMode).scene, "StageMode/StageMode_HeadHunt"); },
        [this] { isLoading = false; });
}
