#pragma once

#include <map>
#include <optional>

#include "protocol/CharacterType.h"

namespace Server {

struct GameData;

/// What the server leaves to chance.
namespace Dice {

/// For measurements: from now on this thread's luck is always the same.
void Seed(unsigned seed);

/// 0 to count - 1.
int Below(int count);
/// From 0 up to 1.
double Share();
/// A hero that comes by chance, the rarer the fewer; of one fighting style or of any.
int Hero(const GameData& data, std::optional<CharacterType> type = {});
/// Many of any style, by their numbers. A million takes no longer than ten.
std::map<int, int> Heroes(const GameData& data, int count);
/// A few up to a rarity, each kind as likely as another.
std::map<int, int> Captives(const GameData& data, int count, int mostRarity);
/// The third skill of a new monster.
int Personality(const GameData& data);

}  // namespace Dice

}  // namespace Server
