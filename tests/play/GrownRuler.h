/*
 * Lets a test reach a higher level without fighting: a routine on the given component reports
 * stage after stage as won, and the player's frames run until it is finished.
 */
#pragma once

#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "play/Player.h"

/// Victories in the main battle, by requests alone: 22 of them make a ruler of level 11.
inline void WinStages(Player& player, Component& owner, int count) {
    bool isDone = false;
    // The routine goes on after this call has returned, so it captures nothing and gets what it
    // needs as arguments. The flag is a local variable, which is valid because the wait below does
    // not end before it is set.
    const auto fight = [](int last, bool& done) -> Routine {
        for (int stage = 1; stage <= last; ++stage)
            co_await ServerRequest(URLCommon::URL_GetStageResult, {{"stage_type", "0"},
                                                                   {"stage_no", std::to_string(stage)},
                                                                   {"clear_time", "60"},
                                                                   {"hero_list", ""},
                                                                   {"trap_list", ""}})
                .Sent();
        // Asked once after the last victory, so that the level takes all of them into account.
        co_await ServerRequest(URLCommon::URL_GetKingLevelupInfo).Sent();
        done = true;
    };
    owner.Run(fight(count, isDone));
    player.WaitFor([&] { return isDone; }, "the victories");
}
