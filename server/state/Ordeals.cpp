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
/// Levels of rulers at which each difficulty begins.
constexpr int kHardLevel = 25, kExtremeLevel = 50;

int LevelOf(const Rival& rival) {
    return rival.level >= kExtremeLevel ? 3 : rival.level >= kHardLevel ? 2 : 1;
}

/// How a ruler of the game has fared that day; always the same for everybody who asks.
int DamageOf(const GameData& data, const Rival& rival, int gameDay) {
    const Ordeal& ordeal = data.ordeals.at({DayOfWeek(gameDay), LevelOf(rival)});
    std::mt19937 luck(static_cast<unsigned>(gameDay * 1000 + rival.number));
    constexpr int kLeastPercent = 10, kPercentBetween = 75;
    const int percent = kLeastPercent + static_cast<int>(luck() % kPercentBetween);
    constexpr int kOdds = 97;  // no two rulers do the same
    return static_cast<int>(std::int64_t{ordeal.health} * percent / 100 + luck() % kOdds);
}

}  // namespace

int DayOfWeek(int gameDay) {
    constexpr int kFirstDay = 3;  // the count begins on a Thursday
    return (gameDay + kFirstDay) % 7 + 1;
}

std::optional<OrdealDay> FindOrdealDay(Database& database, const Player& player, int daysAgo) {
    auto row =
        database.Query("SELECT day, level, damage, begun, ended, chests FROM ordeals WHERE account = ? AND day = ?",
                       player.account.number, player.GameDay() - daysAgo);
    if (!row.Next()) return {};
    return OrdealDay{row.Int(0), row.Int(1), row.Int(2), row.Int(3), row.Int(4), Numbers::ReadList(row.Text(5))};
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
    const auto add = [&ranking](Database::Rows rows) {
        while (rows.Next()) ranking.push_back({UserId(rows.Number(0)), rows.Text(1), rows.Int(2), rows.Int(3)});
    };
    if (level)
        add(world.database.Query(
            "SELECT number, name, costume, max(damage) FROM ordeals JOIN accounts ON number = account"
            " WHERE ordeals.level = ? AND damage > 0 GROUP BY number",
            *level));
    else
        add(
            world.database.Query("SELECT number, name, costume, damage FROM ordeals JOIN accounts ON number = account"
                                 " WHERE day = ? AND damage > 0",
                                 gameDay));
    for (const auto& [number, rival] : world.data.rivals)
        if (!level || LevelOf(rival) == *level)
            ranking.push_back(
                {RivalId(number), rival.name.In(language), rival.costume, DamageOf(world.data, rival, gameDay)});
    std::ranges::sort(ranking, std::greater(), [](const Ranked& each) { return std::tie(each.damage, each.ruler); });
    if (level) ranking.resize(std::min(ranking.size(), kShownRanks));
    return ranking;
}

}  // namespace Server
