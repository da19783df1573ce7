/*
 * Takes the first event of the stored list when the scene starts and decides once whether to show
 * it: it has to be running and its mode unlocked. Everything is hidden beforehand, so an event
 * that fails the test leaves no trace on the screen. A tap leads to head-hunting or to PvP by the
 * event's type, through an errand from the main scene and directly within the hub.
 */
#include "modes/hub/EventInfoHandler.h"

#include "core/state/Events.h"
#include "core/state/ServerTime.h"
#include "core/state/Values.h"
#include "flow/Errand.h"
#include "flow/Shown.h"
#include "missions/records/EventTime.h"
#include "modes/hub/BattleSceneManager.h"
#include "net/ServerPicture.h"

SCENE_COMPONENT(EventInfoHandler, EventUIBanner, BannerImage, BannerTitle, EventRemainTimeText,
                HeadHuntEventUI_ChooseStage, HeadHuntEventStageIcon_ChooseStage, Btn_MainSceneClickHeadHuntingEventUI,
                Btn_BattleSceneClickHeadHuntingEventUI)

namespace {

// What an event is about.
constexpr int kHeadHunting = 1, kHeadHuntingStage = 2, kRivals = 3;

bool IsHeadHunting(int type) {
    return type == kHeadHunting || type == kHeadHuntingStage;
}

// A type that is none of the three gives false, so an event of an unknown kind isn't shown.
bool CanTakePart(int type) {
    return (IsHeadHunting(type) && DataStorageHandler::GetHasUnlockHeadHunting()) ||
           (type == kRivals && DataStorageHandler::GetHasUnlockPvP());
}

void HideImage(const Ref<Image>& image) {
    if (image) image->Object().SetShown(false);
}

void ShowImage(const Ref<Image>& image, const std::string& file) {
    // A scene may lack this image; then there is nothing to show.
    if (!image) return;
    image->Object().SetShown(true);
    ServerPicture::Show(*image, "event/" + file);
}

}  // namespace

void EventInfoHandler::OnStart() {
    HideAll();
    EventInfoList = DataStorageHandler::GetEventInfoList();
    // At once: a banner that came with an answer would push the places below it from under the player's finger.
    if (!EventInfoList.empty()) SetEventInfoUI(ServerTime::Now());
}

void EventInfoHandler::HideAll() {
    Hide(EventUIBanner);
    HideImage(HeadHuntEventUI_ChooseStage);
    HideImage(HeadHuntEventStageIcon_ChooseStage);
}

void EventInfoHandler::SetEventInfoUI(DateTime now) {
    const EventInfo& event = EventInfoList.front();
    // The time left and the pictures are set only after this test, and the time isn't refreshed
    // later.
    IsEventNow = EventTime::IsRunning(event, now) && CanTakePart(event.EventType);
    if (!IsEventNow) return;
    EventRemainTimeText->text = EventTime::Remaining(event, now);
    BannerTitle->term = IsHeadHunting(event.EventType) ? "Events/HeadHunting" : "Events/Rivals";
    Show(EventUIBanner);
    ServerPicture::Show(*BannerImage, "event/" + event.UIBannerString);
    // Type 1 reuses the banner's picture for the panel, type 2 puts a picture of its own on the
    // stage, and type 3 has just the banner.
    if (event.EventType == kHeadHunting) ShowImage(HeadHuntEventUI_ChooseStage, event.UIBannerString);
    if (event.EventType == kHeadHuntingStage)
        ShowImage(HeadHuntEventStageIcon_ChooseStage, event.HeadHuntEventUIString);
}

void EventInfoHandler::Btn_MainSceneClickHeadHuntingEventUI() {
    // front() needs a list that isn't empty; the banner is shown only when there is an event. The
    // hub compares the errand's name with its own table.
    Errand::Go("BattleScene", IsHeadHunting(EventInfoList.front().EventType) ? "HeadHunting" : "PvP");
}

void EventInfoHandler::Btn_BattleSceneClickHeadHuntingEventUI() {
    BattleSceneManager* hub = BattleSceneManager::Instance();
    if (!hub) return;
    // The hub's own methods check the lock again and load the stages of head-hunting first.
    IsHeadHunting(EventInfoList.front().EventType) ? hub->Btn_ShowHuntingContent() : hub->Btn_ShowPvPContent();
}
