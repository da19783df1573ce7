/*
 * Stores both sides of raiding: the opponents a player may attack with the progress on each, the
 * one floor last seen, and the raids that an account suffered. SetOpponents starts a fresh set,
 * after which Save only updates the row at the opponent's place. The seen floor is a single row
 * per account that Save overwrites and ForgetSeenFloor deletes. AddRaid adds a raid and drops the
 * oldest, and Save later marks one by its number.
 */
#include "server/state/Raids.h"

#include "platform/store/Database.h"
#include "platform/text/Numbers.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr int kKeptRaids = 12;

}  // namespace

std::vector<Opponent> Opponents(Database& database, const Player& player) {
    std::vector<Opponent> opponents;
    auto rows = database.Query(
        "SELECT place, ruler, floors, conquered, begun, lost FROM opponents WHERE account = ? ORDER BY place",
        player.account.number);
    while (rows.Next())
        opponents.push_back({rows.Int(0), rows.Text(1), rows.Int(2), rows.Int(3), rows.Int(4) != 0, rows.Int(5) != 0});
    return opponents;
}

// The day is in each row that SetOpponents writes, so drawing an empty list leaves this false.
bool HasDrawnOpponentsToday(Database& database, const Player& player) {
    return database
        .Query("SELECT 1 FROM opponents WHERE account = ? AND day = ?", player.account.number, player.GameDay())
        .Next();
}

void SetOpponents(Database& database, const Player& player, const std::vector<std::string>& rulers) {
    // The old set has to go first, as its places would clash in the primary key with the new ones,
    // which count from 0 again. The insert leaves floors and lost to their default of 0.
    database.Change("DELETE FROM opponents WHERE account = ?", player.account.number);
    int place = 0;
    for (const std::string& ruler : rulers)
        database.Change(
            "INSERT INTO opponents (account, place, day, ruler, conquered, begun) VALUES (?, ?, ?, ?, 0, 0)",
            player.account.number, place++, player.GameDay(), ruler);
}

// Changes nothing when the place has no row; ruler and day stay as they were drawn.
void Save(Database& database, const Player& player, const Opponent& opponent) {
    database.Change(
        "UPDATE opponents SET floors = ?, conquered = ?, begun = ?, lost = ? WHERE account = ? AND place = ?",
        opponent.floors, opponent.conquered, int{opponent.isBegun}, int{opponent.hasLost}, player.account.number,
        opponent.place);
}

std::optional<SeenFloor> FindSeenFloor(Database& database, const Player& player) {
    auto row =
        database.Query("SELECT ruler, revenge, floor, level, defenders, kinds FROM seen_floors WHERE account = ?",
                       player.account.number);
    if (!row.Next()) return {};
    return SeenFloor{row.Text(0),
                     row.Int(1) != 0,
                     row.Int(2),
                     row.Int(3),
                     Numbers::ReadList(row.Text(4)),
                     Numbers::ReadList(row.Text(5))};
}

void Save(Database& database, const Player& player, const SeenFloor& floor) {
    database.Change(
        "INSERT OR REPLACE INTO seen_floors (account, ruler, revenge, floor, level, defenders, kinds)"
        " VALUES (?, ?, ?, ?, ?, ?, ?)",
        player.account.number, floor.ruler, int{floor.isRevenge}, floor.floor, floor.level,
        Numbers::List(floor.defenders), Numbers::List(floor.kinds));
}

void ForgetSeenFloor(Database& database, const Player& player) {
    database.Change("DELETE FROM seen_floors WHERE account = ?", player.account.number);
}

std::vector<Raid> Raids(Database& database, std::int64_t account) {
    std::vector<Raid> raids;
    auto rows = database.Query(
        "SELECT number, ruler, seconds, avenged, rewarded, lost FROM raids WHERE account = ? ORDER BY number DESC "
        "LIMIT ?",
        account, kKeptRaids);
    while (rows.Next())
        raids.push_back(
            {rows.Number(0), rows.Text(1), rows.Int(2), rows.Int(3) != 0, rows.Int(4) != 0, rows.Int(5) != 0});
    return raids;
}

void AddRaid(Database& database, std::int64_t account, std::string_view ruler, int seconds, bool isRevenge) {
    // For a revenge avenged starts at 1, so it looks settled at once; lost and rewarded start at
    // their default of 0.
    database.Change("INSERT INTO raids (account, ruler, seconds, avenged) VALUES (?, ?, ?, ?)", account, ruler, seconds,
                    int{isRevenge});
    // Numbers only grow, so the 12 highest are the latest: the 13th raid pushes out the first. The
    // account stands in both conditions, or the raids of others would be deleted or counted.
    database.Change(
        "DELETE FROM raids WHERE account = ? AND number NOT IN"
        " (SELECT number FROM raids WHERE account = ? ORDER BY number DESC LIMIT ?)",
        account, account, kKeptRaids);
}

// The number alone finds the raid; for one that AddRaid has dropped meanwhile, nothing is updated.
void Save(Database& database, const Raid& raid) {
    database.Change("UPDATE raids SET avenged = ?, rewarded = ?, lost = ? WHERE number = ?", int{raid.isAvenged},
                    int{raid.isRewarded}, int{raid.hasLost}, raid.number);
}

}  // namespace Server
