#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "server/state/Monster.h"
#include "server/state/Rooms.h"
#include "server/tables/Language.h"

class Database;

namespace Server {

struct GameData;
struct Rival;
struct World;

/// A ruler and its dungeon as raiders find it: another player's, or one that belongs to the game.
struct Dungeon {
    std::string ruler;  ///< the user id, or "R" and a number
    std::string name;
    int level = 1;
    int costume = 400;
    std::vector<int> rooms;  ///< the type of each floor
    std::vector<Placement> places;
    std::vector<Monster> monsters;
    std::array<int, 6> treasures{};  ///< item numbers, or 0
    std::array<int, 6> treasureLevels{};

    int Floors() const { return static_cast<int>(rooms.size()); }
    /// How strong a floor's monsters are, all stats added up.
    int CombatPower(const GameData& data, int floor) const;
};

std::optional<Dungeon> FindDungeon(const World& world, Database& database, Language language, const std::string& ruler);
std::string RivalId(int number);

/// Some rulers of the game that are about as strong as a player, drawn by chance.
std::vector<const Rival*> DrawRivals(const GameData& data, int level, std::size_t count);

}  // namespace Server
