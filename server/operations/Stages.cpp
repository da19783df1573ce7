#include <fmt/format.h>

#include <algorithm>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "protocol/replies/Battles.h"
#include "server/World.h"
#include "server/operations/BattlePay.h"
#include "server/operations/Lists.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Amounts.h"
#include "server/state/Dice.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr int kAll = -1;
constexpr int kHighestType = Stage::kChallenges.back();

/// "type,number,won,item,quantity,item,quantity,item,quantity": the rewards of the first victory.
std::string ClearRecord(const Player& player, const Stage& stage) {
    constexpr std::size_t kShownRewards = 3;
    std::vector<ItemAmount> rewards = stage.firstRewards;
    std::erase_if(rewards, [](const ItemAmount& reward) { return reward.item >= ItemNumbers::kFirstStep; });
    rewards.resize(kShownRewards);
    std::string record =
        fmt::format("{},{},{}", stage.type, stage.number, player.HasWon(stage.type, stage.number) ? 1 : 0);
    for (const auto& [item, quantity] : rewards) record += fmt::format(",{},{}", item, quantity);
    return record;
}

Reply GetStageInfo(Call& call) {
    const int type = call.form.Number("stage_type");
    const int number = call.form.Number("stage_no");
    std::vector<const Stage*> stages;
    if (number == kAll) {
        for (const auto& [key, stage] : call.world.data.stages) {
            if (stage.type == type) stages.push_back(&stage);
        }
    } else if (const Stage* stage = call.world.data.FindStage(type, number)) {
        stages.push_back(stage);
    } else {
        throw Refusal("no such stage");
    }
    return {{StageList::Stages, Join(stages, "@", [](const Stage* stage) { return StageText(*stage); })},
            {StageList::Victories,
             Join(stages, ";", [&](const Stage* stage) { return ClearRecord(call.player, *stage); })}};
}

/// The part of the stage's heroes that fell, from 0 to 1.
float FallenShare(const Stage& stage, const std::map<int, int>& fallen) {
    std::map<int, int> heroes;
    // A single character is reported under its own number.
    for (const HeroWave& wave : stage.heroes) heroes[wave.detail != 0 ? wave.detail : wave.hero] += wave.quantity;
    int total = 0, counted = 0;
    for (const auto& [hero, quantity] : heroes) {
        total += quantity;
        const auto found = fallen.find(hero);
        if (found != fallen.end()) counted += std::min(found->second, quantity);
    }
    return total > 0 ? static_cast<float>(counted) / static_cast<float>(total) : 0;
}

std::vector<ItemAmount> Rewards(Player& player, const Stage& stage) {
    std::vector<ItemAmount> rewards = stage.rewards;
    if (!player.HasWon(stage.type, stage.number)) {
        rewards.insert(rewards.end(), stage.firstRewards.begin(), stage.firstRewards.end());
    }
    for (int i = 0; i < stage.treasures; ++i)
        rewards.push_back({ItemNumbers::kTreasures + 1 + Dice::Below(ItemNumbers::kTreasureKinds), 1});
    player.AddVictory(stage.type, stage.number);
    return Merged(rewards);
}

/// The game adds won lives itself, with a request of their own; until then they are an item like any other.
Gains GiveRewards(Player& player, const std::vector<ItemAmount>& rewards) {
    std::vector<ItemAmount> atOnce, lives;
    std::ranges::partition_copy(rewards, std::back_inserter(lives), std::back_inserter(atOnce),
                                [](const ItemAmount& reward) { return reward.item == ItemNumbers::kLives; });
    Gains gains = player.Give(atOnce);
    for (const ItemAmount& life : lives) {
        player.ChangeItem(life.item, life.quantity);
        gains.items.push_back(life);
    }
    return gains;
}

/// Takes the traps that sprang. One that the player no longer has was reported before.
std::vector<ItemAmount> UseTraps(Player& player, const std::string& list) {
    std::vector<ItemAmount> totals;
    for (const auto& [trap, count] : ReadQuantities(list)) {
        if (trap < ItemNumbers::kFirstTrap || trap > ItemNumbers::kLastTrap) throw Refusal("no such trap");
        totals.push_back({trap, player.ChangeItem(trap, -std::min(count, player.Quantity(trap)))});
    }
    return totals;
}

Reply GetStageResult(Call& call) {
    Player& player = call.player;
    const Stage* stage = call.world.data.FindStage(call.form.Number("stage_type"), call.form.Number("stage_no"));
    if (!stage) throw Refusal("no such stage");
    if (stage->number > player.HighestVictory(stage->type) + 1) throw Refusal("the stage isn't open yet");
    CheckPaid(call, kUnpaidBattles);
    const bool hasWon = ReadClearTime(call.form) > 0;
    const float share = FallenShare(*stage, ReadQuantities(call.form.Text("hero_list")));

    Gains gains;
    if (hasWon) gains = GiveRewards(player, Rewards(player, *stage));
    const std::vector<ItemAmount> traps = UseTraps(player, call.form.Text("trap_list"));
    return PayForBattle(player, std::move(gains), {stage->coins, stage->experience, hasWon, share},
                        ReplyTexts::Items(traps), "");
}

}  // namespace

std::span<const Operation> StageOperations() {
    static const Operation kOperations[] = {
        {"get_stage_info",
         {NumberField("stage_type", 0, kHighestType), NumberField("stage_no", kAll, 999)},
         GetStageInfo},
        {"get_stage_result",
         {NumberField("stage_type", 0, kHighestType), NumberField("stage_no", 1, 999), TextField("clear_time", 32),
          TextField("hero_list", 2048), TextField("trap_list", 256)},
         GetStageResult},
    };
    return kOperations;
}

}  // namespace Server
