/*
 * Changes the player's lives and settles what the change costs: a battle begun, lives fetched, a
 * draught drunk or an offer bought. LifeInfo checks that the lives suffice, Pay then takes the
 * price or refuses, and the lives change last, so a refusal in Pay leaves them as they were.
 */
#include <fmt/format.h>

#include "protocol/ItemNumbers.h"
#include "protocol/Lives.h"
#include "protocol/replies/Ruler.h"
#include "server/World.h"
#include "server/operations/BattlePay.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Player.h"

namespace Server {

namespace {

// Names the daily count; OffersLeft reads it and Pay adds to it.
constexpr std::string_view kOfferTaken = "life for diamonds";

int OffersLeft(const Player& player) {
    // Held at 0 or more, since Pay tests for exactly 0.
    return std::max(0, Lives::OffersPerDay(player.account.level) - player.CountToday(kOfferTaken));
}

/// What the change of lives costs beside them.
Gains Pay(Player& player, int lives, int event) {
    if (event == Lives::kOrdinary && lives == 0) return {};
    if (event == Lives::kOrdinary && lives == -Lives::kForABattle) {
        NotePayment(player, kUnpaidBattles);
        return {};
    }
    if (event == Lives::kOrdinary && lives > 0) {
        // Lives won in a battle wait as an item until the game fetches them.
        player.ChangeItem(ItemNumbers::kLives, -lives);
        return {.items = {{ItemNumbers::kLives, lives}}};
    }
    if (event == Lives::kDraught && lives == Lives::kOfADraught) {
        player.ChangeItem(ItemNumbers::kRulersDraught, -1);
        return {.items = {{ItemNumbers::kRulersDraught, 1}}};
    }
    if (event == Lives::kOffer && lives == Lives::kOfAnOffer) {
        if (OffersLeft(player) == 0) throw Refusal("no offer is left today");
        player.ChangeDiamonds(-Lives::kDiamondsForAnOffer);
        player.AddToday(kOfferTaken);
        // The price is told as a plain amount, though the diamonds changed by its negative.
        return {.diamonds = Lives::kDiamondsForAnOffer};
    }
    throw Refusal("no such change of lives");
}

Reply LifeInfo(Call& call) {
    Player& player = call.player;
    int lives = call.form.Number("changed_life");
    // A battle that is already paid turns into a change of 0, which costs nothing as an ordinary
    // event, so a repeated request takes no second payment.
    if (lives == -Lives::kForABattle && IsPaid(call, kUnpaidBattles)) lives = 0;
    // At() counts the lives up to now, not those last stored: with 3 of them, a change of -5 would
    // leave -2 and is refused.
    if (player.account.life.At(player.now).lives + lives < 0) throw Refusal("not enough lives");
    const Gains paid = Pay(player, lives, call.form.Number("event_no"));
    // What has grown is noted, so that a clock that is set back later takes no life away.
    if (lives != 0 || player.account.life.lives < Lives::kFull) player.account.life.Change(lives, player.now);
    return {{LifeChange::Life, ReplyTexts::Life(player)},
            {LifeChange::CurrencyTotals, ReplyTexts::CurrencyTotals(player)},
            {LifeChange::Price, ReplyTexts::Currencies(paid)},
            {LifeChange::Items, ReplyTexts::Items(paid.items)},
            {LifeChange::ItemTotals, ReplyTexts::ItemTotals(player, paid.items)},
            {LifeChange::OffersLeft, fmt::format("1,{}", OffersLeft(player))}};
}

}  // namespace

// The lower bound is the cost of one battle, the largest loss that a request can name.
std::span<const Operation> LifeOperations() {
    static const Operation kOperations[] = {
        {"life_info",
         {NumberField("changed_life", -Lives::kForABattle, 100'000),
          NumberField("event_no", Lives::kOrdinary, Lives::kDraught)},
         LifeInfo},
    };
    return kOperations;
}

}  // namespace Server
