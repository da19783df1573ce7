/*
 * Works out what a ruler's patrol brings home and hands it over, at the hourly rates of the
 * highest main battle stage the player has won. An ordinary patrol is measured from a stored start
 * and capped at a day, while a quick patrol is always worth two hours and is paid for with lives
 * or a video. The list operations show a spoil and the item operations give it; both go through
 * YieldOf and SpoilOf, so they reckon alike. An item operation settles the start or the payment
 * first and then calls BringHome, which changes the player and builds the reply from the new
 * totals.
 */
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "platform/text/Split.h"
#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"
#include "protocol/Lives.h"
#include "protocol/QuickPatrols.h"
#include "protocol/Unlocks.h"
#include "protocol/replies/Missions.h"
#include "server/World.h"
#include "server/missions/Presents.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Dice.h"

namespace Server {

namespace {

// A longer absence still counts, but only its last 24 hours pay.
constexpr std::chrono::hours kLongestPatrol{24};
// With kGrace taken off, a patrol can be collected from 9 minutes and 59 seconds on.
constexpr std::chrono::minutes kShortestPatrol{10};
/// The game counts from times in whole seconds, so its countdown may end a little early.
constexpr std::chrono::seconds kGrace{1};
/// The first patrol has already been out for a while when the player hears of it.
constexpr std::chrono::minutes kHeadStart{20};
constexpr double kQuickHours = 2;
// The value of the form's "mode" that pays with lives; the other one allowed, 2, stands for a
// video.
constexpr int kPaidByLife = 1;
// Names of two separate counters for the day, so patrols for lives don't use up those for videos.
constexpr std::string_view kByLife = "patrol for life", kByVideo = "patrol for a video";

// SpoilOf fills the fields by position, so their order must match its list.
struct Spoil {
    int coins = 0, diamonds = 0, experience = 0, stones = 0, crystals = 0, heroes = 0;
};

// Takes the last entry whose stage is no higher than the highest victory, so the table must be
// sorted by stage and must not be empty. With entries for stages 1, 5 and 10, a victory at 7 gives
// the one for 5. Who is below every entry gets the first.
PatrolYield YieldOf(const Call& call) {
    const int stage = call.player.HighestVictory(Stage::kMainBattle);
    PatrolYield best = call.world.data.patrolYields.front();
    for (const PatrolYield& yield : call.world.data.patrolYields)
        if (yield.stage <= stage) best = yield;
    return best;
}

/// What is found between two hours of the clock: it comes to the same, however often it is collected meanwhile.
Spoil SpoilOf(const PatrolYield& yield, double from, double to) {
    // Rounding the two ends, not the difference, keeps fractions from getting lost. At 2.5 per
    // hour, hours 10 to 10.3 give 25 - 25 = 0 and 10.3 to 10.5 give 26 - 25 = 1, the same 1 as in
    // one go; rounding each stretch by itself would give 0 twice.
    const auto in = [=](double perHour) {
        return static_cast<int>(std::floor(perHour * to) - std::floor(perHour * from));
    };
    return {in(yield.coins),  in(yield.diamonds), in(yield.experience),
            in(yield.stones), in(yield.crystals), in(yield.heroes)};
}

std::string SpoilText(const Spoil& spoil) {
    return fmt::format("{},{},{},{},{},{}", spoil.coins, spoil.diamonds, spoil.experience, spoil.stones, spoil.crystals,
                       spoil.heroes);
}

/// Nobody patrols before the feature is open.
DateTime PatrolStart(Player& player) {
    // A start of now makes the spoil empty and lets GetItem refuse; nothing is stored, so the head
    // start is still to come.
    if (player.Quantity(Unlocks::kPatrol.marker) == 0) return player.now;
    // A start that lies ahead of now would make the spoil negative.
    if (const auto start = player.PatrolStart()) return std::min(*start, player.now);
    // Stored at once, so the next call finds the same start. Twenty minutes are past the shortest
    // patrol, so the first spoil can be fetched immediately.
    player.StartPatrol(player.now - kHeadStart);
    return player.now - kHeadStart;
}

// Hours are counted from the clock's epoch and not from the start, which is what lets the
// stretches of successive patrols join without a gap in SpoilOf. After 30 hours away the start
// moves up to 24 hours ago.
Spoil SpoilSince(const PatrolYield& yield, DateTime start, DateTime now) {
    const auto hour = [](DateTime time) {
        return std::chrono::duration<double, std::ratio<3600>>(time.time_since_epoch()).count();
    };
    return SpoilOf(yield, hour(std::max(start, now - kLongestPatrol)), hour(now));
}

/// Hands the spoil over.
Reply BringHome(Call& call, const Spoil& spoil, int mostRarity) {
    Player& player = call.player;
    std::vector<ItemAmount> amounts = {{ItemNumbers::kCoins, spoil.coins},
                                       {ItemNumbers::kDiamonds, spoil.diamonds},
                                       {Protocol::kExperienceStone, spoil.stones}};
    // Three crystals become three entries of one each, so Presents::Give meets every crystal by
    // itself.
    amounts.insert(amounts.end(), static_cast<std::size_t>(spoil.crystals), {Mission::kAnyCrystal, 1});
    // Keeps kinds of which nothing was found away from Presents::Give.
    std::erase_if(amounts, [](const ItemAmount& amount) { return amount.quantity == 0; });
    const Presents presents = Presents::Give(player, amounts);
    player.AddExperience(spoil.experience);

    const std::map<int, int> heroes = Dice::Captives(call.world.data, spoil.heroes, mostRarity);
    // Writes both hero lists of the reply from the same map: once with the numbers found, once
    // with the numbers now owned. The second is right only because the heroes are handed over
    // before the reply is built.
    const auto heroList = [&heroes](auto quantity) {
        return Join(heroes, ";", [&](const auto& hero) {
            return fmt::format("{},{}", hero.first, quantity(hero.first, hero.second));
        });
    };
    for (const auto& [hero, count] : heroes) player.ChangeHero(hero, count);
    return {{PatrolSpoils::Items, ReplyTexts::Items(presents.items)},
            {PatrolSpoils::Heroes, heroList([](int, int count) { return count; })},
            {PatrolSpoils::Currencies, ReplyTexts::Currencies(presents.gains)},
            {PatrolSpoils::Experience, std::to_string(spoil.experience)},
            {PatrolSpoils::CurrencyTotals, ReplyTexts::CurrencyTotals(player)},
            {PatrolSpoils::ItemTotals, ReplyTexts::ItemTotals(player, presents.items)},
            {PatrolSpoils::ExperienceTotal, std::to_string(player.account.experience)},
            {PatrolSpoils::HeroTotals, heroList([&player](int hero, int) { return player.HeroQuantity(hero); })}};
}

// Asking for the list may also start the first patrol, through PatrolStart. The start in the reply
// isn't capped, so it can lie further back than the 24 hours that the spoils cover.
Reply GetList(Call& call) {
    const DateTime start = PatrolStart(call.player);
    const PatrolYield yield = YieldOf(call);
    return {{PatrolState::Spoils, SpoilText(SpoilSince(yield, start, call.player.now))},
            {PatrolState::CoinsPerHour, std::to_string(static_cast<int>(yield.coins))},
            {PatrolState::ExperiencePerHour, std::to_string(static_cast<int>(yield.experience))},
            {PatrolState::Start, Dates::Text(start)},
            {PatrolState::Now, Dates::Text(call.player.now)}};
}

Reply GetItem(Call& call) {
    Player& player = call.player;
    const DateTime start = PatrolStart(player);
    if (player.now - start < kShortestPatrol - kGrace)
        throw Refusal(Text{"The patrol has only just left.", "巡邏隊才剛出發。"});
    const PatrolYield yield = YieldOf(call);
    // The next patrol leaves now; the spoil below is still measured from the old start, which was
    // read before.
    player.StartPatrol(player.now);
    return BringHome(call, SpoilSince(yield, start, player.now), yield.rarity);
}

std::string QuickPatrolsLeft(const Player& player) {
    return fmt::format("{},{}", std::max(QuickPatrols::kForLives - player.CountToday(kByLife), 0),
                       std::max(QuickPatrols::kForVideos - player.CountToday(kByVideo), 0));
}

// The stretch from 0 to 2 doesn't depend on the clock, so the spoil shown is the one GetQuickItem
// gives at the same yield: 0.5 per hour brings 1, 0.4 brings none.
Reply GetQuickList(Call& call) {
    return {{QuickPatrol::Spoils, SpoilText(SpoilOf(YieldOf(call), 0, kQuickHours))},
            {QuickPatrol::Left, QuickPatrolsLeft(call.player)}};
}

// Both kinds use up one of the day's patrols; only the one for lives goes on to take lives.
void PayQuickPatrol(Player& player, bool isPaidByLife) {
    const std::string_view what = isPaidByLife ? kByLife : kByVideo;
    if (player.CountToday(what) >= (isPaidByLife ? QuickPatrols::kForLives : QuickPatrols::kForVideos))
        throw Refusal(Text{"There is no quick patrol left today.", "今天的快速巡邏次數已經用完了。"});
    player.AddToday(what);
    if (!isPaidByLife) return;
    // Lives change with time, so they are reckoned for this moment and not read as stored.
    if (player.account.life.At(player.now).lives < Lives::kForAPatrol)
        throw Refusal(Text{"You don't have enough lives.", "體力不足。"});
    player.account.life.Change(-Lives::kForAPatrol, player.now);
}

Reply GetQuickItem(Call& call) {
    // Quick patrols don't pass through PatrolStart, so the feature has to be checked here.
    if (call.player.Quantity(Unlocks::kPatrol.marker) == 0) throw Refusal("there is no patrol yet");
    // Payment comes first: a refusal leaves BringHome uncalled.
    PayQuickPatrol(call.player, call.form.Number("mode") == kPaidByLife);
    const PatrolYield yield = YieldOf(call);
    Reply reply = BringHome(call, SpoilOf(yield, 0, kQuickHours), yield.rarity);
    // Read after the payment, so the patrol just made is already taken off.
    reply[PatrolSpoils::QuickPatrolsLeft] = QuickPatrolsLeft(call.player);
    reply[PatrolSpoils::Life] = ReplyTexts::Life(call.player);
    return reply;
}

}  // namespace

// The span points into the static table, which therefore has to outlive the call.
std::span<const Operation> PatrolOperations() {
    static const Field kGate = NumberField("gate_id", 1, 1);
    static const Operation kOperations[] = {
        {"get_offline_Incremental_list", {kGate}, GetList},
        {"get_offline_Incremental_item", {kGate}, GetItem},
        {"get_offline_Incremental_list_static", {kGate}, GetQuickList},
        {"get_offline_Incremental_item_static", {kGate, NumberField("mode", kPaidByLife, 2)}, GetQuickItem},
    };
    return kOperations;
}

}  // namespace Server
