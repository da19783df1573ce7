/*
 * Decides which monsters a player draws and keeps count of the draws. Take runs the whole course:
 * for each monster RarityOf turns the running total and a random share into a rarity, AnyKind
 * picks a kind of it, and the player receives it. Level and UntilGuarantee derive everything from
 * that total, so no other progress is stored here.
 */
#include "server/state/Draws.h"

#include <fmt/format.h>

#include <algorithm>

#include "protocol/DrawRules.h"
#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"
#include "server/requests/Refusal.h"
#include "server/state/Dice.h"
#include "server/state/Player.h"

namespace Server {

namespace {

// The last level has no end of its own, so the one before it tells where the levels are completed.
int LevelsEnd(const GameData& data) {
    return data.drawLevels.at(data.drawLevels.size() - 2).completedAt;
}

}  // namespace

int Draws::Level(const GameData& data, int total) {
    const auto next = std::ranges::find_if(
        data.drawLevels, [&](const DrawLevel& level) { return level.completedAt == 0 || total < level.completedAt; });
    return static_cast<int>(next - data.drawLevels.begin()) + 1;
}

// Stays at the full interval until the levels are completed. With an interval of 50, it is 50 at
// the end, 1 after 49 more draws, and 50 again after the guaranteed one.
int Draws::UntilGuarantee(const GameData& data, int total) {
    return DrawRules::kGuaranteeEvery - std::max(0, total - LevelsEnd(data)) % DrawRules::kGuaranteeEvery;
}

int Draws::RarityOf(const GameData& data, int total, double chance) {
    const bool isGuaranteed = total >= LevelsEnd(data) && UntilGuarantee(data, total) == 1;
    if (isGuaranteed) return Protocol::kHighestRarity;
    const auto& rates = data.drawLevels.at(static_cast<std::size_t>(Level(data, total) - 1)).rates;
    int last = 1;
    // Each rate is taken off the chance in turn: with rates of 0.6 and 0.4, a chance of 0.7 leaves
    // 0.1, which is below 0.4, so the rarity is 2. Skipping zero rates keeps the fallback on a
    // rarity that can be drawn.
    for (int rarity = 1; rarity <= Protocol::kHighestRarity; ++rarity) {
        const double rate = rates[static_cast<std::size_t>(rarity - 1)];
        if (rate == 0) continue;
        if (chance < rate) return rarity;
        chance -= rate;
        last = rarity;
    }
    return last;  // the rates' sum may fall a trifle short of 1
}

int Draws::AnyKind(const GameData& data, int rarity) {
    std::vector<int> kinds;
    for (const auto& [number, kind] : data.monsters)
        if (kind.rarity == rarity && number < ItemNumbers::kFirstGuest) kinds.push_back(number);
    return kinds.at(static_cast<std::size_t>(Dice::Below(static_cast<int>(kinds.size()))));
}

// Room is checked for the whole count first, so a refusal comes before any monster is added. The
// total rises inside the loop, and so one batch can pass into the next level or reach the
// guaranteed draw.
std::vector<Monster> Draws::Take(Player& player, const GameData& data, int count) {
    if (static_cast<int>(player.Monsters().size()) + count > player.MonsterRoom())
        throw Refusal(Text{"There is no room for more monsters.", "沒有空間容納更多魔物。"});
    DrawRecord record = player.Draws();
    std::vector<Monster> monsters;
    for (int i = 0; i < count; ++i) {
        const int kind = AnyKind(data, RarityOf(data, record.total, Dice::Share()));
        monsters.push_back(player.AddMonster(kind));
        ++record.total;
    }
    player.Save(record);
    return monsters;
}

std::string Draws::Counters(const GameData& data, const Player& player) {
    const int total = player.Draws().total;
    return fmt::format("1,{},{}", total, UntilGuarantee(data, total));
}

}  // namespace Server
