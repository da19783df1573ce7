#pragma once

#include <map>
#include <string>

#include "balance/SimulatedPlayer.h"
#include "balance/Tables.h"

/// What the weeks of a player were like: how far he came, what each mode paid, what he couldn't use, and what was new.
class Diary {
public:
    /// The tables name him so.
    Diary(SimulatedPlayer& player, std::string_view who, Tables& tables)
        : player(player), who(who), tables(tables), before(player.Milestones()) {}

    void Note(const SimulatedPlayer::Visit& visit);

    struct Day {
        int victories = 0, defeats = 0;  ///< in the main battle
        int without = 0;                 ///< days since its last victory
        int rank = 0;                    ///< in the trial; 0 for none
    };
    Day EndDay(int day);
    /// Which stages held him up.
    void End();

private:
    /// What the visits to a mode were worth.
    struct Pay {
        float minutes = 0, worth = 0;
    };

    void EndWeek(int week);

    SimulatedPlayer& player;
    const std::string who;
    Tables& tables;
    std::map<SimulatedPlayer::Mode, Pay> pay;
    SimulatedPlayer::Counts before;
    Day today;
    std::map<int, int> defeatsAt;  ///< by the stage of the main battle
    int longestWithout = 0, firstRanks = 0, defeats = 0;
};
