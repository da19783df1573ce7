#pragma once

namespace Server {

struct GameData;

/// What the server leaves to chance.
namespace Dice {

/// 0 to count - 1.
int Below(int count);
/// From 0 up to 1.
double Share();
/// The third skill of a new monster.
int Personality(const GameData& data);

}  // namespace Dice

}  // namespace Server
