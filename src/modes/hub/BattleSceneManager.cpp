#include "modes/hub/BattleSceneManager.h"

#include "core/DataStorageHandler.h"
#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "flow/Errand.h"
#include "flow/HubReturn.h"
#include "flow/Shown.h"
#include "modes/hub/HubEntry.h"
#include "modes/hunt/HeadHuntDetailStageLoadingHandler.h"
#include "modes/hunt/HuntingStageInfo.h"
#include "modes/robbery/RobberyStages.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(BattleSceneManager, Overview, HuntingContent, PvPContent, RobberyContent, TrialChallengeContent,
                LifeGrp, HeadHuntingTicketGrp, PvPTicketGrp, HuntingStageInfoList, HeadHuntingEventStageInfo,
                Btn_ShowPvPContent, Btn_ShowHuntingContent, Btn_ShowRobberyContent, Btn_ShowTrialChallengeContent,
                Btn_ShowMarketContent, Btn_ShowFourButtons, Btn_GotoRobbery, Btn_GotoBrainWash)

namespace {

// The stages of the main battle that open the places.
constexpr int kMarketStage = 17;
constexpr int kHeadHuntingStage = 20;
constexpr int kPvPStage = 40;

bool Refuse(HubPlace place, int stage) {
    if (HubEntry::IsUnlocked(place)) return false;
    Message::ShowUnlockCondition(stage);
    return true;
}

}  // namespace

void BattleSceneManager::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_Game);
    Show(Overview);
    OpenWhereThePlayerLeft();
}

/// The first wish counts; another one waits for the next visit.
void BattleSceneManager::OpenWhereThePlayerLeft() {
    const auto asked = [](bool& flag, std::string_view errand) {
        return std::exchange(flag, false) || Errand::Take(errand);
    };
    if (asked(HubReturn::isRobberyUIBackBtnPressed, "Robbery")) return Btn_ShowRobberyContent();
    if (asked(HubReturn::isHuntingUIBackBtnPressed, "HeadHunting")) return Btn_ShowHuntingContent();
    if (asked(HubReturn::isPvpUIBackBtnPressed, "PvP")) return Btn_ShowPvPContent();
    if (asked(HubReturn::isTrialUIBackBtnPressed, "Trial")) return Btn_ShowTrialChallengeContent();
}

void BattleSceneManager::Show(const Ref<SceneObject>& content, const Ref<SceneObject>& tickets) {
    for (const auto& each : {Overview, HuntingContent, PvPContent, RobberyContent, TrialChallengeContent})
        ::Show(each, each == content);
    ::Show(LifeGrp, !tickets);
    for (const auto& each : {HeadHuntingTicketGrp, PvPTicketGrp}) ::Show(each, each == tickets);
}

void BattleSceneManager::Btn_ShowPvPContent() {
    if (Refuse(HubPlace::PvP, kPvPStage)) return;
    Show(PvPContent, PvPTicketGrp);
    Opened.Raise(HubPlace::PvP);
}

void BattleSceneManager::Btn_ShowHuntingContent() {
    if (isLoading || Refuse(HubPlace::HeadHunting, kHeadHuntingStage)) return;
    isLoading = true;
    HeadHuntDetailStageLoadingHandler::HTTP_GetHeadHuntingMap(
        *this,
        [this](const auto& stages) {
            isLoading = false;
            for (const HeadHuntingStage& stage : stages) SetHuntingStage(stage);
            Show(HuntingContent, HeadHuntingTicketGrp);
            Opened.Raise(HubPlace::HeadHunting);
        },
        [this] { isLoading = false; });
}

void BattleSceneManager::SetHuntingStage(const HeadHuntingStage& stage) {
    if (stage.StageType == HeadHuntStageType::EventHeadHunt && HeadHuntingEventStageInfo)
        HeadHuntingEventStageInfo->SetStage(stage);
    if (stage.StageType != HeadHuntStageType::NormalHeadHunt) return;
    for (const auto& icon : HuntingStageInfoList)
        if (icon->StageNo == stage.StageNo) icon->SetStage(stage);
}

void BattleSceneManager::Btn_ShowRobberyContent() {
    Show(RobberyContent);
    Opened.Raise(HubPlace::Robbery);
}

void BattleSceneManager::Btn_ShowTrialChallengeContent() {
    Show(TrialChallengeContent);
    Opened.Raise(HubPlace::Trial);
}

void BattleSceneManager::Btn_ShowMarketContent() {
    if (!Refuse(HubPlace::Market, kMarketStage)) Scenes::Load("BlackMarketScene");
}

void BattleSceneManager::Btn_ShowFourButtons() {
    Show(Overview);
}

void BattleSceneManager::Btn_GotoRobbery(int stage_type) {
    if (isLoading) return;
    isLoading = true;
    HTTP_GetRobberyStages(
        *this, static_cast<StageType>(stage_type), [] { Scenes::Load("GameScene_Robbery"); },
        [this] { isLoading = false; });
}

void BattleSceneManager::Btn_GotoBrainWash() {
    Scenes::Load("BrainWashScene");
}
