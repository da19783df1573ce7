/*
 * Runs the daily trial, which has three levels for each day of the week. An attempt is announced
 * with SetOrdealStage, settled with SetOrdealResult, and the chests that its damage has reached
 * are opened with SetOrdealReward. What ties these together is the stored OrdealDay: begun runs
 * one ahead of ended while an attempt is open, and both are equal once its result has counted.
 * Each request loads that record, changes its copy and must save it. The other requests tell the
 * trial's state and the ranking.
 */
#include "server/state/Ordeals.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/object/EnumNames.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Lives.h"
#include "protocol/TrialStageType.h"
#include "protocol/replies/Battles.h"
#include "server/World.h"
#include "server/operations/BattlePay.h"
#include "server/operations/Lists.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/operations/RewardVideos.h"
#include "server/requests/Refusal.h"
#include "server/state/Amounts.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr int kDays = 7, kLevels = 3;
/// What the game counts down from: the free attempts and the one for a video.
constexpr int kAttempts = kFreeTrials + 1;
constexpr std::size_t kRewardsOfARank = 3;
constexpr std::string_view kSeparator = ";";

// Follows the player's game day. Together with the level it finds the trial, and added to
// kOrdealVictories it finds the victories, which therefore count for each day of the week by
// itself.
int Today(const Call& call) {
    return DayOfWeek(call.player.GameDay());
}

// The data need an entry for each of the seven days and three levels, since at throws where one is
// lacking.
const Ordeal& OrdealAt(const Call& call, int level) {
    return call.world.data.ordeals.at({Today(call), level});
}

// Which heroes are told depends on the day alone, not on the list in the request.
Reply GetOrdealHeroInfo(Call& call) {
    auto heroes = OrdealHeroDetails(call.world.data, call.language, Today(call));
    return {{Characters::Kinds, std::move(heroes.baseData)}, {Characters::Owned, std::move(heroes.owned)}};
}

/// "day,level,damage,attempts left", or nothing before the first attempt.
std::string DayText(const Call& call, const std::optional<OrdealDay>& today) {
    if (!today) return {};
    // The attempt for a video is counted whether or not one was watched: when all free ones have
    // ended, 1 is still left here.
    return fmt::format("{},{},{},{}", Today(call), today->level, today->damage, kAttempts - today->ended);
}

std::string ChestTexts(const Call& call) {
    std::vector<std::string> chests;
    // Chests of all three levels are told, not just those of the level chosen for today.
    for (int level = 1; level <= kLevels; ++level)
        for (const OrdealChest& chest : OrdealAt(call, level).chests)
            chests.push_back(fmt::format("{},{},{},{},{},{}", Today(call), level, chest.number, chest.damage,
                                         chest.item, chest.quantity));
    return fmt::format("{}", fmt::join(chests, kSeparator));
}

std::string OpenedChests(const std::optional<OrdealDay>& today) {
    return today ? Numbers::List(today->chests) : "";
}

Reply GetOrdealStageInfo(Call& call) {
    std::vector<std::string> stages, victories;
    for (int level = 1; level <= kLevels; ++level) {
        stages.push_back(OrdealText(call.world.data, OrdealAt(call, level)));
        // As an int the victory is written as 1 or 0; a bool would come out as a word.
        victories.push_back(fmt::format("{},{},{}", Today(call), level,
                                        int{call.player.HasWon(kOrdealVictories + Today(call), level)}));
    }
    const auto today = FindOrdealDay(call.world.database, call.player);
    return {{TrialState::Stages, fmt::format("{}", fmt::join(stages, "@"))},
            {TrialState::Victories, fmt::format("{}", fmt::join(victories, kSeparator))},
            {TrialState::Chests, ChestTexts(call)},
            {TrialState::Today, DayText(call, today)},
            {TrialState::OpenedChests, OpenedChests(today)}};
}

