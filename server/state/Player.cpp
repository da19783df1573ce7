/*
 * Reads and changes what a player owns and has done. Coins, diamonds, experience and lives are
 * fields of the account and change in memory only, while items, heroes, treasures, talents,
 * orders, victories, counts, claims and patrols go straight to their database tables under the
 * account's number. Give and Pay spread a list of amounts over both kinds. Records that depend on
 * the day take it from GameDay, and so from the player's own moment, now.
 */
#include "server/state/Player.h"

#include <algorithm>

#include "platform/store/Database.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "server/requests/Refusal.h"

namespace Server {

namespace {

/// Totals travel as 32-bit numbers.
constexpr std::int64_t kHighestTotal = 2'000'000'000;

// Adds in 64 bits, since the sum of two large ints could overflow. A result below zero is refused
// before the caller stores anything; one above the cap is cut: 1,999,999,990 plus 50 gives
// 2,000,000,000.
int Changed(int total, int change, const Text& refusal) {
    const std::int64_t changed = std::int64_t{total} + change;
    if (changed < 0) throw Refusal(refusal);
    return static_cast<int>(std::min(changed, kHighestTotal));
}

}  // namespace

void Player::ChangeCoins(int change) {
    account.coins = Changed(account.coins, change, {"You don't have enough coins.", "金幣不足。"});
}

void Player::ChangeDiamonds(int change) {
    account.diamonds = Changed(account.diamonds, change, {"You don't have enough diamonds.", "鑽石不足。"});
}

void Player::AddExperience(int gained) {
    account.experience = Changed(account.experience, gained, {"Experience is never lost.", "經驗值不會減少。"});
}

int Player::Quantity(int item) const {
    auto row = database.Query("SELECT quantity FROM items WHERE account = ? AND item = ?", account.number, item);
    return row.Next() ? row.Int(0) : 0;
}

// Sorted by item number. ChangeItem leaves a used-up item in the table with a quantity of 0, and
// such rows are listed too.
std::vector<ItemAmount> Player::Items() const {
    std::vector<ItemAmount> items;
    auto rows = database.Query("SELECT item, quantity FROM items WHERE account = ? ORDER BY item", account.number);
    while (rows.Next()) items.push_back({rows.Int(0), rows.Int(1)});
    return items;
}

// Returns the new total. A missing row counts as 0, so the first gain creates it, and taking from
// an item never owned is refused.
int Player::ChangeItem(int item, int change) {
    const int total = Changed(Quantity(item), change, {"You don't have enough of that.", "持有數量不足。"});
    database.Change("INSERT OR REPLACE INTO items (account, item, quantity) VALUES (?, ?, ?)", account.number, item,
                    total);
    return total;
}

// The gains name the full amounts given, even where a total was cut at the cap.
Gains Player::Give(std::span<const ItemAmount> amounts) {
    Gains gains;
    for (const auto& [item, quantity] : amounts) {
        switch (item) {
            case ItemNumbers::kCoins:
                ChangeCoins(quantity);
                gains.coins += quantity;
                break;
            case ItemNumbers::kDiamonds:
                ChangeDiamonds(quantity);
                gains.diamonds += quantity;
                break;
            case ItemNumbers::kLives:
                // Change first brings the timer up to now, so lives that have grown meanwhile
                // aren't lost. Lives given this way don't appear in the gains.
                account.life.Change(quantity, now);
                break;
            default:
                ChangeItem(item, quantity);
                gains.items.push_back({item, quantity});
        }
    }
    return gains;
}

// Expects positive quantities and reports them as positive. Amounts are taken one after another,
// and nothing here puts them back: with 100 of an item, two entries of 60 take the first and are
// refused at the second.
Gains Player::Pay(std::span<const ItemAmount> amounts) {
    Gains paid;
    for (const auto& [item, quantity] : amounts) {
        switch (item) {
            case ItemNumbers::kCoins:
                ChangeCoins(-quantity);
                paid.coins += quantity;
                break;
            case ItemNumbers::kDiamonds:
                ChangeDiamonds(-quantity);
                paid.diamonds += quantity;
                break;
            default:
                ChangeItem(item, -quantity);
                paid.items.push_back({item, quantity});
        }
    }
    return paid;
}

int Player::HeroQuantity(int hero) const {
    auto row = database.Query("SELECT quantity FROM heroes WHERE account = ? AND hero = ?", account.number, hero);
    return row.Next() ? row.Int(0) : 0;
}

int Player::ChangeHero(int hero, int change) {
    const int total =
        Changed(HeroQuantity(hero), change, {"You don't have enough of these heroes.", "持有的勇者不足。"});
    if (change == 0) return total;  // a list of the fallen may name any number
    database.Change("INSERT OR REPLACE INTO heroes (account, hero, quantity) VALUES (?, ?, ?)", account.number, hero,
                    total);
    return total;
}

// -1 keeps a treasure that was never raised apart from one stored at level 0.
int Player::TreasureLevel(int treasure) const {
    constexpr int kNeverRaised = -1;
    auto row =
        database.Query("SELECT level FROM treasures WHERE account = ? AND treasure = ?", account.number, treasure);
    return row.Next() ? row.Int(0) : kNeverRaised;
}

// The account holds a comma-separated list whose positions are the slots. Entries may be plain
// treasure numbers or item numbers above kTreasures; both come out as item numbers. "3,0,5" gives
// kTreasures + 3, an empty slot, and kTreasures + 5. Entries after the sixth are ignored.
std::array<int, 6> Player::PlacedTreasures() const {
    std::array<int, 6> treasures{};
    const auto places = Split(std::string_view(account.equippedTreasures), ",");
    for (std::size_t i = 0; i < std::min(places.size(), treasures.size()); ++i)
        if (const int treasure = Numbers::IntOr(places[i]); treasure > 0)
            treasures[i] = treasure > ItemNumbers::kTreasures ? treasure : ItemNumbers::kTreasures + treasure;
    return treasures;
}

void Player::SetTreasureLevel(int treasure, int level) {
    database.Change("INSERT OR REPLACE INTO treasures (account, treasure, level) VALUES (?, ?, ?)", account.number,
                    treasure, level);
}

// Talents count from 1, slots from 0. One without a row stays at level 0, and a stored number
// outside 1 to 6 makes at() throw.
std::array<int, 6> Player::Talents() const {
    std::array<int, 6> levels{};
    auto rows = database.Query("SELECT talent, level FROM talents WHERE account = ?", account.number);
    while (rows.Next()) levels.at(static_cast<std::size_t>(rows.Int(0) - 1)) = rows.Int(1);
    return levels;
}

void Player::SetTalent(int talent, int level) {
    database.Change("INSERT OR REPLACE INTO talents (account, talent, level) VALUES (?, ?, ?)", account.number, talent,
                    level);
}

// Makes an order count once. True means that it is new and now recorded; false means that the same
// player has sent it again for the same product, so the caller can tell a repeat from a purchase.
// An order known under another account or product is refused.
bool Player::AddOrder(std::string_view order, int product) {
    {
        // The inner block ends the life of the row before the insert into the same table.
        auto row = database.Query("SELECT account, product FROM orders WHERE number = ?", order);
        if (row.Next()) {
            if (row.Number(0) != account.number || row.Int(1) != product) throw Refusal("the order was used already");
            return false;
        }
    }
    database.Change("INSERT INTO orders (number, account, product, day) VALUES (?, ?, ?, ?)", order, account.number,
                    product, GameDay());
    return true;
}

int Player::OrdersSince(int product, int gameDay) const {
    // No pack is sold more often, and whoever invents a million orders would hold up all.
    auto row = database.Query(
        "SELECT count(*) FROM (SELECT 1 FROM orders WHERE account = ? AND product = ? AND day >= ? LIMIT 1000)",
        account.number, product, gameDay);
    return row.Next() ? row.Int(0) : 0;
}

bool Player::HasWon(int stageType, int stage) const {
    auto row = database.Query("SELECT 1 FROM victories WHERE account = ? AND stage_type = ? AND stage = ?",
                              account.number, stageType, stage);
    return row.Next();
}

// max() yields one row even when there are no victories. Its value is then NULL, so the 0 for a
// newcomer rests on how Int reads that, not on the fallback.
int Player::HighestVictory(int stageType) const {
    auto row = database.Query("SELECT max(stage) FROM victories WHERE account = ? AND stage_type = ?", account.number,
                              stageType);
    return row.Next() ? row.Int(0) : 0;
}

void Player::AddVictory(int stageType, int stage) {
    database.Change("INSERT OR IGNORE INTO victories (account, stage_type, stage) VALUES (?, ?, ?)", account.number,
                    stageType, stage);
}

// The day is part of the search, so a new day starts from 0 without any reset.
int Player::CountToday(std::string_view what) const {
    auto row = database.Query("SELECT count FROM daily_counts WHERE account = ? AND what = ? AND day = ?",
                              account.number, what, GameDay());
    return row.Next() ? row.Int(0) : 0;
}

void Player::AddToday(std::string_view what, int count) {
    database.Change("INSERT OR REPLACE INTO daily_counts (account, what, day, count) VALUES (?, ?, ?, ?)",
                    account.number, what, GameDay(), CountToday(what) + count);
}

int Player::CountEver(std::string_view deed) const {
    auto row = database.Query("SELECT count FROM deeds WHERE account = ? AND deed = ?", account.number, deed);
    return row.Next() ? row.Int(0) : 0;
}

// Counts a deed twice, for today and for good, under one name that serves CountToday as well as
// CountEver. The update adds to the stored count: 7 and a new 2 become 9.
void Player::AddDeed(std::string_view deed, int count) {
    AddToday(deed, count);
    database.Change(
        "INSERT INTO deeds (account, deed, count) VALUES (?, ?, ?)"
        " ON CONFLICT (account, deed) DO UPDATE SET count = count + excluded.count",
        account.number, deed, count);
}

bool Player::HasClaimed(std::string_view reward, int period) const {
    auto row = database.Query("SELECT 1 FROM claims WHERE account = ? AND reward = ? AND period = ?", account.number,
                              reward, period);
    return row.Next();
}

// A reward can be claimed once in each period. A second claim is ignored silently, so whoever
// hands out the reward must ask HasClaimed first.
void Player::Claim(std::string_view reward, int period) {
    database.Change("INSERT OR IGNORE INTO claims (account, reward, period) VALUES (?, ?, ?)", account.number, reward,
                    period);
}

std::optional<DateTime> Player::PatrolStart() const {
    auto row = database.Query("SELECT since FROM patrols WHERE account = ?", account.number);
    if (!row.Next()) return std::nullopt;
    // The table holds the bare tick count that StartPatrol wrote. Both sides must use the same
    // DateTime duration; another unit would misread the patrols already stored.
    return DateTime(DateTime::duration(row.Number(0)));
}

void Player::StartPatrol(DateTime since) {
    database.Change("INSERT OR REPLACE INTO patrols (account, since) VALUES (?, ?)", account.number,
                    since.time_since_epoch().count());
}

// The number of the game's day, as stored with orders and daily counts. Differences between two of
// them are days, which lets callers subtract to look back.
int Player::GameDay() const {
    return static_cast<int>(Dates::GameDay(now).time_since_epoch().count());
}

}  // namespace Server
