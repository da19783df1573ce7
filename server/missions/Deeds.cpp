/*
 * Turns successful requests into counted deeds, and reads those counts back as progress towards
 * the goals of missions. Note goes through a table that pairs the name of an operation with a
 * goal, and adds to the player's counter under the goal's enum name. Progress and ProgressToday
 * look up the same enum names, so both sides have to keep using EnumNames<Goal>. Goals about what
 * a player has or is, such as the level, stand in no row of the table: Progress works them out
 * from the player's state.
 */
#include "server/missions/Deeds.h"

#include <algorithm>
#include <numeric>

#include "platform/object/EnumNames.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/RewardVideoType.h"
#include "server/requests/Form.h"
#include "server/state/Player.h"

namespace Server {

namespace {

/// The home dungeon's heroes leave a chest after so many waves.
constexpr int kWavesForAChest = 3;
// The value of the quick patrol's "mode" field that makes it count as a video too.
constexpr int kPatrolForAVideo = 2;

int Once(const Form&) {
    return 1;
}

bool IsMainBattle(const Form& form) {
    return form.Number("stage_type") == Stage::kMainBattle;
}

// A victory shows in a clear time above 0; a defeat has 0.
int IsWon(const Form& form) {
    return int{Numbers::FloatOr(form.Text("clear_time")) > 0};
}

/// Without heroes the game only tells how its monsters are.
bool HasFallen(const Form& form) {
    return !SplitFilled(std::string_view(form.Text("hero_list")), ";").empty();
}

// The list is a template argument, so that each instance is a plain function that fits Row::count.
// A lambda that captured the list would not.
template <const auto& types>
int IsAmong(const Form& form) {
    return int{std::ranges::find(types, form.Number("stage_type")) != types.end()};
}

/// A deed is a successful request; the function tells how often it counts.
struct Row {
    std::string_view operation;
    Goal goal;
    // Called with the form of the row's own operation. A result of 0 or less counts nothing.
    int (*count)(const Form& form) = Once;
};

// An operation may stand in several rows, and each is counted by itself: a main battle that is won
// adds 1 to Battle, Victory, AnyBattle and AnyVictory, a lost one only to Battle and AnyBattle.
const Row kRows[] = {
    {"get_stage_result", Goal::Battle, [](const Form& form) { return int{IsMainBattle(form)}; }},
    {"get_stage_result", Goal::Victory, [](const Form& form) { return IsMainBattle(form) ? IsWon(form) : 0; }},
    {"get_stage_result", Goal::AnyBattle},
    {"get_headhunt_stage_result", Goal::AnyBattle},
    {"get_pvp_result", Goal::AnyBattle},
    {"set_ordeal_result", Goal::AnyBattle},
    {"get_stage_result", Goal::AnyVictory, IsWon},
    {"get_headhunt_stage_result", Goal::AnyVictory, IsWon},
    {"get_pvp_result", Goal::AnyVictory, IsWon},
    {"get_stage_result", Goal::Robbery, IsAmong<Stage::kRobberies>},
    {"get_stage_result", Goal::Challenge, IsAmong<Stage::kChallenges>},
    {"get_headhunt_stage_result", Goal::Headhunt},
    {"get_pvp_result", Goal::Rivals},
    {"set_monster_level", Goal::LevelUp, [](const Form& form) { return form.Number("add_level"); }},
    {"set_skill_levelup", Goal::Skill},
    {"get_gacha_list", Goal::Draw, [](const Form& form) { return form.Number("unit_count"); }},
    {"set_reward_video_info", Goal::Draw,
     [](const Form& form) { return int{form.Number("reward_type_id") == static_cast<int>(RewardVideoType::Gacha)}; }},
    {"get_offline_Incremental_item", Goal::Patrol},
    {"get_offline_Incremental_item_static", Goal::QuickPatrol},
    {"buy_item", Goal::Purchase},
    {"buy_hero", Goal::Purchase},
    {"exchange_coin", Goal::Purchase},
    {"set_purchase_info", Goal::Purchase},
    {"set_reward_video_info", Goal::Video},
    {"get_offline_Incremental_item_static", Goal::Video,
     [](const Form& form) { return int{form.Number("mode") == kPatrolForAVideo}; }},
    {"get_online_Incremental_item", Goal::Chest,
     [](const Form& form) { return HasFallen(form) ? kWavesForAChest : 0; }},
    {"exchange_piece", Goal::Exchange},
    {"exchange_monster", Goal::Exchange},
    {"exchange_hero", Goal::Exchange},
    {"exchange_hammer", Goal::Exchange},
    {"set_treasure", Goal::Treasure},
    {"set_talent_info", Goal::Talent},
};

// Adds up the counts of every kind, where Goal::Kinds takes the number of entries: 3 of one kind
// and 2 of another are 5 monsters, but 2 kinds.
int MonstersEver(const Player& player) {
    const auto kinds = player.MetKinds();
    return std::accumulate(kinds.begin(), kinds.end(), 0, [](int sum, const auto& kind) { return sum + kind.second; });
}

}  // namespace

void Deeds::Note(Player& player, std::string_view operation, const Form& form) {
    for (const Row& row : kRows) {
        // The operation is compared first, so a count function doesn't read fields that belong to
        // another request.
        const int count = row.operation == operation ? row.count(form) : 0;
        if (count > 0) player.AddDeed(EnumNames<Goal>::Of(row.goal), count);
    }
}

int Deeds::Progress(const Player& player, Goal goal) {
    switch (goal) {
        case Goal::Visit:
            return 1;
        case Goal::Login:
            return player.account.loginDays;
        case Goal::Stage:
            return player.HighestVictory(Stage::kMainBattle);
        case Goal::Ruler:
            return player.account.level;
        case Goal::Monsters:
            return MonstersEver(player);
        case Goal::Kinds:
            return static_cast<int>(player.MetKinds().size());
        case Goal::MonsterLevel:
            return player.HighestMonsterLevel();
        default:
            // What Note has added up since the account began.
            return player.CountEver(EnumNames<Goal>::Of(goal));
    }
}

int Deeds::ProgressToday(const Player& player, Goal goal) {
    return goal == Goal::Visit ? 1 : player.CountToday(EnumNames<Goal>::Of(goal));
}

}  // namespace Server
