/*
 * Counts how many monsters a player can own from the pen items held, and loads and stores the
 * player's single row of draws.
 */
#include <algorithm>

#include "platform/store/Database.h"
#include "platform/text/Numbers.h"
#include "protocol/ItemNumbers.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr int kFirstRoom = 30, kRoomOfAPen = 10, kMostRoom = 1000;

}  // namespace

// Extra pens count by quantity, the numbered pens once each however many are held. With 3 extra
// pens and 2 numbered ones, pens is 5 and the room 30 + 10 * 5 = 80.
int Player::MonsterRoom() const {
    int pens = Quantity(ItemNumbers::kExtraPen);
    for (int pen = ItemNumbers::kFirstPen; pen <= ItemNumbers::kLastPen; ++pen) pens += Quantity(pen) > 0 ? 1 : 0;
    return kFirstRoom + kRoomOfAPen * std::min(pens, kMostRoom / kRoomOfAPen);
}

DrawRecord Player::Draws() const {
    auto row =
        database.Query("SELECT total, claimed_levels, first_monsters FROM draws WHERE account = ?", account.number);
    if (!row.Next()) return {};
    return {row.Int(0), row.Int(1), Numbers::ReadList(row.Text(2))};
}

void Player::Save(const DrawRecord& draws) {
    database.Change("INSERT OR REPLACE INTO draws (account, total, claimed_levels, first_monsters) VALUES (?, ?, ?, ?)",
                    account.number, draws.total, draws.claimedLevels, Numbers::List(draws.firstMonsters));
}

}  // namespace Server
