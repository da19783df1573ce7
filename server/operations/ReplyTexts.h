#pragma once

#include <span>
#include <string>

#include "server/tables/GameData.h"

namespace Server {

struct Gains;
struct Monster;
struct Placement;
class Player;

/// The texts that replies have in common.
namespace ReplyTexts {

/// "item,quantity;item,quantity"
std::string Items(std::span<const ItemAmount> items);
/// The same items with the player's totals.
std::string ItemTotals(const Player& player, std::span<const ItemAmount> items);
/// "coins;diamonds"
std::string Currencies(const Gains& gains);
/// "0;coins;diamonds"
std::string CurrencyTotals(const Player& player);
/// "0;lives;minutes;seconds"
std::string Life(const Player& player);
/// `MonsterItem` as JSON, several joined by "@".
std::string Monsters(const Player& player, std::span<const Monster> monsters);
/// "floor,type;floor,type"
std::string Rooms(std::span<const int> types);
/// "floor,stand base,bag index,kind,x,y;…": who stands where.
std::string Places(std::span<const Placement> places);

}  // namespace ReplyTexts

}  // namespace Server
