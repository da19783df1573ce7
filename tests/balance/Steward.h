#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "balance/Account.h"

/// Makes the most of what a player owns: opens gifts, draws, trains, and raises what else can be raised.
class Steward {
public:
    explicit Steward(Account& account) : account(account), data(account.Data()) {}

    void OpenGifts();
    /// Goals that were reached, but those of every day, and letters.
    int Goals() const { return goals; }
    int Letters() const { return letters; }
    void Draw();
    /// Levels for those who are worth them, evenly.
    void TrainMonsters();
    /// Skills, talents and treasures.
    void RaiseTheRest();
    /// Buys what is missing, as long as so many coins are left; tells whether there is enough now.
    bool Stock(int item, int quantity, int coinsToKeep = 0);

    int Floors();
    /// Who fights, the strongest first.
    std::vector<Server::Monster> Team(int count);
    std::vector<Server::Monster> Team() { return Team(Floors() * kFloorSize); }
    /// The same team with kinds of the type that suits a battle worst, about as strong otherwise.
    std::vector<Server::Monster> OfWorstTypes(std::vector<Server::Monster> team,
                                              const std::array<int, 4>& heroes) const;
    /// How strong the team is in all.
    float Power();
    /// His heroes by number, the rarest first.
    std::vector<int> Heroes();
    static constexpr int kFloorSize = 5;

private:
    using Monsters = std::vector<Server::Monster>;

    /// Tells how many there were.
    int Claim(std::string_view missions, int list, std::size_t partsAfterState);
    const Server::Kind& KindOf(const Server::Monster& monster) const { return *data.Monster(monster.kind); }
    float Strength(const Server::Monster& monster, int level) const;
    /// The level up to which it can break through with its shards and copies.
    int HighestLevel(const Server::Player& player, const Server::Monster& monster) const;
    /// Who is worth training: as good as the weakest of the team soon, and a little better.
    Monsters Promising();
    void LetGo(std::span<const Server::Monster> leaving);
    void MakeRoom();
    void LetCopiesGo(const Monsters& team);
    bool Raise(const Server::Monster& monster);
    /// The shards that its next break-through takes.
    int ShardsForNextLimit(const Server::Monster& monster) const;
    void TradeShards();
    void MeltShards();
    void TradeHeroes();
    void RaiseSkills();
    void UseHammers();
    void RaiseTreasures();

    Account& account;
    const Server::GameData& data;
    int goals = 0, letters = 0;
};
