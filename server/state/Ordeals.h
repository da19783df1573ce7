#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "server/tables/Language.h"

class Database;

namespace Server {

class Player;
struct World;

/// What a player has done in the trial of one day.
struct OrdealDay {
    int day = 0;
    int level = 1;  ///< the difficulty, which the first attempt fixes
    int damage = 0;
    int begun = 0, ended = 0;  // attempts
    std::vector<int> chests;   ///< those already opened
};

std::optional<OrdealDay> FindOrdealDay(Database& database, const Player& player, int daysAgo = 0);
/// The last one on that day of the week in which the player took part.
std::optional<OrdealDay> FindLastOrdealDay(Database& database, const Player& player, int dayOfWeek);
void Save(Database& database, const Player& player, const OrdealDay& ordeal);

/// The game's day of the week, Monday is 1.
int DayOfWeek(int gameDay);

/// One ruler in a ranking.
struct Ranked {
    std::string ruler;
    std::string name;
    int costume = 400;
    int damage = 0;
};

/// The first thirty of a day, the strongest first; with a difficulty those with the best days of all time at it. Rulers
/// of the game take part.
std::vector<Ranked> OrdealRanking(World& world, int gameDay, Language language, std::optional<int> level = {});
/// The player's place in that day's ranking, from 1. Where only the first places matter, nobody behind them is counted.
int OrdealPlace(World& world, std::int64_t account, const OrdealDay& ordeal, std::optional<std::size_t> last = {});

}  // namespace Server
