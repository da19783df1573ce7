#pragma once

#include <string>
#include <vector>

#include "server/state/Player.h"
#include "server/tables/Missions.h"

namespace Server {

/// A player's missions: how far each has come, and what may be claimed.
class MissionBooks {
public:
    enum class State { Unachieved, Claimable, Claimed };

    MissionBooks(Player& player, const GameData& data, Language language)
        : player(player), data(data), language(language), week(WeekOfGifts()) {}

    /// The lists as the game reads them.
    std::string LoginBonus() const;
    std::string Text(MissionBook book) const;

    /// Marks it as claimed. Refuses what isn't reached, was claimed before, or belongs to no book of this kind:
    /// 1 for the days' missions, 2 for achievements, 3 for the main chain.
    const Mission& Claim(int number, int kind);

    int DailyStars() const;
    int BeginnerStars() const;

private:
    std::vector<const Mission*> Listed(MissionBook book) const;
    int PlaceOf(const Mission& mission) const;
    std::string Record(const Mission& mission) const;
    State StateOf(const Mission& mission) const;
    int Progress(const Mission& mission) const;
    int PeriodOf(const Mission& mission) const;
    bool HasClaimed(const Mission& mission) const;
    int StarsOf(MissionBook book) const;
    /// The week of login days whose gifts can be taken, counted from 0. It goes on until all of them are, though a game
    /// that is left open begins the next ones.
    int WeekOfGifts() const;

    Player& player;
    const GameData& data;
    const Language language;
    int week;
};

}  // namespace Server
