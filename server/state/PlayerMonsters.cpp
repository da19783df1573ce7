/*
 * Keeps a player's monsters in the database and works out what follows from them, such as health,
 * room and the highest level ever reached. Reads hand out copies, so a changed monster counts only
 * once Save writes it back under its account and bag index. Health is stored as the moment of full
 * recovery, which SetHealthRate sets and HealthRate compares with the player's fixed now. What
 * must outlast a removed monster is kept apart: its kind in met_kinds, its level in a deed count.
 */
#include <algorithm>
#include <cmath>

#include "platform/store/Database.h"
#include "platform/text/Numbers.h"
#include "protocol/MonsterCare.h"
#include "protocol/MonsterPens.h"
#include "server/requests/Refusal.h"
#include "server/state/Dice.h"
#include "server/state/Player.h"

namespace Server {

namespace {

// The text is the key of a stored count, so changing it would lose the levels recorded so far.
constexpr std::string_view kHighestOfTheGone = "highest level of a monster that left";

constexpr std::string_view kMonsters =
    "SELECT bag_index, kind, level, skills, skill_levels, healed_at FROM monsters"
    " WHERE account = ? ORDER BY bag_index";
constexpr std::string_view kOneMonster =
    "SELECT bag_index, kind, level, skills, skill_levels, healed_at FROM monsters"
    " WHERE account = ? AND bag_index = ?";

// Relies on the column order that both queries above share; healed_at is in milliseconds since
// 1970.
Monster ReadMonster(const Database::Rows& row) {
    return {.bagIndex = row.Int(0),
            .kind = row.Int(1),
            .level = row.Int(2),
            .skills = Numbers::ReadList(row.Text(3)),
            .skillLevels = Numbers::ReadList(row.Text(4)),
            .healedAt = DateTime(std::chrono::milliseconds(row.Number(5)))};
}

// An unknown kind or a rarity below 1 rests like one star, since HealthRate divides by this time.
std::chrono::milliseconds FullRest(const GameData& data, const Monster& monster) {
    const Kind* kind = data.Monster(monster.kind);
    return MonsterCare::kRestPerStar * std::max(1, kind ? kind->rarity : 1);
}

}  // namespace

std::vector<Monster> Player::Monsters() const {
    std::vector<Monster> monsters;
    auto rows = database.Query(kMonsters, account.number);
    while (rows.Next()) monsters.push_back(ReadMonster(rows));
    return monsters;
}

std::optional<Monster> Player::FindMonster(int bagIndex) const {
    auto row = database.Query(kOneMonster, account.number, bagIndex);
    return row.Next() ? std::optional(ReadMonster(row)) : std::nullopt;
}

Monster Player::GetMonster(int bagIndex) const {
    if (auto monster = FindMonster(bagIndex)) return *std::move(monster);
    throw Refusal("no such monster");
}

Monster Player::GetMonster(int bagIndex, int kind) const {
    Monster monster = GetMonster(bagIndex);
    if (monster.kind != kind) throw Refusal("no such monster");
    return monster;
}

Monster Player::AddMonster(int kind) {
    return AddMonster(kind, 1, Dice::Personality(data));
}

Monster Player::AddMonster(int kind, int level, int personalitySkill) {
    const Kind* record = data.Monster(kind);
    if (!record) throw Refusal("no such kind of monster");
    Monster monster{.kind = kind, .level = level, .skills = record->skills};
    // Two skills come from the kind, cut or filled up with 0, so the personality is always the
    // third; each of the three starts at level 1.
    monster.skills.resize(2);
    monster.skills.push_back(personalitySkill);
    monster.skillLevels.assign(monster.skills.size(), 1);
    {
        // The new place is one past the highest in use: with 1, 2 and 5 taken it is 6, and gaps
        // stay empty. The block closes this query before Save writes to the table.
        auto row = database.Query("SELECT max(bag_index) FROM monsters WHERE account = ?", account.number);
        monster.bagIndex = (row.Next() ? row.Int(0) : 0) + 1;
    }
    Save(monster);
    database.Change(
        "INSERT INTO met_kinds (account, kind, count) VALUES (?, ?, 1)"
        " ON CONFLICT (account, kind) DO UPDATE SET count = count + 1",
        account.number, kind);
    return monster;
}

std::map<int, int> Player::MetKinds() const {
    std::map<int, int> kinds;
    auto rows = database.Query("SELECT kind, count FROM met_kinds WHERE account = ?", account.number);
    while (rows.Next()) kinds.emplace(rows.Int(0), rows.Int(1));
    return kinds;
}

void Player::Save(const Monster& monster) {
    // An upsert: replacing the row would take the monster out of its rooms.
    database.Change(
        "INSERT INTO monsters (account, bag_index, kind, level, skills, skill_levels, healed_at)"
        " VALUES (?, ?, ?, ?, ?, ?, ?) ON CONFLICT (account, bag_index) DO UPDATE SET kind = excluded.kind,"
        " level = excluded.level, skills = excluded.skills, skill_levels = excluded.skill_levels,"
        " healed_at = excluded.healed_at",
        account.number, monster.bagIndex, monster.kind, monster.level, Numbers::List(monster.skills),
        Numbers::List(monster.skillLevels), monster.healedAt.time_since_epoch().count());
}

int Player::HighestMonsterLevel() const {
    auto row = database.Query("SELECT max(level) FROM monsters WHERE account = ?", account.number);
    return std::max(CountEver(kHighestOfTheGone), row.Next() ? row.Int(0) : 0);
}

void Player::Remove(const Monster& monster) {
    // The count serves as a maximum by adding just the difference: with 12 recorded, a leaving
    // monster of level 15 adds 3.
    if (const int highest = CountEver(kHighestOfTheGone); monster.level > highest)
        AddDeed(kHighestOfTheGone, monster.level - highest);
    database.Change("DELETE FROM monsters WHERE account = ? AND bag_index = ?", account.number, monster.bagIndex);
}

float Player::HealthRate(const Monster& monster) const {
    if (monster.healedAt <= now) return 1;
    const std::chrono::duration<float> missing = monster.healedAt - now;
    // Recovery is linear: with a quarter of the full rest to go, the rate is 0.75. The bound keeps
    // it from falling below 0 when more than a full rest is left.
    return std::max(0.0f, 1 - missing / std::chrono::duration<float>(FullRest(data, monster)));
}

void Player::SetHealthRate(Monster& monster, float rate) const {
    // The inverse of HealthRate: rate 1 gives now, rate 0 a full rest from now. Only the passed
    // monster changes, so the caller has to save it.
    const auto rest = std::chrono::duration<double, std::milli>(FullRest(data, monster)) * (1.0 - rate);
    monster.healedAt = now + std::chrono::milliseconds(std::llround(rest.count()));
}

int Player::MonsterRoom() const {
    int room = MonsterPens::kFirstRoom;
    for (const ItemAmount& owned : Items()) room += MonsterPens::RoomOf(owned.item, owned.quantity);
    return room;
}

DrawRecord Player::Draws() const {
    auto row =
        database.Query("SELECT total, claimed_levels, first_monsters FROM draws WHERE account = ?", account.number);
    if (!row.Next()) return {};
    return {row.Int(0), row.Int(1), Numbers::ReadList(row.Text(2))};
}

void Player::Save(const DrawRecord& draws) {
    // Replaces the whole row, so the record has to carry the unchanged values too.
    database.Change("INSERT OR REPLACE INTO draws (account, total, claimed_levels, first_monsters) VALUES (?, ?, ?, ?)",
                    account.number, draws.total, draws.claimedLevels, Numbers::List(draws.firstMonsters));
}

}  // namespace Server
