/*
 * Runs the patrol: its icon and red point in the main scene, the window with the spoils and the
 * clock, and the two ways to collect, ordinary and quick. HTTP_GetOfflineIncrementalList sets
 * `gathered` and `startedAt`, on which the spoils, the icon and the clock rest, so the window
 * opens only after its reply. From then on the clock runs without the server. Both ways to collect
 * end in ShowReceived, which shows the gifts and has the missions reloaded.
 */
#include "screens/missions/patrol/PatrolHandler.h"

#include <algorithm>

#include "core/popups/Message.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Reconciliation.h"
#include "core/state/Values.h"
#include "flow/Errand.h"
#include "flow/Shown.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/object/Time.h"
#include "platform/text/Dates.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "platform/text/Terms.h"
#include "platform/ui/Button.h"
#include "protocol/replies/Missions.h"
#include "rewards/GetItemPopup.h"
#include "rewards/TakeRewards.h"
#include "screens/missions/MissionHandler.h"
#include "screens/missions/patrol/PatrolMonsterPrefab.h"
#include "screens/missions/patrol/QuickPatrolPopup.h"
#include "wallet/LifeCalculateHandler.h"

SCENE_COMPONENT(PatrolHandler, PatrolPrefabPopup, RedPoint, PatrolIcon, PatrolIcons, GetItemBtn, QuickPatrolBtn,
                CoinPerHour, ExpPerHour, PatrolTimeText, RemainingTime, GetItemContent, NothingYet, QuickPatrolPopup,
                Stage, Btn_OpenPatrolUI, Btn_ClosePatrolUI, Btn_OpenGetAllItemPopup, Btn_OpenQuickPatrolPopup)

using namespace DataStorageHandler;

namespace {

// Goes with all four patrol requests. The quick patrol copies it to add its mode.
const ServerRequest::Fields kGate = {{"gate_id", "1"}};

// Throws for a text that isn't a time, as the length of the patrol can't be reckoned without it.
DateTime Moment(const std::string& text) {
    const auto moment = Dates::ReadExact(text);
    if (!moment) throw Numbers::FormatError("malformed time: " + text);
    return *moment;
}

// Stores the new totals and returns what was gained for the popup. Both ways to collect use it.
Grant TakeSpoils(const ServerReply& reply) {
    Grant grant;
    TakeRewards::Currencies(grant, reply[PatrolSpoils::Currencies], reply[PatrolSpoils::CurrencyTotals]);
    TakeRewards::Items(grant, reply[PatrolSpoils::Items], reply[PatrolSpoils::ItemTotals]);
    grant.experience = Numbers::Int(reply[PatrolSpoils::Experience]);
    grant.AddHeroes(reply[PatrolSpoils::Heroes]);
    TakeRewards::Heroes(reply[PatrolSpoils::HeroTotals]);
    ServerDataCheck_SetExp(reply[PatrolSpoils::Experience], reply[PatrolSpoils::ExperienceTotal]);
    return grant;
}

/// "life,video"
void StoreQuickPatrolsLeft(const std::string& counts) {
    // "2,1" leaves two quick patrols for lives and one for a video. Both values must be there.
    const auto values = Split(std::string_view(counts), ",");
    SetUseLifeToQuickPatrolQuantity(Numbers::Int(values.at(0)));
    SetHasDailyQuickPatrol(Numbers::Int(values.at(1)));
}

// The counts are stored here, before the handler in HTTP_GetOfflineIncrementalItemStatic calls
// SetQuickPatrolBtn, which reads them.
Grant TakeQuickSpoils(const ServerReply& reply) {
    StoreQuickPatrolsLeft(reply[PatrolSpoils::QuickPatrolsLeft]);
    LifeCalculateHandler::SetLifeInfo(reply[PatrolSpoils::Life]);
    return TakeSpoils(reply);
}

}  // namespace

void PatrolHandler::OnStart() {
    Run(ShowWhenOpen());
}

/// The patrol may open while the player looks on.
Routine PatrolHandler::ShowWhenOpen() {
    co_await Until(GetHasUnlockPatrolMode);
    // Kept in isAsked until the reply is there, because the window needs the spoils that come with
    // it.
    const bool isAsked = Errand::Take("Patrol");
    HTTP_GetOfflineIncrementalList([this, isAsked] {
        Show(RedPoint, gathered.Coin > 0 || gathered.Exp > 0);
        if (isAsked) ShowPanel();
    });
}

void PatrolHandler::HTTP_GetOfflineIncrementalList(std::function<void()> done) {
    ServerRequest(URLCommon::URL_GetOfflineIncrementalList, kGate)
        .ButtonWaits()
        .Success([this, done = std::move(done)](const ServerReply& reply) {
            // A text with fewer than six numbers leaves the former spoils in place.
            gathered = ::GetOfflineItem::Read(reply[PatrolState::Spoils]).value_or(gathered);
            CoinPerHour->text =
                Terms::Fill("MainScene/MainScene_Patrol_CoinPerHour", "xx", reply[PatrolState::CoinsPerHour]);
            ExpPerHour->text =
                Terms::Fill("MainScene/MainScene_Patrol_ExpPerHour", "xx", reply[PatrolState::ExperiencePerHour]);
            // Only the distance between the server's two times counts, so the device's clock need
            // not agree with the server's. With a start at 10:00 and now at 10:30, startedAt lies
            // 1800 seconds before RealNow.
            startedAt = Time::RealNow() - std::chrono::duration<double>(Moment(reply[PatrolState::Now]) -
                                                                        Moment(reply[PatrolState::Start]))
                                              .count();
            ShowPatrolIcon();
            // Comes last, so that `done` finds the spoils and the start time up to date. It is
            // called without a test, so callers have to pass a function.
            done();
        })
        .Send(*this);
}

