/*
 * Keeps the mission lists, asks the server for them and claims their rewards. Two requests load
 * the lists and a claim's reply replaces those it carries; each way ends in Refresh, which redraws
 * an open bag, sets the dots and raises Updated. Events that can change progress, such as a new
 * level or monster, lead to Reload. During a claim AvoidToTouch is shown, and both outcomes take
 * it away again.
 */
#include "screens/missions/MissionHandler.h"

#include <algorithm>

#include "core/ItemManager.h"
#include "core/state/Reconciliation.h"
#include "flow/Errand.h"
#include "flow/GuidedBeginning.h"
#include "net/LoginResults.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "protocol/replies/Missions.h"
#include "rewards/GetItemPopup.h"
#include "rewards/SpawnGetItem.h"
#include "rewards/TakeRewards.h"
#include "screens/missions/MainMissionHandler.h"
#include "screens/missions/login/LoginBonus.h"
#include "shop/ads/RewardVideoHandler.h"
#include "shop/services/InAppPurchaseController.h"
#include "shop/services/UIReviewManager.h"
#include "wallet/GameProgressManager.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

namespace {

using MissionLists::Read;

/// An empty field leaves the list as it is.
template <class Record>
void Replace(std::vector<Record>& list, const std::string& field, BonusType type) {
    if (!field.empty()) list = Read<Record>(field, type);
}

// Books the reply's totals into the saved state and gathers what was won for the popup. It is
// handed to Keep as a free function, so it works without the screen; the claim's callback receives
// the Grant it returns.
Grant TakeGrant(const ServerReply& reply) {
    Grant grant;
    TakeRewards::Currencies(grant, reply[ClaimedMission::Currencies], reply[ClaimedMission::CurrencyTotals]);
    grant.AddRewards(reply[ClaimedMission::Rewards]);
    ServerDataCheck_SetRewardItemQuantity(reply[ClaimedMission::Rewards], reply[ClaimedMission::RewardTotals], true);
    TakeRewards::Treasures(reply[ClaimedMission::RewardTotals]);
    LifeCalculateHandler::SetLifeInfo(reply[ClaimedMission::Life]);
    TakeRewards::Presents(grant, reply[ClaimedMission::Monsters]);
    return grant;
}

// Items of 10 and 5 stars among other rewards give 15; with 0 no stars fly.
int StarsOf(const Grant& grant) {
    int stars = 0;
    for (const Grant::Item& item : grant.items) stars += item.type == MissionRewardType::Star ? item.quantity : 0;
    return stars;
}

}  // namespace

void MissionHandler::OnStart() {
    if (ReviewManager) ReviewManager->Closed.Subscribe(*this, [] { BagClosed().Raise(); });
    // The pass is read from the local state when the dots are set, so a redraw is enough. The
    // events below ask the server again.
    LoginResults::PremiumPassChanged().Subscribe(*this, [this] { Refresh(); });
    RewardVideoHandler::Granted().Subscribe(*this, [this](RewardVideoType, const ServerReply&) { Reload(); });
    InAppPurchaseController::Granted().Subscribe(*this, [this](int, const ServerReply&) { Reload(); });
    if (auto* progress = GameProgressManager::THIS())
        progress->LevelUp.Subscribe(*this, [this](const RulerLevelUp&) { Reload(); });
    ItemManager::MonsterArrived().Subscribe(*this, [this](const ItemManager::Monster&) { Reload(); });
    // While the guided beginning runs, OnStart requests nothing.
    if (GuidedBeginning::IsOver()) DefaultToCall();
}

void MissionHandler::DefaultToCall() {
    // The login popup and the bag wait for this reply, so that the lists are filled when they
    // open. The beginner lists come with a request of their own and may arrive later; its Refresh
    // then fills them in.
    PHP_GetMissionInfo([this] {
        if (LoginBonus* login = LoginBonus::Instance()) login->OpenPopup();
        if (Errand::Take("Mission")) Btn_OpenBag();
    });
    PHP_GetBeginnerMissionInfo();
}

void MissionHandler::Reload() {
    // A waiting reload is dropped for the new one, so several events in quick succession lead to
    // one round of requests.
    reloading.Stop();
    reloading = AfterReal(0, [this] {
        PHP_GetMissionInfo();
        PHP_GetBeginnerMissionInfo();
        if (MainMissionHandler* chain = MainMissionHandler::Instance()) chain->GetMainMissionInfo();
    });
}

