#pragma once

#include <map>
#include <string>

#include "server/state/Player.h"

/// What a player earns in the game, and so how much play he buys with diamonds.
class Earnings {
public:
    explicit Earnings(const Server::GameData& data) : data(data) {}

    using Holdings = std::map<std::string, int>;
    /// The shards of all kinds with as many stars count as one thing, and so do the pieces of all treasures.
    Holdings Of(const Server::Player& player) const;
    /// What has come since then. Spending isn't counted.
    void Add(const Holdings& before, const Holdings& now);

    /// How many minutes of such play bring what 100 diamonds buy, for each thing that they buy.
    std::map<std::string, float> MinutesFor100Diamonds(float minutesPlayed) const;

    void Clear() { earned.clear(); }

private:
    std::string Name(int item) const;

    const Server::GameData& data;
    Holdings earned;
};