void PatrolHandler::Btn_OpenPatrolUI() {
    HTTP_GetOfflineIncrementalList([this] { ShowPanel(); });
}

// Needs a reply of HTTP_GetOfflineIncrementalList first, since it draws from what that stored.
void PatrolHandler::ShowPanel() {
    PatrolPrefabPopup->SetShown(true);
    PopupMotion::Open(*PatrolPrefabPopup->FindBelow("PatrolWindow"));
    ShowSpoils();
    ShowTime();
    SetQuickPatrolBtn();
    Stage->ShowFirstMonsterPrefab();
    SetHasPatrolIntroOver();
}

void PatrolHandler::OnFrame() {
    if (PatrolPrefabPopup->IsShown()) ShowTime();
}

/// The monsters went on while the player looked elsewhere.
void PatrolHandler::OnPause(bool paused) {
    // Only the spoils are drawn here. The clock follows in OnFrame from the new startedAt.
    if (!paused && PatrolPrefabPopup->IsShown()) HTTP_GetOfflineIncrementalList([this] { ShowSpoils(); });
}

PatrolTime PatrolHandler::TimeOut() const {
    // The cast drops the fraction, so 59.9 seconds count as 59.
    return {std::chrono::seconds(static_cast<long>(Time::RealNow() - startedAt))};
}

void PatrolHandler::ShowPatrolIcon() {
    // A heap beyond the last picture keeps the last one: with 4 pictures, heap 6 shows index 3.
    // The test for an empty list must come first, because size() - 1 would wrap round to a huge
    // number.
    if (PatrolIcon && !PatrolIcons.empty())
        PatrolIcon->picture = PatrolIcons[std::min(TimeOut().Heap(), PatrolIcons.size() - 1)];
}

void PatrolHandler::ShowTime() {
    const PatrolTime time = TimeOut();
    PatrolTimeText->text = Terms::Fill("MainScene/MainScene_Patrol_PatrolTime", "xx", time.Text());
    // The remaining time and the button exclude each other: the text goes when the spoils can be
    // collected.
    RemainingTime->Object().SetShown(!time.CanCollect());
    RemainingTime->text = Terms::Fill("Patrol/Remaining", "xx", time.Remaining());
    GetItemBtn->Get<Button>()->interactable = time.CanCollect();
}

void PatrolHandler::ShowSpoils() {
    constexpr float kScale = 1.42f;
    gathered.ShowItemQuantity(*GetItemContent, kScale);
    // Counts the cards just made, so it has to follow ShowItemQuantity.
    NothingYet->SetShown(GetItemContent->ChildCount() == 0);
}

void PatrolHandler::Btn_OpenGetAllItemPopup() {
    ServerRequest(URLCommon::URL_GetOfflineIncrementalItem, kGate)
        .Once()
        .Keep(TakeSpoils,
              [this](const Grant& grant, const ServerReply&) {
                  // The new patrol begins here without another download. Both values are reset
                  // before the spoils and the icon are drawn, as these read them.
                  startedAt = Time::RealNow();
                  gathered = {};
                  ShowSpoils();
                  ShowPatrolIcon();
                  Hide(RedPoint);
                  ShowReceived(grant);
              })
        .Any(Message::ShowRefusal)
        .Send(*this);
}

void PatrolHandler::ShowReceived(const Grant& grant) {
    GetItemPopup::Show(grant);
    // Collecting may move a mission on, and the server counts the progress, so the lists are asked
    // for again.
    if (MissionHandler* missions = MissionHandler::Instance()) missions->Reload();
}

void PatrolHandler::SetQuickPatrolBtn() {
    // One kind is enough: with no video left but 2 patrols for lives the button still works.
    QuickPatrolBtn->Get<Button>()->interactable = GetHasDailyQuickPatrol() > 0 || GetUseLifeToQuickPatrolQuantity() > 0;
}

void PatrolHandler::Btn_OpenQuickPatrolPopup() {
    ServerRequest(URLCommon::URL_GetOfflineIncrementalListStatic, kGate)
        .ButtonWaits()
        .Success([this](const ServerReply& reply) {
            StoreQuickPatrolsLeft(reply[QuickPatrol::Left]);
            // These are the spoils of a quick patrol, so `gathered` stays untouched. An incomplete
            // text opens the popup with zeros.
            QuickPatrolPopup->Open(::GetOfflineItem::Read(reply[QuickPatrol::Spoils]).value_or(::GetOfflineItem{}));
        })
        .Any(Message::ShowRefusal)
        .Send(*this);
}

void PatrolHandler::HTTP_GetOfflineIncrementalItemStatic(Payment payment) {
    ServerRequest::Fields fields = kGate;
    // The way of paying travels as the number of its enum value, so renumbering Payment would
    // change what the server is told.
    fields.emplace_back("mode", std::to_string(static_cast<int>(payment)));
    ServerRequest(URLCommon::URL_GetOfflineIncrementalItemStatic, std::move(fields))
        .Once()
        .Keep(TakeQuickSpoils,
              [this](const Grant& grant, const ServerReply&) {
                  // The popup closes after a failure too, so another try starts from
                  // Btn_OpenQuickPatrolPopup with counts fresh from the server.
                  QuickPatrolPopup->Close();
                  SetQuickPatrolBtn();
                  ShowReceived(grant);
              })
        .Any(Message::ShowRefusal)
        .Failure([this] { QuickPatrolPopup->Close(); })
        .Send(*this);
}

void PatrolHandler::Btn_ClosePatrolUI() {
    // Hiding the window also stops the clock in OnFrame. The stage is cleared here because
    // ShowPanel sets up its first monster anew.
    PatrolPrefabPopup->SetShown(false);
    Stage->ClearParfab();
}
