#pragma once

#include <map>
#include <vector>

class Database;

namespace Server {

class Player;

/// A monster's place in a dungeon: its floor, its stand base there and where that stands.
struct Placement {
    int floor = 0, base = 0;
    int bagIndex = 0, kind = 0;
    float x = 0, y = 0;
};

/// The battles for which a player places monsters and the server keeps them.
enum class RoomMode { MainBattle = 1, Robbery = 2, Trial = 5 };

/// The type of every floor's room, in the order of the floors.
std::vector<int> RoomTypes(Database& database, const Player& player);
void SetRoomTypes(Database& database, const Player& player, const std::map<int, int>& types);

std::vector<Placement> Placements(Database& database, const Player& player, RoomMode mode);
void SetPlacements(Database& database, const Player& player, RoomMode mode, const std::vector<Placement>& placements);

}  // namespace Server
