#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <map>
#include <string_view>

#include "balance/Calendar.h"
#include "platform/Log.h"
#include "platform/engine/Engine.h"
#include "platform/object/EnumNames.h"
#include "platform/text/Numbers.h"

namespace {

using Visit = SimulatedPlayer::Visit;
using Mode = SimulatedPlayer::Mode;

/// The kinds of players that the numbers are made for.
const std::map<std::string_view, Habits> kPlayers = {
    {"once", {}}, {"twice", {.sessionsADay = 2}}, {"lazy", {.isLazy = true}}, {"plain", {.isPlain = true}}};

std::string PossessionsText(SimulatedPlayer& player) {
    const Server::Player now = player.account.Now();
    return fmt::format("{:7} {:6} {:8}  {}", now.account.coins, now.Quantity(13), now.account.diamonds,
                       player.TeamText());
}

void ShowFirstHour(SimulatedPlayer& player, const Habits& habits) {
    fmt::print("minute mode        stage           survivors lives   coins stones diamonds  strongest\n");
    Calendar(player, habits, [&](const Visit& visit) {
        const auto now = player.account.Time() + std::chrono::seconds(static_cast<int>(visit.seconds));
        fmt::print("{:6} {:11} {:10} {:4} {:9} {:5} {}\n",
                   std::chrono::duration_cast<std::chrono::minutes>(now).count(), EnumNames<Mode>::Of(visit.mode),
                   visit.stage, visit.isWon ? "won" : "LOST", visit.survivors, player.account.Lives(),
                   PossessionsText(player));
    }).PlayFirstHour();
}

/// What the visits to a mode were worth in a week.
struct Pay {
    int visits = 0, victories = 0;
    float minutes = 0, worth = 0;
    int lives = 0;
};

void ShowPay(const std::map<std::pair<int, Mode>, Pay>& pay) {
    fmt::print("\nweek mode        visits won minutes lives  worth-a-visit worth-a-minute\n");
    for (const auto& [key, sum] : pay)
        fmt::print("{:4} {:11} {:6} {:3} {:7.0f} {:5} {:14.0f} {:14.0f}\n", key.first, EnumNames<Mode>::Of(key.second),
                   sum.visits, sum.victories, sum.minutes, sum.lives, sum.worth / static_cast<float>(sum.visits),
                   sum.worth / sum.minutes);
}

void ShowMonth(SimulatedPlayer& player, const Habits& habits) {
    fmt::print("day stage defeats days-without-victory rank   coins stones diamonds  strongest\n");
    std::map<std::pair<int, Mode>, Pay> pay;
    int day = 1, victories = 0, defeats = 0, without = 0, rank = 0;
    Calendar calendar(player, habits, [&](const Visit& visit) {
        if (visit.mode == Mode::MainBattle) ++(visit.isWon ? victories : defeats);
        if (visit.rank > 0) rank = visit.rank;
        Pay& sum = pay[{(day + 6) / 7, visit.mode}];
        ++sum.visits;
        sum.victories += int{visit.isWon};
        sum.minutes += visit.seconds / 60;
        sum.worth += visit.worth;
        sum.lives += visit.lives;
    });
    for (; day <= 30; ++day) {
        victories = defeats = rank = 0;
        calendar.PlayDay(day);
        without = victories > 0 ? 0 : without + 1;
        fmt::print("{:3} {:5} {:7} {:20} {:4} {}\n", day, player.Stage(), defeats, without, rank,
                   PossessionsText(player));
        std::fflush(stdout);
    }
    ShowPay(pay);
}

void ShowHelps(SimulatedPlayer& player, const Habits& habits) {
    using enum SimulatedPlayer::Help;
    constexpr std::array kHelps = {Training, Types, Skills, Talents, Treasures, Traps};
    Calendar calendar(player, habits, [](const Visit&) {});
    fmt::print("day stage  victories with everything");
    for (const auto help : kHelps) fmt::print(", without {}", EnumNames<SimulatedPlayer::Help>::Of(help));
    for (int day = 1; day <= 28; ++day) {
        calendar.PlayDay(day);
        if (day % 7 != 0) continue;
        fmt::print("\n{:3} {:5} {:26}", day, player.Stage(), player.VictoriesWithout(Nothing));
        for (const auto help : kHelps)
            fmt::print("{:{}}", player.VictoriesWithout(help), 10 + EnumNames<SimulatedPlayer::Help>::Of(help).size());
        std::fflush(stdout);
    }
    fmt::print("\n");
}

}  // namespace

/// See README.md.
int main(int count, char** words) try {
    const std::string_view span = count > 1 ? words[1] : "", who = count > 2 ? words[2] : "once";
    const auto habits = kPlayers.find(who);
    if ((span != "hour" && span != "month" && span != "helps") || habits == kPlayers.end()) {
        fmt::print(stderr, "balance hour|month|helps [once|twice|lazy|plain] [luck]\n");
        return 1;
    }
    Log::SetLevel(Log::Level::Error);
    Engine::Start({.window = false});
    {
        SimulatedPlayer player(count > 3 ? static_cast<unsigned>(Numbers::Int(words[3])) : 1);
        (span == "hour" ? ShowFirstHour : span == "helps" ? ShowHelps : ShowMonth)(player, habits->second);
    }
    Engine::Stop();
} catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
