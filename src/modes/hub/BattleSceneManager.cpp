/*
 * Switches the field hub between its overview and the contents of one place, and swaps the
 * counters in the header to match. On start it opens the place that an errand or a return flag
 * asks for, through the same methods as a tap, so the same locks apply. Head-hunting and robbery
 * first need an answer from the server and share isLoading, so one of them holds back the other.
 * Opened is raised after the contents are shown.
 */
#include "modes/hub/BattleSceneManager.h"

#include <algorithm>

#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "flow/Errand.h"
#include "flow/HubReturn.h"
#include "flow/PlayMode.h"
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

// True means that the place is locked and the player has been told which stage opens it; the
// caller then has to stop.
bool Refuse(HubPlace place) {
    if (HubEntry::IsUnlocked(place)) return false;
    Message::ShowUnlockCondition(HubEntry::Stage(place));
    return true;
}

}  // namespace

void BattleSceneManager::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_Game);
    Show(Overview);
    OpenWhereThePlayerLeft();
}

/// What was asked for comes before the place from which the player returns. One visit uses up both.
void BattleSceneManager::OpenWhereThePlayerLeft() {
    struct Place {
        Session::Value<bool>& isLeft;
        std::string_view errand;
        void (BattleSceneManager::*open)();
    };
    // The order decides when several return flags are set. The names have to match those given to
    // Errand::Go, such as "HeadHunting" and "PvP".
    const Place places[] = {
        {HubReturn::isRobberyUIBackBtnPressed, "Robbery", &BattleSceneManager::Btn_ShowRobberyContent},
        {HubReturn::isHuntingUIBackBtnPressed, "HeadHunting", &BattleSceneManager::Btn_ShowHuntingContent},
        {HubReturn::isPvpUIBackBtnPressed, "PvP", &BattleSceneManager::Btn_ShowPvPContent},
        {HubReturn::isTrialUIBackBtnPressed, "Trial", &BattleSceneManager::Btn_ShowTrialChallengeContent},
    };
    const Place* next = std::ranges::find_if(places, [](const Place& place) { return Errand::Take(place.errand); });
    // Looked at only when no errand matched: with the errand "PvP" and the return flag of hunting
    // both set, PvP opens and the hunting flag is merely cleared below.
    if (next == std::end(places)) next = std::ranges::find_if(places, [](const Place& place) { return place.isLeft; });
    // If the place is locked, its method shows the condition and the overview from OnStart stays.
    if (next != std::end(places)) (this->*next->open)();
    for (const Place& place : places) place.isLeft = false;
}

// Without tickets the lives are shown; with tickets that counter replaces them. The calls need ::
// because this method hides the free function of the same name.
void BattleSceneManager::Show(const Ref<SceneObject>& content, const Ref<SceneObject>& tickets) {
    for (const auto& each : {Overview, HuntingContent, PvPContent, RobberyContent, TrialChallengeContent})
        ::Show(each, each == content);
    ::Show(LifeGrp, !tickets);
    for (const auto& each : {HeadHuntingTicketGrp, PvPTicketGrp}) ::Show(each, each == tickets);
}

void BattleSceneManager::Btn_ShowPvPContent() {
    if (Refuse(HubPlace::PvP)) return;
    Show(PvPContent, PvPTicketGrp);
    Opened.Raise(HubPlace::PvP);
}

void BattleSceneManager::Btn_ShowHuntingContent() {
    if (isLoading || Refuse(HubPlace::HeadHunting)) return;
    isLoading = true;
    HeadHuntDetailStageLoadingHandler::HTTP_GetHeadHuntingMap(
        *this,
        [this](const auto& stages) {
            // Reset before the check below, so that leaving early doesn't block the next tap.
            isLoading = false;
            if (!Overview->IsShown()) return;  // the player has opened another place meanwhile
            for (const HeadHuntingStage& stage : stages) SetHuntingStage(stage);
            Show(HuntingContent, HeadHuntingTicketGrp);
            Opened.Raise(HubPlace::HeadHunting);
        },
        [this] { isLoading = false; });
}

// The event's stage has an icon of its own. A normal stage goes to the icon with its StageNo, and
// other types are passed over.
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
    if (!Refuse(HubPlace::Market)) Scenes::Load("BlackMarketScene");
}

void BattleSceneManager::Btn_ShowFourButtons() {
    Show(Overview);
}

void BattleSceneManager::Btn_GotoRobbery(int stage_type) {
    if (isLoading) return;
    isLoading = true;
    // On success isLoading stays set while the next scene loads, so further taps do nothing; a
    // failure makes the hub usable again.
    HTTP_GetRobberyStages(
        *this, static_cast<StageType>(stage_type), [] { Scenes::Load(PlayMode::Of(GameStageMode::RobberyMode).scene); },
        [this] { isLoading = false; });
}

void BattleSceneManager::Btn_GotoBrainWash() {
    Scenes::Load("BrainWashScene");
}