void MissionHandler::PHP_GetMissionInfo(std::function<void()> done) {
    ServerRequest(URLCommon::URL_GetMissionInfo)
        .Success([this, done = std::move(done)](const ServerReply& reply) {
            // Unlike Replace, a full load assigns each list even if its field is empty. done runs
            // after Refresh, and not at all if the request fails.
            loginbonus_info_list = Read<Mission>(reply[AllMissions::LoginBonus], BonusType::Mission);
            dailybonus_info_list = Read<Mission>(reply[AllMissions::Daily], BonusType::Mission);
            starbonus_info_list = Read<Mission>(reply[AllMissions::Stars], BonusType::Mission);
            starbonus_premium_info_list = Read<Mission>(reply[AllMissions::PremiumStars], BonusType::Mission);
            achievements_info_list = Read<Mission>(reply[AllMissions::Achievements], BonusType::Achievement);
            Refresh();
            if (done) done();
        })
        .Send(*this);
}

void MissionHandler::PHP_GetBeginnerMissionInfo() {
    ServerRequest(URLCommon::URL_GetBeginnerMissionInfo)
        .Success([this](const ServerReply& reply) {
            beginnerbonus_info_list = Read<BeginnerMission>(reply[BeginnerMissions::Missions], BonusType::Mission);
            beginner_starbonus_info_list = Read<BeginnerMission>(reply[BeginnerMissions::Stars], BonusType::Mission);
            // Set before Refresh, which fills the beginner page by it. A reload therefore brings
            // the player back to the open day.
            selectedDay = OpenDay();
            Refresh();
        })
        .Send(*this);
}

void MissionHandler::PHP_SetMissionInfo(BonusType bonus_type, const std::string& bonus_id,
                                        std::function<void()> claimed, std::function<void()> refused) {
    // While one claim is out no second is sent. The caller is refused at once, and AvoidToTouch
    // stays as the running claim has set it.
    if (ServerRequest::IsOut(URLCommon::URL_SetMissionInfo)) {
        if (refused) refused();
        return;
    }
    AvoidToTouch->SetShown(true);
    ServerRequest(URLCommon::URL_SetMissionInfo,
                  {{"bonus_type", std::to_string(static_cast<int>(bonus_type))}, {"bonus_id", bonus_id}})
        .Once()
        .Keep(TakeGrant,
              [this, claimed = std::move(claimed)](const Grant& grant, const ServerReply& reply) {
                  AvoidToTouch->SetShown(false);
                  // The lists come before the popup and the callback, so that claimed already
                  // finds the new states.
                  TakeLists(reply);
                  GetItemPopup& popup = GetItemPopup::Show(grant);
                  if (const int stars = StarsOf(grant); stars > 0)
                      popup.Closed.Subscribe(*this, [this, stars] {
                          // The stars wait until the popup is closed. They are remembered so that
                          // Btn_CloseBag can remove them in mid-flight.
                          flyingStars = &SpawnGetItem::Create();
                          flyingStars->FlyStars(stars);
                      });
                  if (claimed) claimed();
              })
        .Failure([this, refused = std::move(refused)] {
            AvoidToTouch->SetShown(false);
            if (refused) refused();
            // What could be claimed may have been yesterday's.
            Reload();
        })
        .Send(*this);
}

void MissionHandler::TakeLists(const ServerReply& reply) {
    Replace(loginbonus_info_list, reply[ClaimedMission::LoginBonus], BonusType::Mission);
    Replace(dailybonus_info_list, reply[ClaimedMission::Daily], BonusType::Mission);
    Replace(starbonus_info_list, reply[ClaimedMission::Stars], BonusType::Mission);
    Replace(starbonus_premium_info_list, reply[ClaimedMission::PremiumStars], BonusType::Mission);
    Replace(achievements_info_list, reply[ClaimedMission::Achievements], BonusType::Achievement);
    Replace(beginnerbonus_info_list, reply[ClaimedMission::Beginner], BonusType::Mission);
    Replace(beginner_starbonus_info_list, reply[ClaimedMission::BeginnerStars], BonusType::Mission);
    // An empty field isn't skipped here as it is above: SetList takes it as no mission left and
    // hides the banner.
    if (MainMissionHandler* chain = MainMissionHandler::Instance()) chain->SetList(reply[ClaimedMission::Main]);
    Refresh();
}

void MissionHandler::Refresh() {
    // A hidden bag needs no rows, since OpenOn fills it by itself. The dots and Updated don't
    // depend on it.
    if (MissionBag->IsShown()) SetMission();
    ShowDots();
    Updated.Raise();
}
