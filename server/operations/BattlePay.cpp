/*
 * Keeps account of battles that are paid for in advance, and pays out what they bring. Payments
 * and battles share one counter for each kind of payment: NotePayment takes 1 off, CheckPaid adds
 * 1, so below 0 a payment is waiting for its battle and above 0 battles have gone unpaid.
 * ReadClearTime and PayForBattle serve the end of a battle.
 */
#include "server/operations/BattlePay.h"

#include <algorithm>

#include "platform/text/Numbers.h"
#include "protocol/replies/Battles.h"
#include "server/World.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"

namespace Server {

void NotePayment(Player& player, std::string_view unpaid) {
    player.AddDeed(unpaid, -1);
}

/// A few payments may be missing in an account's life: a state that was restored from its copy has forgotten the last.
void CheckPaid(Call& call, std::string_view unpaid) {
    constexpr int kMostUnpaid = 5;
    if (call.world.settings.isTest) return;
    // An account that starts at 0 gets five battles through without a payment; the sixth is
    // refused, until a payment brings the counter below 5 again.
    if (call.player.CountEver(unpaid) >= kMostUnpaid) throw Refusal("that wasn't paid for");
    call.player.AddDeed(unpaid, 1);
}

bool IsPaid(const Call& call, std::string_view unpaid) {
    return !call.world.settings.isTest && call.player.CountEver(unpaid) < 0;
}

void EndBattles(Database& database, Player& player) {
    // Uses up waiting payments: -1 becomes 0. A counter above 0 gets 0 added, so battles that went
    // unpaid aren't forgotten.
    for (const std::string_view unpaid : {kUnpaidBattles, kUnpaidHunts})
        player.AddDeed(unpaid, std::max(-player.CountEver(unpaid), 0));
    database.Change("UPDATE opponents SET begun = 0 WHERE account = ?", player.account.number);
    database.Change("UPDATE ordeals SET ended = begun WHERE account = ?", player.account.number);
}

float ReadClearTime(const Form& form) {
    constexpr float kLongest = 1'000'000;
    const std::string& text = form.Text("clear_time");
    // A missing time counts as 0, which is a defeat; text that isn't a number is refused.
    const std::optional<float> seconds = text.empty() ? 0 : Numbers::TryFloat(text);
    if (!seconds || *seconds < 0 || *seconds > kLongest) throw Refusal("malformed time");
    return *seconds;
}

Reply PayForBattle(Player& player, Gains gains, const BattlePay& pay, const std::string& seventh,
                   const std::string& eighth) {
    constexpr float kLossShare = 0.5f;
    // If half of the foes fell in a lost battle, the part is 0.5 * 0.5 = 0.25, and 1000 coins
    // become 250.
    const float part = pay.hasWon ? 1 : pay.fallen * kLossShare;
    const int coins = static_cast<int>(static_cast<float>(pay.coins) * part);
    gains.experience = static_cast<int>(static_cast<float>(pay.experience) * part);
    player.ChangeCoins(coins);
    player.AddExperience(gains.experience);
    // Coins that the caller put into gains are added to the reply but not paid here, so the player
    // must have them already. Experience is overwritten above, not added.
    gains.coins += coins;
    return {{BattleSpoils::Items, ReplyTexts::Items(gains.items)},
            {BattleSpoils::Currencies, ReplyTexts::Currencies(gains)},
            {BattleSpoils::Experience, std::to_string(gains.experience)},
            {BattleSpoils::CurrencyTotals, ReplyTexts::CurrencyTotals(player)},
            {BattleSpoils::ExperienceTotal, std::to_string(player.account.experience)},
            {BattleSpoils::ItemTotals, ReplyTexts::ItemTotals(player, gains.items)},
            {BattleSpoils::Monsters, seventh},
            {BattleSpoils::Heroes, eighth}};
}

}  // namespace Server
