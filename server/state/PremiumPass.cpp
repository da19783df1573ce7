/*
 * Checks and extends the last day of a pass, kept as text in the account.
 */
#include "server/state/PremiumPass.h"

#include <algorithm>

#include "server/state/Player.h"

namespace Server {

bool PremiumPass::IsValid(const Player& player) {
    const auto end = Dates::Read(player.account.passUntil);
    return end && std::chrono::floor<std::chrono::days>(*end) >= Dates::GameDay(player.now);
}

void PremiumPass::Extend(Player& player, int days) {
    const auto today = Dates::GameDay(player.now);
    // A pass that is missing or has run out counts from today: on day 100, 30 days lead to day
    // 130, but with a pass to day 110 they lead to 140.
    const DateTime end = Dates::Read(player.account.passUntil).value_or(today);
    player.account.passUntil =
        Dates::Text(std::max(std::chrono::floor<std::chrono::days>(end), today) + std::chrono::days(days));
}

}  // namespace Server
