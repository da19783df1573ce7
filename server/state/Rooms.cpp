/*
 * Stores the type of each floor's room and where monsters stand in each mode. Room types are
 * merged floor by floor over a default, while the placements of a mode are replaced as a whole.
 */
#include "server/state/Rooms.h"

#include "platform/store/Database.h"
#include "protocol/Floors.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr int kFirstRoomType = 5;

}  // namespace

std::vector<int> RoomTypes(Database& database, const Player& player) {
    // Floors without a row keep type 5. Floors count from 0, and at() throws for a stored one of
    // kMost or more.
    std::vector<int> types(Floors::kMost, kFirstRoomType);
    auto rows = database.Query("SELECT floor, type FROM rooms WHERE account = ?", player.account.number);
    while (rows.Next()) types.at(static_cast<std::size_t>(rows.Int(0))) = rows.Int(1);
    return types;
}

void SetRoomTypes(Database& database, const Player& player, const std::map<int, int>& types) {
    for (const auto& [floor, type] : types) {
        database.Change("INSERT OR REPLACE INTO rooms (account, floor, type) VALUES (?, ?, ?)", player.account.number,
                        floor, type);
    }
}

std::vector<Placement> Placements(Database& database, const Player& player, RoomMode mode) {
    std::vector<Placement> placements;
    // The join supplies the kind, which isn't stored with the placement, so SetPlacements ignores
    // the one it is given.
    auto rows = database.Query(
        "SELECT floor, base, bag_index, kind, x, y FROM placements JOIN monsters USING (account, bag_index)"
        " WHERE account = ? AND mode = ? ORDER BY floor, base",
        player.account.number, static_cast<int>(mode));
    while (rows.Next()) {
        placements.push_back({rows.Int(0), rows.Int(1), rows.Int(2), rows.Int(3), static_cast<float>(rows.Real(4)),
                              static_cast<float>(rows.Real(5))});
    }
    return placements;
}

void SetPlacements(Database& database, const Player& player, RoomMode mode, const std::vector<Placement>& placements) {
    const auto account = player.account.number;
    // Clearing the mode first lets two monsters swap bases without breaking the table's unique
    // keys. A list that names a base or a monster twice still breaks them.
    database.Change("DELETE FROM placements WHERE account = ? AND mode = ?", account, static_cast<int>(mode));
    for (const Placement& place : placements) {
        database.Change(
            "INSERT INTO placements (account, mode, floor, base, bag_index, x, y) VALUES (?, ?, ?, ?, ?, ?, ?)",
            account, static_cast<int>(mode), place.floor, place.base, place.bagIndex, place.x, place.y);
    }
}

}  // namespace Server
