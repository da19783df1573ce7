#pragma once

namespace Server {

class Player;

/// The premium pass is valid to the end of a day of the game's calendar.
namespace PremiumPass {

bool IsValid(const Player& player);
/// From today, or from the end of the pass that the player has.
void Extend(Player& player, int days);

}  // namespace PremiumPass

}  // namespace Server
