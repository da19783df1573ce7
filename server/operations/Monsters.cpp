#include "protocol/replies/Monsters.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"
#include "protocol/MonsterCare.h"
#include "server/World.h"
#include "server/operations/Lists.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr int kAll = -1;

Reply GetDynamicMonsterItem(Call& call) {
    return {ReplyTexts::Monsters(call.player, call.player.Monsters())};
}

/// A player chooses one team. Asking again, after a lost reply or on another device, only tells what is there.
Reply GetBeginnerMonster(Call& call) {
    if (!call.player.account.hasTeam) {
        const auto list = static_cast<std::size_t>(call.form.Number("list_id") - 1);
        for (const StarterMonster& monster : call.world.data.starterTeams[list]) {
            call.player.AddMonster(monster.kind, monster.level, monster.personalitySkill);
        }
        call.player.account.hasTeam = true;
    }
    return {ReplyTexts::Monsters(call.player, call.player.Monsters())};
}

/// A monster taken out of the home dungeon goes on resting with the health that it had there.
Reply SetOnlineRemoveMonster(Call& call) {
    Monster monster = call.player.GetMonster(call.form.Number("bag_index"), call.form.Number("monster_id"));
    const std::optional<float> rate = Numbers::TryFloat(call.form.Text("hp_rate"));
    if (!rate || *rate < 0 || *rate > 1) throw Refusal("number out of range");
    call.player.SetHealthRate(monster, *rate);
    call.player.Save(monster);
    return {ReplyTexts::Monsters(call.player, std::span(&monster, 1))};
}

/// One healing item for each monster that needs it. A single one is healed since its player sees it wounded, also where
/// its fall was never heard of.
Reply SetMonsterHpFull(Call& call) {
    const std::vector<int> places = ReadNumbers(call.form.Text("bag_index_list"));
    std::vector<Monster> named = call.player.Monsters();
    std::erase_if(named,
                  [&](const Monster& monster) { return std::ranges::find(places, monster.bagIndex) == places.end(); });
    const bool isSingle = call.form.Number("item_id") == MonsterCare::kHealOne;
    std::array used{ItemAmount{ItemNumbers::kMonsterPotion, 0}};
    for (Monster& monster : named) {
        if (!isSingle && call.player.HealthRate(monster) >= 1) continue;
        monster.healedAt = call.player.now;
        call.player.Save(monster);
        used.front().quantity++;
    }
    call.player.ChangeItem(ItemNumbers::kMonsterPotion, -used.front().quantity);
    return {{MonstersForItems::Monsters, ReplyTexts::Monsters(call.player, named)},
            {MonstersForItems::Items, ReplyTexts::Items(used)},
            {MonstersForItems::ItemTotals, ReplyTexts::ItemTotals(call.player, used)}};
}

/// A new monster out of shards of its kind, with a personality of its own.
Reply SetMonsterItemComposition(Call& call) {
    const int shard = call.form.Number("item_id");
    const Gains paid = call.player.Pay(std::array{ItemAmount{shard, Protocol::kShardsToSummon}});
    const Monster monster = call.player.AddMonster(shard - ItemNumbers::kShards);
    return {{MonstersForItems::Monsters, ReplyTexts::Monsters(call.player, std::span(&monster, 1))},
            {MonstersForItems::Items, ReplyTexts::Items(paid.items)},
            {MonstersForItems::ItemTotals, ReplyTexts::ItemTotals(call.player, paid.items)}};
}

/// Every kind is named, also those that the player has never had.
Reply GetUsersMonsterList(Call& call) {
    const std::map<int, int> met = call.player.MetKinds();
    return {Join(call.world.data.monsters, ";", [&met](const auto& kind) {
        const auto count = met.find(kind.first);
        return fmt::format("{},{}", kind.first, count == met.end() ? 0 : count->second);
    })};
}

}  // namespace

std::span<const Operation> MonsterOperations() {
    static const Operation kOperations[] = {
        {"get_dynamic_monster_item", {NumberField("bag_index", kAll, kAll)}, GetDynamicMonsterItem},
        {"get_beginner_monster", {NumberField("list_id", 1, 3)}, GetBeginnerMonster},
        {"set_online_remove_monster",
         {NumberField("monster_id", 1, 999), NumberField("bag_index", 1, Monster::kHighestBagIndex),
          TextField("hp_rate", 32)},
         SetOnlineRemoveMonster},
        {"set_monster_item_composition",
         {NumberField("item_id", ItemNumbers::kShards + 1, ItemNumbers::kLastShard)},
         SetMonsterItemComposition},
        {"get_users_monster_list", {NumberField("sort_id", 1, 1)}, GetUsersMonsterList},
        {"set_monster_hpfull",
         {TextField("bag_index_list", 4096), NumberField("item_id", MonsterCare::kHealMany, MonsterCare::kHealOne)},
         SetMonsterHpFull},
    };
    return kOperations;
}

}  // namespace Server
