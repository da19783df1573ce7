/*
 * Turns habits into a timed run of visits. A day sets the account's clock, a session prepares,
 * collects, does its chores and fights, and each visit that takes place is handed to the callback
 * by Play. The visits themselves move the clock on, so a session ends when their seconds have used
 * up its length or when nothing more can be played.
 */
#include "balance/Calendar.h"

namespace {

using namespace std::chrono_literals;
using enum SimulatedPlayer::Mode;

constexpr int kPatience = 3;     // defeats in a row that end a session
constexpr auto kOpening = 3min;  // story, first team, first summoning
constexpr auto kBetweenSessions = 13h;

}  // namespace

std::optional<SimulatedPlayer::Visit> Calendar::Play(SimulatedPlayer::Mode mode) {
    const auto visit = player.Play(mode);
    if (visit) seen(*visit);
    return visit;
}

void Calendar::PlayFirstHour() {
    player.account.SetTime(kOpening);
    PlaySession(60min - kOpening);
}

void Calendar::PlayDay(int day) {
    if (day == 1) {
        PlayFirstHour();
    } else {
        player.account.SetTime(24h * (day - 1));
        PlaySession(30min);
    }
    for (int session = 1; session < habits.sessionsADay; ++session) {
        player.account.SetTime(24h * (day - 1) + kBetweenSessions * session);
        PlaySession(30min);
    }
}

void Calendar::PlaySession(std::chrono::minutes length) {
    const auto end = player.account.Time() + length;
    player.Prepare(!habits.isLazy);
    Play(Patrol);
    Play(Home);
    habits.isPlain ? static_cast<void>(Play(Coins)) : DoDailyThings();
    FightMainBattles(end);
    while (player.account.Time() < end && Play(Home)) player.Prepare(!habits.isLazy);
}

void Calendar::DoDailyThings() {
    constexpr SimulatedPlayer::Mode kRobberies[] = {Coins, Treasures, Materials};
    while (Play(Hunt)) {
    }
    while (Play(Raid)) {
    }
    while (Play(Trial)) {
    }
    // The counter outlives the session: the fourth one robs coins again.
    Play(kRobberies[robberies++ % 3]);
    Play(Challenge);
    player.Prepare(!habits.isLazy);
}

void Calendar::FightMainBattles(std::chrono::seconds end) {
    for (int inARow = 0; inARow < kPatience && player.account.Time() < end;) {
        const auto battle = Play(MainBattle);
        // No stage is left or the lives are gone; waiting within the session wouldn't help.
        if (!battle) break;
        inARow = battle->isWon ? 0 : inARow + 1;
        // A lazy player trains at the defeat that also ends this loop, so it helps him from the
        // next battles on.
        player.Prepare(!habits.isLazy || inARow == kPatience);
    }
}
