#pragma once

#include <array>
#include <map>
#include <span>
#include <vector>

#include "server/state/Account.h"
#include "server/state/Monster.h"
#include "server/tables/GameData.h"

namespace Server {

/// What a grant really changed, as replies report it beside the new totals.
struct Gains {
    int coins = 0, diamonds = 0, experience = 0;
    std::vector<ItemAmount> items;
};

/// What a player has drawn.
struct DrawRecord {
    int total = 0;
    /// Levels whose reward was fetched; they are fetched in order.
    int claimedLevels = 0;
    /// The free monsters of the beginning, by their places in the bag.
    std::vector<int> firstMonsters;
};

/// One account with all it owns. Every rule changes a player through these calls, which refuse what can't be.
class Player {
public:
    Player(Database& database, const GameData& data, Account account, DateTime now)
        : account(std::move(account)), now(now), database(database), data(data) {}

    Account account;
    const DateTime now;

    /// Adds or takes currencies and experience; refuses to go below nothing.
    void ChangeCoins(int change);
    void ChangeDiamonds(int change);
    void AddExperience(int gained);

    int Quantity(int item) const;
    std::vector<ItemAmount> Items() const;
    /// Adds or takes, and tells the new total.
    int ChangeItem(int item, int change);
    /// Gives everything on the list; life, coins and diamonds go where they belong.
    Gains Give(std::span<const ItemAmount> amounts);
    /// Takes everything on the list and tells what it took.
    Gains Pay(std::span<const ItemAmount> amounts);

    int HeroQuantity(int hero) const;
    int ChangeHero(int hero, int change);

    /// -1 until its pieces were merged.
    int TreasureLevel(int treasure) const;
    /// The item numbers of the treasures on the ruler's six pedestals, or 0.
    std::array<int, 6> PlacedTreasures() const;
    void SetTreasureLevel(int treasure, int level);
    /// Of the ruler, talents 1 to 6.
    std::array<int, 6> Talents() const;
    void SetTalent(int talent, int level);

    /// An order of the store counts once; false when this player has it already.
    bool AddOrder(std::string_view order, int product);
    int OrdersSince(int product, int gameDay) const;

    std::vector<Monster> Monsters() const;
    std::optional<Monster> FindMonster(int bagIndex) const;
    /// Refuses when there is none at this place.
    Monster GetMonster(int bagIndex) const;
    /// The same for requests that also name the kind.
    Monster GetMonster(int bagIndex, int kind) const;
    /// A new one of the first level, whose personality chance decides.
    Monster AddMonster(int kind);
    Monster AddMonster(int kind, int level, int personalitySkill);
    /// How many of each kind the player has ever had.
    std::map<int, int> MetKinds() const;
    void Save(const Monster& monster);
    /// It also leaves every room.
    void Remove(const Monster& monster);
    /// Of all that the player has ever had.
    int HighestMonsterLevel() const;
    /// The share of its health that a monster has got back by now.
    float HealthRate(const Monster& monster) const;
    void SetHealthRate(Monster& monster, float rate) const;
    /// How many monsters the player can own.
    int MonsterRoom() const;

    DrawRecord Draws() const;
    void Save(const DrawRecord& draws);

    bool HasWon(int stageType, int stage) const;
    /// 0 when no stage of the type has been won.
    int HighestVictory(int stageType) const;
    void AddVictory(int stageType, int stage);

    /// How often something has happened today; the day changes at 16:00 UTC.
    int CountToday(std::string_view what) const;
    void AddToday(std::string_view what, int count = 1);
    /// How often something has happened at all, and today.
    int CountEver(std::string_view deed) const;
    void AddDeed(std::string_view deed, int count);
    /// Days of the game's calendar since 1970.
    int GameDay() const;

    /// Rewards that are given once in a period, which the caller numbers.
    bool HasClaimed(std::string_view reward, int period = 0) const;
    void Claim(std::string_view reward, int period = 0);

    /// Since when the monsters have been on patrol; none before the first one.
    std::optional<DateTime> PatrolStart() const;
    void StartPatrol(DateTime since);

private:
    Database& database;
    const GameData& data;
};

}  // namespace Server
