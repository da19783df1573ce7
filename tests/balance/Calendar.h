#pragma once

#include <functional>

#include "balance/SimulatedPlayer.h"

/// How somebody plays.
struct Habits {
    int sessionsADay = 1;
    /// Trains his monsters only after three defeats in a row, and then stops for the day.
    bool isLazy = false;
    /// Leaves out everything but the main battle, the home dungeon and the robbery of coins.
    bool isPlain = false;
};

/// Lets a player live by his habits.
class Calendar {
public:
    using Seen = std::function<void(const SimulatedPlayer::Visit&)>;

    Calendar(SimulatedPlayer& player, const Habits& habits, Seen seen)
        : player(player), habits(habits), seen(std::move(seen)) {}

    /// An hour on the first day, half an hour later on. Ends earlier when the lives are gone or patience is.
    void PlayDay(int day);
    /// The first hour of all.
    void PlayFirstHour();

private:
    void PlaySession(std::chrono::minutes length);
    void DoDailyThings();
    void FightMainBattles(std::chrono::seconds end);
    std::optional<SimulatedPlayer::Visit> Play(SimulatedPlayer::Mode mode);

    SimulatedPlayer& player;
    const Habits habits;
    const Seen seen;
    int robberies = 0;
};
