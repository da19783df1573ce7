/*
 * Answers the requests for drawing monsters and for the bonuses of the draw levels. The player's
 * DrawRecord ties them together: its total of draws decides the level, and with it the price and
 * the bonuses that can be claimed, while claimedLevels tells how many of those were fetched. The
 * record is handed out as a copy, so a change counts only once it is saved. A draw is paid for
 * first and then taken; the first monsters cost nothing.
 */
#include "server/state/Draws.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <limits>

#include "platform/text/Split.h"
#include "protocol/DrawRules.h"
#include "protocol/ItemNumbers.h"
#include "protocol/RewardCode.h"
#include "protocol/replies/Shop.h"
#include "server/World.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Player.h"

namespace Server {

namespace {

/// What a new ruler's first three monsters are worth.
constexpr std::array kFirstRarities = {2, 3, 4};
// The upper limit for the "coin" and "diamond" fields of a draw. GetGachaList doesn't read them:
// the price comes from PayFor.
constexpr int kAnyTotal = std::numeric_limits<int>::max();

/// Free, and once: asking again after a lost reply only tells who came.
std::vector<Monster> FirstMonsters(Call& call) {
    DrawRecord record = call.player.Draws();
    std::vector<Monster> monsters;
    if (record.firstMonsters.empty()) {
        for (const int rarity : kFirstRarities) {
            const int kind = Draws::AnyKind(call.world.data, rarity);
            monsters.push_back(call.player.AddMonster(kind));
            // The places in the bag are what a repeated request finds the same monsters by.
            record.firstMonsters.push_back(monsters.back().bagIndex);
        }
        call.player.Save(record);
        return monsters;
    }
    for (const int place : record.firstMonsters)
        if (const auto monster = call.player.FindMonster(place)) monsters.push_back(*monster);
    // If one of the three is no longer at its place, the reply can't be told again.
    if (monsters.size() != kFirstRarities.size()) throw Refusal("the first monsters have come already");
    return monsters;
}

/// Tickets first; diamonds for those that are missing.
Gains PayFor(Call& call, int count) {
    // For 10 draws with 3 tickets at a price of 100, this takes 3 tickets and 7 * 100 = 700
    // diamonds.
    const int tickets = std::min(call.player.Quantity(ItemNumbers::kDrawTicket), count);
    // Levels count from 1, the table from 0. The total is the one before this draw, so a draw that
    // reaches a new level is still paid at the price of the old one.
    const int level = Draws::Level(call.world.data, call.player.Draws().total);
    const int price = call.world.data.drawLevels.at(static_cast<std::size_t>(level - 1)).price;
    std::vector<ItemAmount> cost;
    if (tickets > 0) cost.push_back({ItemNumbers::kDrawTicket, tickets});
    if (tickets < count) cost.push_back({ItemNumbers::kDiamonds, (count - tickets) * price});
    return call.player.Pay(cost);
}

Reply GetGachaList(Call& call) {
    const int type = call.form.Number("gacha_type");
    const int count = call.form.Number("unit_count");
    Gains paid;
    std::vector<Monster> monsters;
    if (type == DrawRules::kFirstMonsters) {
        monsters = FirstMonsters(call);
    } else {
        // The form lets every count from 1 to 10 through, but draws are sold singly or by ten. For
        // the first monsters the count doesn't matter.
        if (type != DrawRules::kOrdinary || (count != 1 && count != 10)) throw Refusal("no such draw");
        paid = PayFor(call, count);
        monsters = Draws::Take(call.player, call.world.data, count);
    }
    return {{GachaDraw::CurrencyTotals, ReplyTexts::CurrencyTotals(call.player)},
            {GachaDraw::Monsters, ReplyTexts::Monsters(call.player, monsters)},
            {GachaDraw::Counters, Draws::Counters(call.world.data, call.player)},
            {GachaDraw::ItemTotals, ReplyTexts::ItemTotals(call.player, paid.items)},
            {GachaDraw::Price, fmt::format("{};{}", -paid.coins, -paid.diamonds)},
            {GachaDraw::Items, ReplyTexts::Items(paid.items)}};
}

/// A bonus for each level that can be completed, in the form of the missions:
/// text, number, goal, progress, reward's kind, reward, quantity, state.
std::string LevelBonuses(const Call& call) {
    enum State { Unachieved, Claimable, Claimed };
    const DrawRecord record = call.player.Draws();
    std::string text;
    int number = 0;
    for (const DrawLevel& level : call.world.data.drawLevels) {
        // A level without an end can't be completed and has no bonus; the list stops there.
        if (level.completedAt == 0) break;
        ++number;
        // Bonuses are fetched in order, so a single number tells which are claimed. With 2 claimed
        // and a total of 50, level 3 can be claimed if it is completed at 40, and level 4 is
        // unachieved if it takes 60.
        const State state = number <= record.claimedLevels      ? Claimed
                            : record.total >= level.completedAt ? Claimable
                                                                : Unachieved;
        // The format has room for one reward, so the first stands for the level.
        const ItemAmount reward = level.rewards.empty() ? ItemAmount{} : level.rewards.front();
        text += fmt::format("{}Level {},{},{},{},{},{},{},{}", number == 1 ? "" : ";", number, number,
                            level.completedAt, std::min(record.total, level.completedAt), RewardCode::kItem,
                            reward.item, reward.quantity, static_cast<int>(state));
    }
    return text;
}

// The counters are 1, the level, the total of draws, and the draws left until the guarantee.
Reply GetGachaMissionInfo(Call& call) {
    const int total = call.player.Draws().total;
    return {{DrawBonuses::Bonuses, LevelBonuses(call)},
            {DrawBonuses::Counters, fmt::format("1,{},{},{}", Draws::Level(call.world.data, total), total,
                                                Draws::UntilGuarantee(call.world.data, total))}};
}

/// "kind,item,quantity;…"
std::string Rewards(std::span<const ItemAmount> items) {
    return Join(items, ";", [](const ItemAmount& item) {
        return fmt::format("{},{},{}", RewardCode::kItem, item.item, item.quantity);
    });
}

Reply SetGachaMissionInfo(Call& call) {
    DrawRecord record = call.player.Draws();
    const int level = call.form.Number("bonus_id");
    const auto& levels = call.world.data.drawLevels;
    // Only the next bonus can be fetched: after 2 claimed ones, number 3. The last level of the
    // table is excluded, so 5 levels offer bonuses 1 to 4. Both checks stand before the table is
    // read, which keeps the index inside it.
    if (level != record.claimedLevels + 1 || level >= static_cast<int>(levels.size()) ||
        record.total < levels[static_cast<std::size_t>(level - 1)].completedAt)
        throw Refusal("there is no reward to fetch");
    ++record.claimedLevels;
    // Saved before the reply is made, because LevelBonuses reads the record afresh and would still
    // show the bonus as claimable. A repeated request then fails the check above and isn't
    // rewarded twice.
    call.player.Save(record);
    const Gains gains = call.player.Give(levels[static_cast<std::size_t>(level - 1)].rewards);
    // The same items twice: once with what was gained, once with what the player now has.
    std::vector<ItemAmount> totals = gains.items;
    for (ItemAmount& total : totals) total.quantity = call.player.Quantity(total.item);
    return {{DrawBonus::Rewards, Rewards(gains.items)},
            {DrawBonus::RewardTotals, Rewards(totals)},
            {DrawBonus::Bonuses, LevelBonuses(call)},
            {DrawBonus::Level, fmt::format("1,{}", Draws::Level(call.world.data, record.total))}};
}

}  // namespace

// Static for the sake of the span, which refers to the table after the function has returned.
std::span<const Operation> DrawOperations() {
    static const Operation kOperations[] = {
        {"get_gacha_list",
         {NumberField("gacha_type", 1, DrawRules::kFirstMonsters), NumberField("unit_count", 1, 10),
          NumberField("coin", 0, kAnyTotal), NumberField("diamond", 0, kAnyTotal)},
         GetGachaList},
        {"get_gachamission_info_2", {}, GetGachaMissionInfo},
        {"set_gachamission_info_2",
         {NumberField("bonus_type", 1, 1), NumberField("bonus_id", 1, 99)},
         SetGachaMissionInfo},
    };
    return kOperations;
}

}  // namespace Server
