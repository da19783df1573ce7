/*
 * Works out the state of a player's missions, writes them as the lists that the game reads, and
 * marks them as claimed. Nothing is stored but the claims, each under the mission's name and a
 * period; progress, stars and states are derived from them and from the player's deeds whenever
 * they are asked for. The week of login gifts is the exception: it is kept in a member, set by the
 * constructor and again after each claim, and the period and progress of login missions depend on
 * it. Claim hands back the mission and leaves it to the caller to give the reward.
 */
#include "server/missions/MissionBooks.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/text/Split.h"
#include "protocol/RewardCode.h"
#include "server/missions/Deeds.h"
#include "server/requests/Refusal.h"
#include "server/state/PremiumPass.h"

namespace Server {

namespace {

constexpr int kDaysOfWeek = 7;
// Beginner records carry their day on top of this: day 1 is sent as 11.
constexpr int kFirstDayCode = 10;

// Missions of these books are claimed per game day, and so come back on the next.
bool IsDaily(MissionBook book) {
    return book == MissionBook::Daily || book == MissionBook::Star || book == MissionBook::PremiumStar;
}

bool IsLogin(MissionBook book) {
    return book == MissionBook::FirstLogin || book == MissionBook::Login;
}

// Every book without a kind of its own falls under 1, login gifts and star rewards included.
int KindOf(MissionBook book) {
    return book == MissionBook::Achievement ? 2 : book == MissionBook::Main ? 3 : 1;
}

// Week 0 has a book of its own. The later weeks share one, whose missions return each week and are
// told apart by the period of the claim.
MissionBook LoginBook(int week) {
    return week == 0 ? MissionBook::FirstLogin : MissionBook::Login;
}

// The key under which claims are stored. With another wording, rewards that were claimed before
// would be open again.
std::string ClaimName(const Mission& mission) {
    return fmt::format("mission {}", mission.number);
}

std::string ItemReward(const Mission& mission) {
    // Names the three crystals as alternatives; which one it becomes is decided when the present
    // is given.
    if (mission.item == Mission::kAnyCrystal) return fmt::format("{},14-15-16,{}", RewardCode::kItem, mission.quantity);
    return fmt::format("{},{},{}", RewardCode::kItem, mission.item, mission.quantity);
}

// Daily missions give stars and no item, beginner missions both, the other books just the item.
std::string Reward(const Mission& mission) {
    switch (mission.book) {
        case MissionBook::Daily:
            return fmt::format("{},{},{}", RewardCode::kStar, RewardCode::kDailyStar, mission.stars);
        case MissionBook::Beginner:
            return fmt::format("{},{},{},{}", RewardCode::kStar, RewardCode::kBeginnerStar, mission.stars,
                               ItemReward(mission));
        default:
            return ItemReward(mission);
    }
}

}  // namespace

// Starts from the week that the login days have reached and steps back while the week before still
// has gifts. With 9 login days that is (9 - 1) / 7 = 1, but 0 as long as a gift of the first week
// is unclaimed. It stops at the first week that is used up, without looking at those before it.
int MissionBooks::WeekOfGifts() const {
    const auto hasGifts = [this](int past) {
        return std::ranges::any_of(data.missions, [&](const auto& entry) {
            return entry.second.book == LoginBook(past) && !player.HasClaimed(ClaimName(entry.second), past);
        });
    };
    int open = std::max(player.account.loginDays - 1, 0) / kDaysOfWeek;
    while (open > 0 && hasGifts(open - 1)) --open;
    return open;
}

// A mission can be claimed once in each period: a game day, a week of login days, or 0 for once
// and for all.
int MissionBooks::PeriodOf(const Mission& mission) const {
    return IsDaily(mission.book) ? player.GameDay() : IsLogin(mission.book) ? week : 0;
}

bool MissionBooks::HasClaimed(const Mission& mission) const {
    return player.HasClaimed(ClaimName(mission), PeriodOf(mission));
}

// Stars come from claimed missions, not from those merely reached. Daily ones start from 0 each
// day, as the period of their claims changes.
int MissionBooks::StarsOf(MissionBook book) const {
    int stars = 0;
    for (const auto& [number, mission] : data.missions)
        if (mission.book == book && HasClaimed(mission)) stars += mission.stars;
    return stars;
}

int MissionBooks::DailyStars() const {
    return StarsOf(MissionBook::Daily);
}

int MissionBooks::BeginnerStars() const {
    return StarsOf(MissionBook::Beginner);
}

int MissionBooks::Progress(const Mission& mission) const {
    // The star rewards tell all stars that were collected, other missions end at their goal.
    if (mission.goal == Goal::DailyStars) return DailyStars();
    if (mission.goal == Goal::BeginnerStars) return BeginnerStars();
    // Login days count from the start of the open week: on day 9 week 1 has come to 2. If week 0
    // is still open it has come to 9, which is cut to the mission's count below.
    const int reached = IsLogin(mission.book)                ? player.account.loginDays - week * kDaysOfWeek
                        : mission.book == MissionBook::Daily ? Deeds::ProgressToday(player, mission.goal)
                                                             : Deeds::Progress(player, mission.goal);
    return std::min(reached, mission.count);
}

MissionBooks::State MissionBooks::StateOf(const Mission& mission) const {
    if (HasClaimed(mission)) return State::Claimed;
    // Beginner days open one by one with the login days: a mission whose goal is reached too early
    // stays unachieved until its day.
    const bool isOpen = mission.day <= player.account.loginDays;
    return isOpen && Progress(mission) >= mission.count ? State::Claimable : State::Unachieved;
}

/// Achievements show one step of each goal: the next one, or the last when all are done. The main chain shows the next.
std::vector<const Mission*> MissionBooks::Listed(MissionBook book) const {
    // Open steps come before claimed ones, the nearest first.
    const auto order = [this](const Mission* step) {
        const bool isClaimed = HasClaimed(*step);
        // The minus puts the highest of the claimed steps first. Of the steps 10, 50 and 100, with
        // 10 claimed, 50 is shown; once all are claimed, 100 is.
        return std::pair(isClaimed, isClaimed ? -step->count : step->count);
    };
    std::vector<const Mission*> listed;
    for (const auto& [number, mission] : data.missions) {
        if (mission.book != book) continue;
        // The main chain takes the first unclaimed mission and passes over the rest, so its list
        // is empty when the chain is done.
        if (book == MissionBook::Main && (!listed.empty() || HasClaimed(mission))) continue;
        const auto other = std::ranges::find(listed, mission.goal, &Mission::goal);
        if (book == MissionBook::Achievement && other != listed.end())
            *other = std::ranges::min(*other, &mission, {}, order);
        else
            listed.push_back(&mission);
    }
    return listed;
}

/// Who has won all main battles fights elsewhere.
int MissionBooks::PlaceOf(const Mission& mission) const {
    constexpr int kMainBattle = 11, kBattleField = 40;
    // The main battle is over when the tables know no stage after the highest one won.
    const bool isOver = !data.FindStage(Stage::kMainBattle, player.HighestVictory(Stage::kMainBattle) + 1);
    return isOver && mission.place == kMainBattle ? kBattleField : mission.place;
}

// Text, number, day code for beginners, goal, progress, reward, state, place, and a last 0 for the
// main chain. The reward brings commas of its own, and the state travels as its enum value, so the
// order of State is part of the format.
std::string MissionBooks::Record(const Mission& mission) const {
    const bool isBeginner = mission.book == MissionBook::Beginner || mission.book == MissionBook::BeginnerStar;
    return fmt::format("{},{},{}{},{},{},{},{}{}", mission.text.In(language), mission.number,
                       isBeginner ? fmt::format("{},", kFirstDayCode + mission.day) : "", mission.count,
                       Progress(mission), Reward(mission), static_cast<int>(StateOf(mission)), PlaceOf(mission),
                       mission.book == MissionBook::Main ? ",0" : "");
}

std::string MissionBooks::Text(MissionBook book) const {
    return Join(Listed(book), ";", [this](const Mission* mission) { return Record(*mission); });
}

std::string MissionBooks::LoginBonus() const {
    return Text(LoginBook(week));
}

const Mission& MissionBooks::Claim(int number, int kind) {
    const auto found = data.missions.find(number);
    if (found == data.missions.end() || KindOf(found->second.book) != kind) throw Refusal("no such mission");
    const Mission& mission = found->second;
    // The period of a login claim is the open week, whichever book the mission is from. Without
    // this check a gift of the first week could be claimed again under week 1.
    const bool isOtherWeek = IsLogin(mission.book) && mission.book != LoginBook(week);
    if (isOtherWeek || StateOf(mission) != State::Claimable) throw Refusal("the reward can't be claimed");
    if (mission.book == MissionBook::PremiumStar && !PremiumPass::IsValid(player))
        throw Refusal("only with the premium pass");
    player.Claim(ClaimName(mission), PeriodOf(mission));
    // Has to follow the claim: if that was the last gift of an earlier week, the next week opens.
    week = WeekOfGifts();
    return mission;
}

}  // namespace Server