/// Announces an attempt, for which the player pays next. The day's first one fixes the difficulty.
Reply SetOrdealStage(Call& call) {
    Player& player = call.player;
    const int level = call.form.Number("stage_number");
    // An announcement that arrives after the game day has changed is refused instead of counting
    // for the new day.
    if (call.form.Number("stage_type") != Today(call)) throw Refusal("this trial was held on another day");
    // Each victory opens the next level: whoever has won level 1 on this day of the week may try 1
    // and 2, but not 3.
    if (level > player.HighestVictory(kOrdealVictories + Today(call)) + 1) throw Refusal("the trial isn't open yet");
    // A new record exists only in memory until it is saved below, so a refused announcement
    // doesn't fix the day's difficulty.
    OrdealDay today =
        FindOrdealDay(call.world.database, player).value_or(OrdealDay{.day = player.GameDay(), .level = level});
    if (today.level != level) throw Refusal("today's difficulty is chosen");
    const bool hasWatched = VideosLeft(player, RewardVideoType::TrialChallenge) == 0;
    // A watched video adds one attempt: once ended has reached kFreeTrials, one more is admitted
    // with it and none without.
    if (today.ended >= kFreeTrials + int{hasWatched}) throw Refusal("no attempt is left today");
    if (player.account.life.At(player.now).lives < Lives::kForABattle) throw Refusal("not enough lives");
    // Since ended moves only with a result, announcing again changes nothing: with one attempt
    // ended, begun becomes 2 each time.
    today.begun = today.ended + 1;  // or the last one, when the game hasn't heard that it could begin
    // Must be saved before ended is raised for the reply. Stored with both equal, the attempt
    // would look settled, and its result would be dropped as a repetition.
    Save(call.world.database, player, today);
    today.ended = today.begun;  // the game counts what is left after it
    return {DayText(call, today)};
}

// Every hero of the trial has to be named in the list; further ones in it don't matter.
bool HasFelledAll(const Ordeal& ordeal, const std::string& list) {
    const auto fallen = ReadQuantities(list);
    return std::ranges::all_of(ordeal.heroes, [&](int hero) { return fallen.contains(hero); });
}

/// Opens all that the day's damage has reached, and tells what was in them.
std::vector<ItemAmount> OpenChests(const Ordeal& ordeal, OrdealDay& day) {
    std::vector<ItemAmount> rewards;
    for (const OrdealChest& chest : ordeal.chests) {
        // Skips chests beyond the damage and those opened before. With 500 damage, chests at 100,
        // 500 and 900 and the first one open already, only the second opens.
        if (chest.damage > day.damage || std::ranges::find(day.chests, chest.number) != day.chests.end()) continue;
        // Noted in the caller's copy of the day; unless the caller saves it, the same chest would
        // open again.
        day.chests.push_back(chest.number);
        rewards.push_back({chest.item, chest.quantity});
    }
    return Merged(rewards);
}

/// The same result may arrive twice; it counts once. It counts for the day on which the attempt was begun, however long
/// ago that was; then that day's chests open by themselves, since nobody can do it any more.
Reply SetOrdealResult(Call& call) {
    const int type = call.form.Number("stage_type");
    auto day = FindLastOrdealDay(call.world.database, call.player, type);
    if (!day || day->level != call.form.Number("stage_number")) throw Refusal("no such attempt");
    const auto damage = Numbers::TryFloat(call.form.Text("total_damage"));
    // Written as a negation so that NaN is refused too: it isn't below 0, but it isn't at least 0
    // either.
    if (!damage || !(*damage >= 0)) throw Refusal("malformed damage");
    // Comes before the payment is checked and before anything is added, so a repeated result gets
    // the same empty reply and changes nothing.
    if (day->ended == day->begun) return {};
    CheckPaid(call, kUnpaidBattles);
    const Ordeal& ordeal = call.world.data.ordeals.at({type, day->level});
    // Heroes that heal can lose more than they have.
    constexpr float kMostHealed = 2;
    // Capped before the cast, since a float too large for an int has no defined result. With a
    // health of 1000, a report of 2500 counts as 2000; fractions are cut off.
    day->damage += static_cast<int>(std::min(*damage, kMostHealed * static_cast<float>(ordeal.health)));
    day->ended = day->begun;
    if (day->day != call.player.GameDay()) call.player.Give(OpenChests(ordeal, *day));
    // Saved after the chests, because opening them also writes their numbers into the day.
    Save(call.world.database, call.player, *day);
    // Damage counts for any attempt, a victory only when all heroes have fallen. It is recorded
    // under the day of the attempt and opens the next level there.
    if (HasFelledAll(ordeal, call.form.Text("hero_detail_id_list"))) {
        call.player.AddVictory(kOrdealVictories + type, day->level);
        call.player.AddDeed(EnumNames<Goal>::Of(Goal::AnyVictory), 1);  // the request alone doesn't tell
    }
    return {};
}

