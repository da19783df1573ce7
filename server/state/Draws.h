#pragma once

#include <string>
#include <vector>

#include "server/state/Monster.h"

namespace Server {

struct GameData;
class Player;

/// The rules of drawing monsters. The more a player has drawn, the better the chances; after the last level's end every
/// fiftieth monster has five stars.
namespace Draws {

/// 1 to one more than there are levels to complete.
int Level(const GameData& data, int total);
/// Draws up to and with the next guaranteed one.
int UntilGuarantee(const GameData& data, int total);
int RarityOf(const GameData& data, int total, double chance);

/// New monsters for the player, who must have room for them.
std::vector<Monster> Take(Player& player, const GameData& data, int count);
/// One of a rarity, of any kind that can be drawn.
int AnyKind(const GameData& data, int rarity);

/// "1,total,draws until the guaranteed one"
std::string Counters(const GameData& data, const Player& player);

}  // namespace Draws

}  // namespace Server
