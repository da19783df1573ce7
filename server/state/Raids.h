#pragma once

#include <cstdint>
#include <optional>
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
    int floors = 0;        ///< that the player was told of; 0 as long as he wasn't
    int conquered = 0;     ///< of them, from the deepest
    bool isBegun = false;  ///< a raid is under way
    bool hasLost = false;  ///< the last one
};

/// Those drawn last. They stay until others are drawn, so that no raid ends with the day.
std::vector<Opponent> Opponents(Database& database, const Player& player);
bool HasDrawnOpponentsToday(Database& database, const Player& player);
void SetOpponents(Database& database, const Player& player, const std::vector<std::string>& rulers);
void Save(Database& database, const Player& player, const Opponent& opponent);

/// A floor of another ruler's dungeon as the player has seen it. His heroes meet whoever stood there then, and that is
/// what the raid is settled by, whatever becomes of the dungeon meanwhile.
struct SeenFloor {
    std::string ruler;
    bool isRevenge = false;
    int floor = 0;
    int level = 1;  ///< the ruler's
    /// The defenders' places in its bag, and their kinds.
    std::vector<int> defenders, kinds;
};

/// The one that the player saw last, until its raid is over.
std::optional<SeenFloor> FindSeenFloor(Database& database, const Player& player);
void Save(Database& database, const Player& player, const SeenFloor& floor);
void ForgetSeenFloor(Database& database, const Player& player);

/// Somebody raided the player's dungeon.
struct Raid {
    std::int64_t number = 0;
    std::string ruler;
    int seconds = 0;  ///< that it took to win; 0 when the dungeon held
    bool isAvenged = false;
    bool isRewarded = false;
    bool hasLost = false;  ///< a revenge for it
};

/// The latest first.
std::vector<Raid> Raids(Database& database, std::int64_t account);
/// A revenge can't be avenged in its turn.
void AddRaid(Database& database, std::int64_t account, std::string_view ruler, int seconds, bool isRevenge = false);
void Save(Database& database, const Raid& raid);

}  // namespace Server
