#pragma once

#include <string>

namespace Server {

class Player;

/// Heroes that fell for the player are lost. Takes "hero,count;…" and tells how many of each are left, in the same
/// form.
std::string LoseHeroes(Player& player, const std::string& list);

}  // namespace Server
