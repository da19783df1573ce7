#pragma once

#include <span>
#include <string>

#include "server/tables/GameData.h"

namespace Server {

struct Gains;
struct Monster;
class Player;

/// The texts that replies have in common.
namespace ReplyTexts {

/// Each value as text with the separator between them.
template <class Range, class Write>
std::string Join(const Range& range, std::string_view separator, Write write) {
    std::string text;
    for (const auto& value : range) {
        if (&value != &*std::begin(range)) text += separator;
        text += write(value);
    }
    return text;
}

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

}  // namespace ReplyTexts

}  // namespace Server
