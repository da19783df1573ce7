/*
 * Plays simulated lives of several kinds of players and gathers what they reach in tables. The
 * first word on the command line picks a function from kSpans, the second the kind of player, the
 * third one luck or a range. A single life runs in this process through Play; several run through
 * PlaySideBySide, which starts this program again for each life with the word "numbers" and reads
 * its lines back. Progress goes to stderr, so that stdout carries nothing but the tables.
 */
#include <fmt/format.h>

#include <array>
#include <cmath>
#include <cstdio>
#include <deque>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "balance/Calendar.h"
#include "balance/Diary.h"
#include "platform/CommandLine.h"
#include "platform/Log.h"
#include "platform/engine/Engine.h"
#include "platform/object/EnumNames.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

using Visit = SimulatedPlayer::Visit;

/// The kinds of players that the numbers are made for.
struct Kind {
    std::string_view name;
    Habits habits;
};
// The names serve as words of the command line and as labels in the tables. "all" is no kind of
// its own; main treats it apart.
constexpr std::array kPlayers = {Kind{"once", {}}, Kind{"twice", {.sessionsADay = 2}}, Kind{"lazy", {.isLazy = true}},
                                 Kind{"plain", {.isPlain = true}}};

// The widths match the headings that PlayHour and PlayDays print, so a change here needs one
// there.
std::string PossessionsText(SimulatedPlayer& player) {
    const Server::Player now = player.account.Now();
    return fmt::format("{:7} {:6} {:8}  {}", now.account.coins, now.Quantity(13), now.account.diamonds,
                       player.TeamText());
}

void PlayHour(SimulatedPlayer& player, const Kind& kind, Tables& tables) {
    fmt::print(stderr, "minute mode        stage           survivors lives   coins stones diamonds  strongest\n");
    Calendar(player, kind.habits, [&](const Visit& visit) {
        const auto now = player.account.Time() + std::chrono::seconds(static_cast<int>(visit.seconds));
        // Minutes are cut, not rounded: 119 seconds show as 1.
        fmt::print(stderr, "{:6} {:11} {:10} {:4} {:9} {:5} {}\n",
                   std::chrono::duration_cast<std::chrono::minutes>(now).count(),
                   EnumNames<SimulatedPlayer::Mode>::Of(visit.mode), visit.stage, visit.isWon ? "won" : "LOST",
                   visit.survivors, player.account.Lives(), PossessionsText(player));
    }).PlayFirstHour();
    tables.Add("Main battle reached", kind.name, "hour 1", static_cast<float>(player.Stage()));
}

// The length is a template argument so that PlayDays<30> and PlayDays<70> are plain functions that
// fit Span.
template <int kDays>
void PlayDays(SimulatedPlayer& player, const Kind& kind, Tables& tables) {
    fmt::print(stderr, "day stage defeats days-without-victory rank   coins stones diamonds  strongest\n");
    Diary diary(player, kind.name, tables);
    // The callback holds the diary by reference, so the diary is declared first and outlives the
    // calendar.
    Calendar calendar(player, kind.habits, [&diary](const Visit& visit) { diary.Note(visit); });
    for (int day = 1; day <= kDays; ++day) {
        calendar.PlayDay(day);
        // EndDay comes after the day's visits have been noted and gives the totals for the line
        // below; End follows once, after the last day.
        const Diary::Day today = diary.EndDay(day);
        fmt::print(stderr, "{:3} {:5} {:7} {:20} {:4} {}\n", day, player.Stage(), today.defeats, today.without,
                   today.rank, PossessionsText(player));
    }
    diary.End();
}

void PlayWithout(SimulatedPlayer& player, const Kind& kind, Tables& tables) {
    using Help = SimulatedPlayer::Help;
    // The visits themselves are of no interest here, so the callback is empty.
    Calendar calendar(player, kind.habits, [](const Visit&) {});
    for (int day = 1; day <= 28; ++day) {
        calendar.PlayDay(day);
        // Measures on days 7, 14, 21 and 28; the other days are just played.
        if (day % 7 != 0) continue;
        // The loop casts numbers to Help, so its values must run from 0 without gaps and end with
        // Traps. A value added after Traps would be left out.
        for (int help = 0; help <= static_cast<int>(Help::Traps); ++help)
            tables.Add(fmt::format("{}: victories of 30 without", kind.name),
                       EnumNames<Help>::Of(static_cast<Help>(help)), fmt::format("day {}", day),
                       static_cast<float>(player.VictoriesWithout(static_cast<Help>(help))));
        // Here no help is taken away; the second argument sets the level of the skills instead.
        for (const int level : {1, 3, 5})
            tables.Add(fmt::format("{}: victories of 30 with all skills at", kind.name), fmt::format("level {}", level),
                       fmt::format("day {}", day), static_cast<float>(player.VictoriesWithout(Help::Nothing, level)));
    }
}

