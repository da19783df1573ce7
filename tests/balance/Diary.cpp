/*
 * Gathers visits into sums for the day and the week and writes them to the tables. Note feeds the
 * sums, EndDay folds the day into the week and hands it back, and on each seventh day EndWeek
 * writes a column and starts the sums anew. End belongs after the last day, as defeats by stage
 * run through all weeks.
 */
#include "balance/Diary.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <limits>
#include <utility>

#include "platform/object/EnumNames.h"
#include "platform/text/Numbers.h"

using Mode = SimulatedPlayer::Mode;

void Diary::Note(const SimulatedPlayer::Visit& visit) {
    if (visit.mode == Mode::MainBattle) {
        ++(visit.isWon ? today.victories : today.defeats);
        // A victory adds 0, so a stage won at the first try still gets its entry.
        defeatsAt[Numbers::Int(visit.stage)] += int{!visit.isWon};
    }
    if (visit.rank > 0) today.rank = visit.rank;
    pay[visit.mode].minutes += visit.seconds / 60;
    pay[visit.mode].worth += visit.worth;
}

Diary::Day Diary::EndDay(int day) {
    constexpr std::array kLookedAt = {1, 3, 7, 14, 21, 30, 45, 60, 70};
    constexpr int kWeek = 7;
    if (std::ranges::find(kLookedAt, day) != kLookedAt.end())
        tables.Add("Main battle reached", who, fmt::format("day {}", day), static_cast<float>(player.Stage()));
    // With no stage left to win, a day without a victory doesn't count as standing still.
    const bool hasWonAll = !player.account.Data().FindStage(0, player.Stage() + 1);
    today.without = today.victories > 0 || hasWonAll ? 0 : today.without + 1;
    longestWithout = std::max(longestWithout, today.without);
    firstRanks += int{today.rank == 1};
    defeats += today.defeats;
    if (day % kWeek == 0) EndWeek(day / kWeek);
    // The new day starts from zero but carries on the row of days without a victory.
    return std::exchange(today, {.without = today.without});
}

void Diary::End() {
    for (const auto& [stage, count] : defeatsAt)
        tables.AddStage(fmt::format("{}: defeats at", who), stage, static_cast<float>(count));
}

void Diary::EndWeek(int week) {
    const std::string column = fmt::format("week {}", week);
    const auto add = [&](std::string_view table, std::string_view row, auto value) {
        tables.Add(fmt::format("{}: {}", who, table), row, column, static_cast<float>(value));
    };
    float minutes = 0, best = 0, worst = std::numeric_limits<float>::max();
    for (const auto& [mode, sum] : pay) {
        add("worth a minute", EnumNames<Mode>::Of(mode), sum.worth / sum.minutes);
        add("worth of the week, in thousands", EnumNames<Mode>::Of(mode), sum.worth / 1000);
        minutes += sum.minutes;
        if (mode == Mode::Patrol) continue;  // it pays for the time away
        best = std::max(best, sum.worth / sum.minutes);
        worst = std::min(worst, sum.worth / sum.minutes);
    }
    for (const auto& [thing, saved] : player.earnings.MinutesFor100Diamonds(minutes))
        add("minutes of play for 100 diamonds", thing, saved);
    for (const auto& [item, quantity] : player.Unspent()) add("not spent", item, quantity);
    const auto now = player.Milestones();
    // Milestones are totals, so the week's share is the difference from the last snapshot; at()
    // needs the same names in both.
    for (const auto& [what, count] : now) add("new", what, count - before.at(what));
    // A best mode of 300 a minute and a worst of 120 give 2.5.
    add("luck", "best pay over worst", best / worst);
    add("luck", "defeats", defeats);
    add("luck", "days without a victory", longestWithout);
    add("luck", "first in the trial", firstRanks);
    before = now;
    pay.clear();
    player.earnings.Clear();
    longestWithout = firstRanks = defeats = 0;
}
