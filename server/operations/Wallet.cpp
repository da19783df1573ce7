#include "protocol/Floors.h"
#include "protocol/OpponentLists.h"
#include "server/World.h"
#include "server/operations/BattlePay.h"
#include "server/operations/Operations.h"
#include "server/operations/Raids.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr int kMostChange = 1'000'000;

/// The game sends the totals that it remembers; only the server's count.
Reply GetCurrency(Call& call) {
    return {ReplyTexts::CurrencyTotals(call.player)};
}

/// The game only ever spends in this way: everything that it earns is granted by the operation that it earns it with.
Reply SetCurrency(Call& call) {
    const int coins = call.form.Number("change_coin");
    const int diamonds = call.form.Number("change_diamond");
    if ((coins > 0 || diamonds > 0) && !call.world.settings.isTest) throw Refusal("currencies can only be spent");
    const bool isForRoomType = coins == -Floors::kRoomTypePrice;
    // Paid before, but the game never heard of it and took no room: it isn't paid twice.
    if (isForRoomType && call.player.account.paidRooms > 0) return {ReplyTexts::CurrencyTotals(call.player)};
    call.player.ChangeCoins(coins);
    call.player.ChangeDiamonds(diamonds);
    if (isForRoomType) ++call.player.account.paidRooms;
    if (diamonds == -OpponentLists::kPrice) {
        NotePayment(call.player, kUnpaidLists);
        DrawOpponents(call);  // there at the next visit, should the game end before it asks for them
    }
    return {ReplyTexts::CurrencyTotals(call.player)};
}

}  // namespace

std::span<const Operation> WalletOperations() {
    static const Operation kOperations[] = {
        {"get_currency",
         {NumberField("coin", std::numeric_limits<int>::min(), std::numeric_limits<int>::max()),
          NumberField("diamond", std::numeric_limits<int>::min(), std::numeric_limits<int>::max())},
         GetCurrency},
        {"set_currency",
         {NumberField("change_coin", -kMostChange, kMostChange),
          NumberField("change_diamond", -kMostChange, kMostChange), NumberField("use_type", 0, 99)},
         SetCurrency},
    };
    return kOperations;
}

}  // namespace Server
