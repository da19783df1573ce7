/*
 * Runs a count of the player's lives between the server's replies. OnCreate loads the stored
 * count, Count advances it every second, and SaveLifeInfo writes it back when a life is gained
 * and, for a registered player, on a pause. Requests are built by Change and their replies go
 * through TakeLives to SetLifeInfo, which overwrites the stored and the running count alike. None
 * of these methods lowers local_life by itself: a battle's price shows only once a reply has
 * brought the new count.
 */
#include "wallet/LifeCalculateHandler.h"

#include <algorithm>

#include "core/state/Items.h"
#include "core/state/Life.h"
#include "core/state/Reconciliation.h"
#include "core/state/Values.h"
#include "net/OpenRequests.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/Scenes.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "protocol/Lives.h"
#include "protocol/replies/Ruler.h"

SCENE_COMPONENT(LifeCalculateHandler, AddLifePopup, PlusLife)

namespace {

constexpr int kDiamondOffersReward = 1;

/// "kind,count": how many lives may still be bought with diamonds today.
void TakeReward(std::string_view field) {
    const auto reward = Split(field, ",");
    if (reward.size() >= 2 && Numbers::IntOr(reward[0]) == kDiamondOffersReward) {
        DataStorageHandler::SetLifeDiamondQuantity(Numbers::Int(reward[1]));
    }
}

bool IsComplete(std::string_view lifeList) {
    return Split(lifeList, ";").size() >= 4;
}

/// Fields: [3] life, [4] currency totals, [5] currencies spent, [6] items spent, [7] item totals, [8] reward.
void TakeLives(const ServerReply& reply) {
    const bool isComplete = IsComplete(reply[LifeChange::Life]);
    if (isComplete) TakeReward(reply[LifeChange::OffersLeft]);
    // Runs for a short list too, since SetLifeInfo is what ends life_counting. The totals below
    // are taken only beside a complete list.
    LifeCalculateHandler::SetLifeInfo(reply[LifeChange::Life]);
    if (!isComplete) return;
    DataStorageHandler::ServerDataCheck_SetCurrency(reply[LifeChange::Price], reply[LifeChange::CurrencyTotals], false);
    DataStorageHandler::ServerDataCheck_SetItemQuantity(reply[LifeChange::Items], reply[LifeChange::ItemTotals], false);
}

// A change of 0 is a plain question and goes out with Learn; any other number goes out with Keep.
// Both hand the reply to TakeLives.
ServerRequest Change(int lives, int event) {
    ServerRequest request(URLCommon::URL_UpdateLifeInfo,
                          {{"changed_life", std::to_string(lives)}, {"event_no", std::to_string(event)}});
    if (event != Lives::kOrdinary) request.HoldsScreen();  // else who sees no new lives yet pays again
    // Nobody sees his lives in a fight, and what tells of a lost connection would lie over it.
    if (lives == 0 && OpenRequests::HasForeseen()) request.Quiet().WithoutOverlay();
    return lives == 0 ? request.Learn(TakeLives) : request.Keep(TakeLives);
}

}  // namespace

void LifeCalculateHandler::OnCreate() {
    SingletonTool::OnCreate();
    local_life = DataStorageHandler::GetLifeTimerLifes();
    local_minute = DataStorageHandler::GetLifeTimerMinutes();
    local_second = DataStorageHandler::GetLifeTimerSeconds();
}

void LifeCalculateHandler::OnStart() {
    Run(Count());
}

// Sends on the way out and on the way back alike. The change is the stored quantity of the item
// kLives; with none of them it is a plain question.
void LifeCalculateHandler::OnPause(bool paused) {
    if (!DataStorageHandler::GetUserHasRegistered()) return;
    if (paused) SaveLifeInfo();
    // Also what the game was closed too early to fetch.
    PHP_UpdateLifeInfo(DataStorageHandler::GetItemValue(ItemNumbers::kLives), 0);
}

Routine LifeCalculateHandler::Count() {
    for (;;) {
        CountSecond();
        co_await RealSeconds(1);
    }
}

void LifeCalculateHandler::CountSecond() {
    if (local_life >= Lives::kFull) return;
    // The carry comes before the second is added, so 60 can stand between two calls: 59 becomes
    // 60, then the next call adds a minute and ends at 1.
    if (local_second >= 60) {
        local_second = 0;
        ++local_minute;
    }
    if (local_minute >= Lives::kMinutesForOne) {
        local_minute = 0;
        ++local_life;
        SaveLifeInfo();
    }
    ++local_second;
}

// life_counting goes up here and comes down in SetLifeInfo. A failed change asks again with 0, but
// a failed question isn't repeated, so this can't go round forever.
void LifeCalculateHandler::PHP_UpdateLifeInfo(int change_life, int event_no, std::function<void()> callback,
                                              std::function<void()> refused) {
    if (!DataStorageHandler::GetUserHasRegistered()) return;
    life_counting = true;
    Change(change_life, event_no)
        .Success([callback = std::move(callback)](const ServerReply& reply) {
            if (callback && IsComplete(reply[LifeChange::Life])) callback();
        })
        .Failure([this, change_life, refused = std::move(refused)] {
            // The lives are as they were, but the player sees none until the server has told them.
            if (change_life != 0) PHP_UpdateLifeInfo(0, 0);
            if (refused) refused();
        })
        .Send(*this);
}

bool LifeCalculateHandler::RefuseBattle() {
    if (local_life >= Lives::kForABattle) return false;
    PlusLife();
    return true;
}

// The count at hand is only a first check. After a failure the lives are asked for anew and
// RefuseBattle runs again, so a player who turns out to be short of them gets the offers.
void LifeCalculateHandler::PayForBattle(Component& battle, std::function<void()> begin) {
    if (RefuseBattle()) return;
    Change(-Lives::kForABattle, 0)
        .Once()
        .HoldsScreen()
        .Success([begin = std::move(begin)](const ServerReply&) { begin(); })
        .Failure([life = Ref<LifeCalculateHandler>(this)] {
            if (life) life->PHP_UpdateLifeInfo(0, 0, [life] { life->RefuseBattle(); });
        })
        .Send(battle);
}

void LifeCalculateHandler::SaveLifeInfo() {
    const Store::Transaction together(Store::Player());
    DataStorageHandler::SetLifeTimerLifes(local_life);
    DataStorageHandler::SetLifeTimerMinutes(local_minute);
    // CountSecond can leave 60 here; it is stored as 59.
    DataStorageHandler::SetLifeTimerSeconds(std::min(local_second, 59));
}

void LifeCalculateHandler::PlusLife() {
    if (AddLifePopup) AddLifePopup.Create(Scenes::Root());
}

void LifeCalculateHandler::SetLifeInfo(std::string_view lifeList) {
    const auto values = Split(lifeList, ";");
    auto* handler = Instance();
    // From "0;3;12;40" come 3 lives and 12 minutes 40 seconds towards the next. Without a handler
    // only the storage changes, and OnCreate reads it later.
    if (values.size() >= 4) {
        const int life = Numbers::Int(values[1]), minutes = Numbers::Int(values[2]), seconds = Numbers::Int(values[3]);
        DataStorageHandler::SetLifeTimerLifes(life);
        DataStorageHandler::SetLifeTimerMinutes(minutes);
        DataStorageHandler::SetLifeTimerSeconds(seconds);
        if (handler) {
            handler->local_life = life;
            handler->local_minute = minutes;
            handler->local_second = seconds;
        }
    }
    if (handler) handler->life_counting = false;
}
