#pragma once

#include <string>

namespace Server {

struct Call;
class Player;
struct Offer;

/// The shop as the player sees it now: each offer with what is left of it.
namespace ShopTexts {

std::string Normal(const Call& call);
/// The offers of the day.
std::string Daily(const Call& call);
/// Packs for real money, also those that are sold out: an empty list would mean that nothing has changed.
std::string Packs(const Call& call);

}  // namespace ShopTexts

/// How many the player can still buy.
int StockOf(const Player& player, const Offer& offer);
/// It is sold today.
bool IsOnSale(const Player& player, const Offer& offer);
/// The name under which purchases of a day are counted.
std::string CounterOf(const Offer& offer);

}  // namespace Server
