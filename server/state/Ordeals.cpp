#include "server/state/Ordeals.h"

#include <algorithm>
#include <random>

#include "platform/text/Numbers.h"
#include "server/World.h"
#include "server/state/Dungeon.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr std::size_t kShownRanks = 30;
constexpr int kFirstDay = 3;  // the count of days begins on a Thursday
/// Levels of rulers at which each difficulty begins.
constexpr int kHardLevel = 25, kExtremeLevel = 50;

int LevelOf(const Rival& rival) {
    return rival.level >= kExtremeLevel ? 3 : rival.level >= kHardLevel ? 2 : 1;
}

// What the rulers of the game can do on their worst and on their best days, in percent of the heroes' health. A player
// has three attempts: on good days that isn't enough for the first rank, on bad ones two are.
constexpr int kBadDay = 140, kGoodDay = 440;

/// Good and bad days are the same for all of them, or one would always have a good one.
int MostPercent(int gameDay) {
    std::mt19937 luck(static_cast<unsigned>(gameDay));
    return kBadDay + static_cast<int>(luck() % (kGoodDay - kBadDay));
}

/// How a ruler of the game has fared that day; always the same for everybody who asks.
int DamageOf(const GameData& data, const Rival& rival, int gameDay) {
    const Ordeal& ordeal = data.ordeals.at({DayOfWeek(gameDay), LevelOf(rival)});
    std::mt19937 luck(static_cast<unsigned>(gameDay * 1000 + rival.number));
    constexpr int kLeastPercent = 10;
    const int percent =
        kLeastPercent + static_cast<int>(luck() % static_cast<unsigned>(MostPercent(gameDay) - kLeastPercent));
    constexpr int kOdds = 97;  // no two rulers do the same
    return static_cast<int>(std::int64_t{ordeal.health} * percent / 100 + luck() % kOdds);
}

/// The best that a ruler of the game has ever done: more than on any day that can be looked up.
int RecordOf(const GameData& data, const Rival& rival) {
    constexpr int kPercentBetween = 14;
    int health = 0;
    for (int day = 1; day <= 7; ++day) health = std::max(health, data.ordeals.at({day, LevelOf(rival)}).health);
    const int percent = kGoodDay + rival.number % kPercentBetween;
    return static_cast<int>(std::int64_t{health} * percent / 100 + rival.number);
}

std::optional<OrdealDay> Read(Database::Rows row) {
    if (!row.Next()) return {};
    return OrdealDay{row.Int(0), row.Int(1), row.Int(2), row.Int(3), row.Int(4), Numbers::ReadList(row.Text(5))};
}

}  // namespace

int DayOfWeek(int gameDay) {
    return (gameDay + kFirstDay) % 7 + 1;
}

std::optional<OrdealDay> FindOrdealDay(Database& database, const Player& player, int daysAgo) {
    return Read(
        database.Query("SELECT day, level, damage, begun, ended, chests FROM ordeals WHERE account = ? AND day = ?",
                       player.account.number, player.GameDay() - daysAgo));
}

std::optional<OrdealDay> FindLastOrdealDay(Database& database, const Player& player, int dayOfWeek) {
    return Read(
        database.Query("SELECT day, level, damage, begun, ended, chests FROM ordeals"
                       " WHERE account = ? AND day <= ? AND (day + ?) % 7 + 1 = ? ORDER BY day DESC LIMIT 1",
                       player.account.number, player.GameDay(), kFirstDay, dayOfWeek));
}

void Save(Database& database, const Player& player, const OrdealDay& ordeal) {
    database.Change(
        "INSERT OR REPLACE INTO ordeals (account, day, level, damage, begun, ended, chests) VALUES (?, ?, ?, ?, ?, ?, "
        "?)",
        player.account.number, ordeal.day, ordeal.level, ordeal.damage, ordeal.begun, ordeal.ended,
        Numbers::List(ordeal.chests));
}

std::vector<Ranked> OrdealRanking(World& world, int gameDay, Language language, std::optional<int> level) {
    std::vector<Ranked> ranking;
    const auto addPlayers = [&ranking](Database::Rows rows) {
        while (ranking.size() < kShownRanks && rows.Next())
            // Of a player's days only the best counts.
            if (const std::string ruler = UserId(rows.Number(0));
                std::ranges::find(ranking, ruler, &Ranked::ruler) == ranking.end())
                ranking.push_back({ruler, rows.Text(1), rows.Int(2), rows.Int(3)});
    };
    // Read along an index and only as far as the list goes.
    if (level)
        addPlayers(world.database.Query(
            "SELECT number, name, costume, damage FROM ordeals CROSS JOIN accounts ON number = account"
            " WHERE ordeals.level = ? AND damage > 0 ORDER BY damage DESC, account",
            *level));
    else
        addPlayers(world.database.Query(
            "SELECT number, name, costume, damage FROM ordeals CROSS JOIN accounts ON number = account"
            " WHERE day = ? AND damage > 0 ORDER BY damage DESC, account",
            gameDay));
    for (const auto& [number, rival] : world.data.rivals)
        if (!level || LevelOf(rival) == *level)
            ranking.push_back({RivalId(number), rival.name.In(language), rival.costume,
                               level ? RecordOf(world.data, rival) : DamageOf(world.data, rival, gameDay)});
    std::ranges::sort(ranking, std::greater(), [](const Ranked& each) { return std::tie(each.damage, each.ruler); });
    ranking.resize(std::min(ranking.size(), kShownRanks));
    return ranking;
}

int OrdealPlace(World& world, std::int64_t account, const OrdealDay& ordeal, std::optional<std::size_t> last) {
    constexpr std::int64_t kAll = -1;
    auto players = world.database.Query(
        "SELECT count(*) FROM (SELECT 1 FROM ordeals WHERE day = ? AND damage >= ? AND (damage > ? OR account < ?)"
        " LIMIT ?)",
        ordeal.day, ordeal.damage, ordeal.damage, account, last ? static_cast<std::int64_t>(*last) : kAll);
    players.Next();
    const auto rivals = std::ranges::count_if(world.data.rivals, [&](const auto& rival) {
        return DamageOf(world.data, rival.second, ordeal.day) >= ordeal.damage;
    });
    return players.Int(0) + static_cast<int>(rivals) + 1;
}

}  // namespace Server
