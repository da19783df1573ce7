#include "modes/hub/EventInfoHandler.h"

#include "core/DataStorageHandler.h"
#include "flow/Errand.h"
#include "flow/Shown.h"
#include "missions/records/EventTime.h"
#include "modes/hub/BattleSceneManager.h"
#include "net/ServerPicture.h"
#include "net/ServerRequest.h"
#include "platform/text/Numbers.h"
#include "platform/text/Terms.h"

SCENE_COMPONENT(EventInfoHandler, EventUIBanner, BannerImage, BannerTitle, EventRemainTimeText,
                HeadHuntEventUI_ChooseStage, HeadHuntEventStageIcon_ChooseStage, Btn_MainSceneClickHeadHuntingEventUI,
                Btn_BattleSceneClickHeadHuntingEventUI)

namespace {

// What an event is about.
constexpr int kHeadHunting = 1, kHeadHuntingStage = 2, kRivals = 3;

bool IsHeadHunting(int type) {
    return type == kHeadHunting || type == kHeadHuntingStage;
}

bool CanTakePart(int type) {
    return (IsHeadHunting(type) && DataStorageHandler::GetHasUnlockHeadHunting()) ||
           (type == kRivals && DataStorageHandler::GetHasUnlockPvP());
}

void HideImage(const Ref<Image>& image) {
    if (image) image->Object().SetShown(false);
}

void ShowImage(const Ref<Image>& image, const std::string& file) {
    if (!image) return;
    image->Object().SetShown(true);
    ServerPicture::Show(*image, "event/" + file);
}

}  // namespace

void EventInfoHandler::OnStart() {
    HideAll();
    EventInfoList = DataStorageHandler::GetEventInfoList();
    if (!EventInfoList.empty()) PHP_GetEventDateTime();
}

void EventInfoHandler::HideAll() {
    Hide(EventUIBanner);
    HideImage(HeadHuntEventUI_ChooseStage);
    HideImage(HeadHuntEventStageIcon_ChooseStage);
}

void EventInfoHandler::PHP_GetEventDateTime() {
    ServerRequest(URLCommon::URL_GetGmt)
        .Success([this](const ServerReply& reply) {
            const auto now = Dates::Read(reply.Only());
            if (!now) throw Numbers::FormatError("malformed time: " + reply.Only());
            SetEventInfoUI(*now);
        })
        .Send(*this);
}

void EventInfoHandler::SetEventInfoUI(DateTime now) {
    const EventInfo& event = EventInfoList.front();
    HideAll();
    IsEventNow = EventTime::IsRunning(event, now) && CanTakePart(event.EventType);
    if (!IsEventNow) return;
    EventRemainTimeText->text = EventTime::Remaining(event, now);
    BannerTitle->term = IsHeadHunting(event.EventType) ? "Events/HeadHunting" : "Events/Rivals";
    Show(EventUIBanner);
    ServerPicture::Show(*BannerImage, "event/" + event.UIBannerString);
    if (event.EventType == kHeadHunting) ShowImage(HeadHuntEventUI_ChooseStage, event.UIBannerString);
    if (event.EventType == kHeadHuntingStage)
        ShowImage(HeadHuntEventStageIcon_ChooseStage, event.HeadHuntEventUIString);
}

void EventInfoHandler::Btn_MainSceneClickHeadHuntingEventUI() {
    Errand::Go("BattleScene", IsHeadHunting(EventInfoList.front().EventType) ? "HeadHunting" : "PvP");
}

void EventInfoHandler::Btn_BattleSceneClickHeadHuntingEventUI() {
    BattleSceneManager* hub = BattleSceneManager::Instance();
    if (!hub) return;
    IsHeadHunting(EventInfoList.front().EventType) ? hub->Btn_ShowHuntingContent() : hub->Btn_ShowPvPContent();
}