/// Opens every chest that the day's damage has reached. The day is the server's own.
Reply SetOrdealReward(Call& call) {
    auto today = FindOrdealDay(call.world.database, call.player);
    std::vector<ItemAmount> rewards;
    if (today) rewards = OpenChests(OrdealAt(call, today->level), *today);
    // Also covers a day without any attempt. Rewards are filled only where today has a value,
    // which is why it is used below without another test.
    if (rewards.empty()) throw Refusal(Text{"There is no chest to open any more.", "已經沒有可以開啟的寶箱了。"});
    Save(call.world.database, call.player, *today);
    const Gains gains = call.player.Give(rewards);
    return {{TrialReward::Currencies, ReplyTexts::Currencies(gains)},
            {TrialReward::CurrencyTotals, ReplyTexts::CurrencyTotals(call.player)},
            {TrialReward::Items, ReplyTexts::Items(gains.items)},
            {TrialReward::ItemTotals, ReplyTexts::ItemTotals(call.player, gains.items)},
            {TrialReward::Chests, ChestTexts(call)},
            {TrialReward::Today, DayText(call, today)},
            {TrialReward::OpenedChests, OpenedChests(today)}};
}

std::string RankRow(int place, const Ranked& ranked) {
    return fmt::format("{},{},{},{},{}", place, ranked.ruler, ranked.name, ranked.costume, ranked.damage);
}

std::string RankRows(const std::vector<Ranked>& ranking) {
    int place = 0;
    // Places count from 1 in the order of the ranking, so two rulers with equal damage still get
    // different ones.
    return Join(ranking, kSeparator, [&](const Ranked& ranked) { return RankRow(++place, ranked); });
}

/// Whoever has done no damage today comes after all ranks that bring something.
std::string OwnRow(const Call& call) {
    const Account& account = call.player.account;
    const auto today = FindOrdealDay(call.world.database, call.player);
    const int damage = today ? today->damage : 0;
    // With rewards for ten ranks, a player without damage is shown at place 11.
    const int place = damage > 0 ? OrdealPlace(call.world, account.number, *today)
                                 : static_cast<int>(call.world.data.ordealRankRewards.size()) + 1;
    return RankRow(place, {UserId(account.number), account.name, account.costume, damage});
}

std::string RankRewards(const GameData& data) {
    std::vector<std::string> rows;
    for (const auto& rewards : data.ordealRankRewards) {
        std::string row = std::to_string(rows.size() + 1);
        // Each row has exactly three rewards, the lacking ones filled up with "0-0". A first rank
        // that brings 5 of item 3 alone becomes "1,3-5,0-0,0-0"; a fourth reward would be left
        // out.
        for (std::size_t i = 0; i < kRewardsOfARank; ++i)
            row += i < rewards.size() ? fmt::format(",{}-{}", rewards[i].item, rewards[i].quantity) : ",0-0";
        rows.push_back(std::move(row));
    }
    return fmt::format("{}", fmt::join(rows, kSeparator));
}

Reply GetOrdealRanking(Call& call) {
    Reply reply{{TrialRanking::Day, RankRows(OrdealRanking(call.world, call.player.GameDay(), call.language))},
                {TrialRanking::Own, OwnRow(call)},
                {TrialRanking::Rewards, RankRewards(call.world.data)}};
    // The rankings by level take consecutive places in the reply: level 1 stands at Difficulties
    // itself, level 3 two places on.
    for (int level = 1; level <= kLevels; ++level)
        reply[TrialRanking::Difficulties + static_cast<std::size_t>(level - 1)] =
            RankRows(OrdealRanking(call.world, call.player.GameDay(), call.language, level));
    return reply;
}

}  // namespace

std::span<const Operation> OrdealOperations() {
    constexpr Field kDay{"stage_type", Field::Kind::Number, 1, kDays};
    constexpr Field kDayByName{"stage_type", Field::Kind::Number, 1, kDays, TrialStageTypeName};
    constexpr Field kLevel = NumberField("stage_number", 1, kLevels);
    static const Operation kOperations[] = {
        {"get_ordeal_hero_info", {TextField("hero_id_array", 256)}, GetOrdealHeroInfo},
        {"get_ordeal_stage_info", {}, GetOrdealStageInfo},
        {"set_ordeal_stage", {kDayByName, kLevel}, SetOrdealStage},
        {"set_ordeal_result",
         {kDay, kLevel, TextField("clear_time", 32), TextField("hero_detail_id_list", 1024),
          TextField("total_damage", 32), TextField("monster_id_list", 256), TextField("treasure_id_list", 64)},
         SetOrdealResult},
        {"set_ordeal_reward", {TextField("check_date", 10)}, SetOrdealReward},
        {"get_ordeal_ranking", {TextField("check_date", 10)}, GetOrdealRanking},
    };
    return kOperations;
}

}  // namespace Server
