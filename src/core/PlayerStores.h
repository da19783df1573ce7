#pragma once

/// What the game keeps for a player who plays alone and for the same player on a server that is shared with others: two
/// dungeons, a file for each. There was one for both, so an account may be found in the wrong one.
namespace PlayerStores {

/// Before the player's state is read.
void Choose(bool isShared);

/// The server knows the account.
void Settle();

/// For an account that the server doesn't know. If it came from the other kind of play it is kept there, nothing of it
/// is left here, and the player begins anew: true.
bool HandOver();

}  // namespace PlayerStores
