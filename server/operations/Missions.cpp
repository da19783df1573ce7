/*
 * Tells how far a player's missions have come and pays out those that are claimed. Each request
 * builds its MissionBooks from the player and the game's data and writes the books out as text. A
 * claim goes through the same object first, then the items are given, and only then are the books
 * written, so the reply shows them as they are afterwards. Stars are counted apart from items,
 * those of the beginner book apart from the rest.
 */
#include "server/tables/Missions.h"

#include <fmt/format.h>

#include "protocol/RewardCode.h"
#include "protocol/replies/Missions.h"
#include "server/World.h"
#include "server/missions/MissionBooks.h"
#include "server/missions/Presents.h"
#include "server/operations/Lists.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"

namespace Server {

namespace {

using enum MissionBook;

Reply GetMissionInfo(Call& call) {
    const MissionBooks books(call.player, call.world.data, call.language);
    return {{AllMissions::LoginBonus, books.LoginBonus()},
            {AllMissions::Daily, books.Text(Daily)},
            {AllMissions::Stars, books.Text(Star)},
            {AllMissions::PremiumStars, books.Text(PremiumStar)},
            {AllMissions::Achievements, books.Text(Achievement)}};
}

Reply GetBeginnerMissionInfo(Call& call) {
    const MissionBooks books(call.player, call.world.data, call.language);
    return {{BeginnerMissions::Missions, books.Text(Beginner)}, {BeginnerMissions::Stars, books.Text(BeginnerStar)}};
}

Reply GetMainMissionInfo(Call& call) {
    return {MissionBooks(call.player, call.world.data, call.language).Text(Main)};
}

/// "kind,number,quantity": stars first, then items; the second list has the totals.
std::pair<std::string, std::string> RewardLists(const Player& player, const MissionBooks& books,
                                                const std::vector<ItemAmount>& items, int dailyStars,
                                                int beginnerStars) {
    std::vector<std::string> gained, totals;
    // Fills both lists together, so that an entry of one always has its partner at the same place
    // in the other. Nothing gained means no entry in either. Three pieces of item 7 for a player
    // who then has ten end in "7,3" in the first list and in "7,10" in the second.
    const auto add = [&](int kind, int number, int quantity, int total) {
        if (quantity == 0) return;
        gained.push_back(fmt::format("{},{},{}", kind, number, quantity));
        totals.push_back(fmt::format("{},{},{}", kind, number, total));
    };
    add(RewardCode::kStar, RewardCode::kDailyStar, dailyStars, books.DailyStars());
    add(RewardCode::kStar, RewardCode::kBeginnerStar, beginnerStars, books.BeginnerStars());
    // The quantity is read from the player, so the items must have been given before this is
    // called; otherwise the totals would lack them.
    for (const auto& [item, quantity] : items) add(RewardCode::kItem, item, quantity, player.Quantity(item));
    return {fmt::format("{}", fmt::join(gained, ";")), fmt::format("{}", fmt::join(totals, ";"))};
}

Reply SetMissionInfo(Call& call) {
    Player& player = call.player;
    // Not const as in the requests that only read, since claiming goes through it.
    MissionBooks books(player, call.world.data, call.language);
    std::vector<ItemAmount> rewards;
    // Sums over all missions of the request, so that several claims at once come out as one entry
    // for each sort of star.
    int dailyStars = 0, beginnerStars = 0;
    for (const int number : ReadNumbers(call.form.Text("bonus_id"))) {
        // The kind of bonus is the same for the whole list. Stars of a mission from the beginner
        // book go to the beginner's sum, those from any other book to the daily one.
        const Mission& mission = books.Claim(number, call.form.Number("bonus_type"));
        (mission.book == Beginner ? beginnerStars : dailyStars) += mission.stars;
        // A mission may bring stars alone; without this test it would add an item with quantity 0.
        if (mission.quantity > 0) rewards.push_back({mission.item, mission.quantity});
    }
    // One call for all claims together. The reply then takes currencies, items and monsters from
    // what it returns, not from the rewards asked for.
    const Presents presents = Presents::Give(player, rewards);
    const auto [gained, totals] = RewardLists(player, books, presents.items, dailyStars, beginnerStars);
    return {{ClaimedMission::Currencies, ReplyTexts::Currencies(presents.gains)},
            {ClaimedMission::CurrencyTotals, ReplyTexts::CurrencyTotals(player)},
            {ClaimedMission::Rewards, gained},
            {ClaimedMission::RewardTotals, totals},
            {ClaimedMission::LoginBonus, books.LoginBonus()},
            {ClaimedMission::Daily, books.Text(Daily)},
            {ClaimedMission::Stars, books.Text(Star)},
            {ClaimedMission::PremiumStars, books.Text(PremiumStar)},
            {ClaimedMission::Achievements, books.Text(Achievement)},
            {ClaimedMission::Beginner, books.Text(Beginner)},
            {ClaimedMission::BeginnerStars, books.Text(BeginnerStar)},
            {ClaimedMission::Main, books.Text(Main)},
            {ClaimedMission::Monsters, ReplyTexts::Monsters(player, presents.monsters)},
            {ClaimedMission::Life, ReplyTexts::Life(player)}};
}

}  // namespace

std::span<const Operation> MissionOperations() {
    static const Operation kOperations[] = {
        {"get_mission_info", {}, GetMissionInfo},
        {"get_beginnermission_info", {}, GetBeginnerMissionInfo},
        {"get_mainmission_info", {}, GetMainMissionInfo},
        {"set_mission_info", {NumberField("bonus_type", 1, 3), TextField("bonus_id", 512)}, SetMissionInfo},
    };
    return kOperations;
}

}  // namespace Server
