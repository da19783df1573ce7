/*
 * Loads the details of a stage and shows them before the battle. Open shows the popup with its
 * content hidden and starts the download. The answer fills StageInfo and the reward cards, then
 * the texts, rates and the boss's avatar, and the content grows into view once the avatar calls
 * back. If the download fails, the popup hides itself. Btn_Certain switches to the stage, unless
 * the life handler refuses.
 */
#include "screens/stages/choice/StageInfoPopup.h"

#include "cards/EnemyAvatar.h"
#include "core/BaseDataLoadingHandler.h"
#include "flow/PlayState.h"
#include "flow/Shown.h"
#include "platform/animation/Tween.h"
#include "platform/text/Numbers.h"
#include "rewards/GetItem.h"
#include "screens/stages/choice/GetMaterial.h"
#include "stages/FirstRewards.h"
#include "stages/StageDownload.h"
#include "stages/StageLabel.h"
#include "wallet/LifeCalculateHandler.h"

SCENE_COMPONENT(StageInfoPopup, PopupContent, TextStageNo, ChallengeInfo, EnemyAvatar, TypeRates, ItemContent, ItemCard,
                MaterialList, FirstRewardItemText, NoRewardItemText, Btn_Certain, Btn_ClosePopup)

namespace {

constexpr float kWidthOfAWholeRate = 270;
constexpr float kRateHeight = 23;
constexpr float kOpenSeconds = 0.3f;

std::string_view ChallengeTerm(StageType type) {
    switch (type) {
        case StageType::CHALLENGE_BATTLE_NORMAL:
            return "MainScene/MainScene_ChallengeInfo_Normal";
        case StageType::CHALLENGE_BATTLE_HARD:
            return "MainScene/MainScene_ChallengeInfo_Hard";
        case StageType::CHALLENGE_BATTLE_EXTREME:
            return "MainScene/MainScene_ChallengeInfo_Extreme";
        // No term for other battles; the caller then leaves the challenge text alone.
        default:
            return {};
    }
}

}  // namespace

void StageInfoPopup::HTTP_GetStageInfo(StageType stageType, int stage_no, std::function<void()> callback,
                                       std::function<void()> failed) {
    StageDownload::HTTP_GetStageInfo(
        *this, stageType, stage_no,
        [this, callback = std::move(callback)](const StageDownload::Result& result) {
            // The stage and rewards are stored before the callback, because SetStageInfoImages
            // reads StageInfo.
            StageInfo = result.stage;
            StageClerInfo(result.clearInfo);
            callback();
        },
        std::move(failed));
}

void StageInfoPopup::Open(StageType stageType, int stage_no, bool isCleared) {
    Object().SetShown(true);
    // Hides what an earlier stage left in the content until the new data is there.
    PopupContent->SetShown(false);
    // First rewards are offered only for a stage not yet won; otherwise the other text takes their
    // place.
    Show(FirstRewardItemText, !isCleared);
    Show(NoRewardItemText, isCleared);
    ItemContent->SetShown(!isCleared);
    HTTP_GetStageInfo(
        stageType, stage_no,
        [this] {
            SetStageInfoImages([this] {
                // Scaled to zero before it is shown, so it doesn't flash up at full size.
                PopupContent->SetScale(0.0f);
                PopupContent->SetShown(true);
                Tween::Scale(*PopupContent, 1, kOpenSeconds).Ease(Ease::OutBack);
            });
        },
        [this] { Object().SetShown(false); });
}

// Materials are collected into one list card, while every other reward gets a card of its own.
// Three pieces of item 14 become "2,3 " in the list's text, which is the number and quantity that
// GetMaterial reads.
void StageInfoPopup::StageClerInfo(std::string_view clearInfo) {
    ItemContent->DestroyChildren();
    std::string materials;
    for (const Grant::Item& reward : ReadFirstRewards(clearInfo))
        if (const int material = GetMaterial::MaterialOf(reward.number))
            materials += fmt::format("{},{} ", material, reward.quantity);
        else
            ItemCard.Create(*ItemContent).GetBelow<GetItem>()->SetItem(reward.number, reward.quantity);
    // Created after the loop, so the list follows the single cards.
    if (!materials.empty()) MaterialList.Create(*ItemContent, {{"materials", materials}});
}

void StageInfoPopup::SetStageInfoImages(std::function<void()> callback) {
    // The order must match TypeRates, as the index picks the row.
    const float rates[] = {StageInfo.MeleeRate, StageInfo.SpeedRate, StageInfo.RangedRate, StageInfo.AngelRate};
    for (std::size_t i = 0; i < std::size(rates); i++) SetRate(rates[i], i);
    TextStageNo->text = StageLabel(StageInfo.StageType, StageInfo.StageNo);
    // ChallengeInfo may be unset; the popup then does without that text.
    if (const auto term = ChallengeTerm(StageInfo.StageType); ChallengeInfo && !term.empty())
        ChallengeInfo->term = std::string(term);
    EnemyAvatar->SetAvatar(*BaseDataLoadingHandler::Instance()->GetEnemyBaseData(StageInfo.BossID),
                           std::move(callback));
}

// Rates are percentages: 50 gives a bar 135 wide and the text 50%.
void StageInfoPopup::SetRate(float rate, std::size_t index) {
    SceneObject& type = *TypeRates.at(index);
    type.FindBelow("Bar")->SetSize({rate / 100 * kWidthOfAWholeRate, kRateHeight});
    type.FindBelow("Rate")->Get<Text>()->text = Numbers::Text(rate) + "%";
}

void StageInfoPopup::Btn_Certain() {
    LifeCalculateHandler* life = LifeCalculateHandler::Instance();
    // Asked before the switch; on a refusal the popup stays open and no battle begins.
    if (life && life->RefuseBattle()) return;
    PlayState::Instance()->SwitchToStageMode();
    Object().SetShown(false);
}

void StageInfoPopup::Btn_ClosePopup() {
    Object().SetShown(false);
}
