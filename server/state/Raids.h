#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class Database;

namespace Server {

class Player;

/// A ruler whom the player may raid, and how far it has come.
struct Opponent {
    int place = 0;
    std::string ruler;
    int conquered = 0;     ///< floors, from the deepest
    bool isBegun = false;  ///< a raid is under way
};

/// Those drawn last. They stay until others are drawn, so that no raid ends with the day.
std::vector<Opponent> Opponents(Database& database, const Player& player);
bool HasDrawnOpponentsToday(Database& database, const Player& player);
void SetOpponents(Database& database, const Player& player, const std::vector<std::string>& rulers);
void Save(Database& database, const Player& player, const Opponent& opponent);

/// Somebody raided the player's dungeon.
struct Raid {
    std::int64_t number = 0;
    std::string ruler;
    int seconds = 0;  ///< that it took to win; 0 when the dungeon held
    bool isAvenged = false;
    bool isRewarded = false;
};

/// The latest first.
std::vector<Raid> Raids(Database& database, std::int64_t account);
/// A revenge can't be avenged in its turn.
void AddRaid(Database& database, std::int64_t account, std::string_view ruler, int seconds, bool isRevenge = false);
void Save(Database& database, const Raid& raid);

}  // namespace Server
