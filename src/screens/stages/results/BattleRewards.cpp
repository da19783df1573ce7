/*
 * Turns the reply to a finished battle into stored state and a Grant of what is new. Take handles
 * the fields that battles share, and TakeWithCaptives adds monsters and heroes on top. Both kinds
 * of request do their storing in Keep, apart from the showing, so a battle without a result screen
 * stores the same things.
 */
#include "screens/stages/results/BattleRewards.h"

#include "core/state/Reconciliation.h"
#include "net/ServerRequest.h"
#include "platform/text/Numbers.h"
#include "protocol/ItemNumbers.h"
#include "protocol/replies/Battles.h"
#include "rewards/TakeRewards.h"
#include "screens/flow/GameSceneButtonsController.h"
#include "wallet/LifeCalculateHandler.h"

namespace {

constexpr float kSecondsUntilResult = 1.5f;

// Does nothing when no life handler exists.
void AddLives(const Grant& grant) {
    LifeCalculateHandler* life = LifeCalculateHandler::Instance();
    for (const Grant::Item& item : grant.items)
        if (life && item.number == ItemNumbers::kLives) life->PHP_UpdateLifeInfo(item.quantity, 0);
}

// Only the monsters enter the grant; the heroes are stored without being listed in it.
Grant TakeWithCaptives(const ServerReply& reply) {
    Grant grant = BattleRewards::Take(reply);
    grant.monsters = TakeRewards::Monsters(reply[BattleSpoils::Monsters]);
    TakeRewards::Heroes(reply[BattleSpoils::Heroes]);
    return grant;
}

}  // namespace

Grant BattleRewards::Take(const ServerReply& reply) {
    Grant grant;
    TakeRewards::Items(grant, reply[BattleSpoils::Items], reply[BattleSpoils::ItemTotals]);
    grant.AddCurrencies(reply[BattleSpoils::Currencies]);
    grant.experience = Numbers::Int(reply[BattleSpoils::Experience]);

    DataStorageHandler::ServerDataCheck_SetCurrency(reply[BattleSpoils::Currencies],
                                                    reply[BattleSpoils::CurrencyTotals], true);
    DataStorageHandler::ServerDataCheck_SetExp(reply[BattleSpoils::Experience], reply[BattleSpoils::ExperienceTotal]);
    AddLives(grant);
    return grant;
}

ServerRequest BattleRewards::WithoutResult(ServerRequest request) {
    return request.Lasting().Keep([](const ServerReply& reply) { TakeWithCaptives(reply); });
}

void BattleRewards::AskForSpoils(Component& owner, ServerRequest request, std::function<void()> keep,
                                 std::function<void(const Grant&)> show) {
    GameSceneButtonsController::AwaitResult();
    request.Lasting()
        .Keep(
            [keep = std::move(keep)](const ServerReply& reply) {
                // `keep` may be empty, and runs before the spoils are stored.
                if (keep) keep();
                return TakeWithCaptives(reply);
            },
            [&owner, show = std::move(show)](const Grant& spoils, const ServerReply&) {
                // `show` and the spoils are copied into the timer, because they are used 1.5
                // seconds after this callback has returned.
                owner.After(kSecondsUntilResult, [show, spoils] { show(spoils); });
            })
        .Send(owner);
}