/// A wall or a hole is what a player feels against the stages around it.
void MeasureStages(SimulatedPlayer& player, const Kind&, Tables& tables) {
    constexpr int kFirst = 21, kLast = 140, kAround = 4;
    constexpr float kFelt = 8;
    std::map<int, float> levels;
    // A first pass fills the whole map, because the comparison below also needs the stages that
    // come later.
    for (int stage = kFirst; stage <= kLast; ++stage) {
        levels[stage] = player.LevelFor(stage);
        tables.AddStage("Levels that win the main battle", stage, levels[stage]);
    }
    for (const auto& [stage, level] : levels) {
        float sum = 0;
        int count = 0;
        // Up to eight neighbours count. Stage 21 has just 22 to 25, so count is at least 4 and the
        // division below is defined. Asking contains first keeps levels[other] from adding stages
        // to the map.
        for (int other = stage - kAround; other <= stage + kAround; ++other)
            if (other != stage && levels.contains(other)) {
                sum += levels[other];
                ++count;
            }
        const float difference = level - sum / static_cast<float>(count);
        // A stage at level 60 whose neighbours average 50 is listed with 10; one at 57 is not.
        // Holes come out negative.
        if (std::abs(difference) > kFelt)
            tables.Add("Off the curve", fmt::format("stage {}", stage), "levels above its neighbours", difference);
    }
}

using Span = void (*)(SimulatedPlayer&, const Kind&, Tables&);
// The word is also what PlaySideBySide hands to the programs it starts.
constexpr std::pair<std::string_view, Span> kSpans[] = {{"hour", PlayHour},
                                                        {"month", PlayDays<30>},
                                                        {"season", PlayDays<70>},
                                                        {"helps", PlayWithout},
                                                        {"stages", MeasureStages}};

Tables Play(Span span, const Kind& kind, unsigned luck) {
    Tables tables;
    Log::SetLevel(Log::Level::Error);
    Engine::Start({.window = false});
    {
        // The inner block ends the player's life before the engine stops.
        SimulatedPlayer player(luck);
        span(player, kind, tables);
    }
    Engine::Stop();
    return tables;
}

/// Lives of the same length, three at a time, each in a program of its own.
Tables PlaySideBySide(std::string_view program, std::string_view span, const std::vector<Kind>& kinds, int first,
                      int last) {
    constexpr std::size_t kSideBySide = 3;
    // pclose waits until the program has ended, so dropping an entry from the queue also waits for
    // it.
    const auto close = [](std::FILE* output) { pclose(output); };
    std::deque<std::unique_ptr<std::FILE, decltype(close)>> running;
    Tables tables;
    // Reads the oldest programs to their end until no more than the given number are left. Going
    // by the order of the start, not of the finish, keeps the order of the tables the same from
    // run to run.
    const auto finish = [&](std::size_t left) {
        for (; running.size() > left; running.pop_front()) tables.Read(running.front().get());
    };
    for (const Kind& kind : kinds)
        for (int luck = first; luck <= last; ++luck) {
            // Leaves two running, so that the next one makes three.
            finish(kSideBySide - 1);
            // One kind and one luck make the new program play by itself instead of starting more,
            // and "numbers" makes it answer in the form that Tables::Read takes. Its progress
            // lines are dropped.
            const std::string command =
                fmt::format("'{}' {} {} {} numbers 2>/dev/null", program, span, kind.name, luck);
            running.emplace_back(popen(command.c_str(), "r"), close);
        }
    finish(0);
    return tables;
}

}  // namespace

// The try around the whole function turns an exception, such as one for a number that can't be
// read, into a message and exit code 1.
int main(int count, char** words) try {
    constexpr std::string_view kUsage =
        "balance hour|month|season|helps|stages [once|twice|lazy|plain|all] [luck, or 1-4]; see "
        "tests/balance/README.md\n";
    CommandLine::AnswerHelp(count, words, kUsage);
    const auto word = [&](int place, std::string_view otherwise) {
        return count > place ? std::string_view(words[place]) : otherwise;
    };
    const auto span = std::ranges::find(kSpans, word(1, ""), &std::pair<std::string_view, Span>::first);
    std::vector<Kind> kinds(kPlayers.begin(), kPlayers.end());
    // An unknown name empties the list, which leads to the usage text below.
    if (word(2, "once") != "all") std::erase_if(kinds, [&](const Kind& kind) { return kind.name != word(2, "once"); });
    if (span == std::end(kSpans) || kinds.empty()) {
        fmt::print(stderr, "{}", kUsage);
        return 1;
    }
    // "1-4" gives 1 and 4. A single "3" has one part, which is front and back at once, so first
    // equals last.
    const auto lucks = Split(word(3, "1"), "-");
    const int first = Numbers::Int(lucks.front()), last = Numbers::Int(lucks.back());
    const Tables tables = kinds.size() > 1 || last > first
                              ? PlaySideBySide(words[0], span->first, kinds, first, last)
                              : Play(span->second, kinds.front(), static_cast<unsigned>(first));
    word(4, "") == "numbers" ? tables.Write() : tables.Print();
} catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
