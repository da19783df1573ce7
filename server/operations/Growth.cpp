/*
 * Raises the levels and skills of a player's monsters, changes their personality, merges them and
 * discards them. The handlers look a monster up by its place in the bag and work on a copy, so a
 * change to it lasts once Save has stored it. Pay comes before the change, and the Gains that it
 * returns fill the reply's price and items, while totals are read from the player afterwards.
 * Discarding runs the other way: refunds are collected while the monsters go and are given in one
 * step at the end.
 */
#include "protocol/Growth.h"

#include <algorithm>

#include "protocol/ItemNumbers.h"
#include "protocol/replies/Monsters.h"
#include "server/World.h"
#include "server/operations/Lists.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Amounts.h"
#include "server/state/GrowthCosts.h"
#include "server/state/Player.h"

namespace Server {

namespace {

// 16,384 characters shared by 3,000 entries leave about five for each, its separator included.
constexpr int kLongestList = 16 * 1024;  // some 3,000 monsters

// Wraps the one monster in a span, since ReplyTexts::Monsters takes a list. Nothing is copied, so
// the monster has to outlive the call.
std::string Json(const Player& player, const Monster& monster) {
    return ReplyTexts::Monsters(player, std::span(&monster, 1));
}

/// Levels and break-throughs are the same request; the monster's level decides what is paid.
Reply SetMonsterLevel(Call& call) {
    Monster monster = call.player.GetMonster(call.form.Number("bag_index"));
    const int steps = call.form.Number("add_level");
    // The cost is worked out from the level before the rise, so this has to stay ahead of the
    // addition below.
    const Gains paid = call.player.Pay(GrowthCosts::Levels(call.world.data, monster, steps));
    monster.level += steps;
    call.player.Save(monster);
    return {{LevelledMonster::Monster, Json(call.player, monster)},
            {LevelledMonster::Items, ReplyTexts::Items(paid.items)},
            {LevelledMonster::Price, ReplyTexts::Currencies(paid)},
            {LevelledMonster::CurrencyTotals, ReplyTexts::CurrencyTotals(call.player)},
            {LevelledMonster::ItemTotals, ReplyTexts::ItemTotals(call.player, paid.items)}};
}

Reply SetSkillLevelup(Call& call) {
    Monster monster = call.player.GetMonster(call.form.Number("bag_index"));
    // The form counts skills from 1 and the levels from 0, so skill 3 is entry 2. The reference
    // points into the local copy; raising it changes monster, which Save then stores.
    int& level = monster.skillLevels.at(static_cast<std::size_t>(call.form.Number("skill_index") - 1));
    // Paid at the level that the skill has now, before it goes up by one.
    const Gains paid = call.player.Pay(GrowthCosts::SkillLevel(monster, level));
    ++level;
    call.player.Save(monster);
    return {{MonstersForItems::Monsters, Json(call.player, monster)},
            {MonstersForItems::Items, ReplyTexts::Items(paid.items)},
            {MonstersForItems::ItemTotals, ReplyTexts::ItemTotals(call.player, paid.items)}};
}

/// The personality changes and keeps the level that it has reached.
Reply UseHammerItem(Call& call) {
    Monster monster = call.player.GetMonster(call.form.Number("bag_index"));
    // The form's range lets through numbers between the first and the last hammer; those without a
    // skill in the table are refused here.
    const auto hammer = call.world.data.hammerSkills.find(call.form.Number("item_id"));
    if (hammer == call.world.data.hammerSkills.end()) throw Refusal("no such hammer");
    // Tested before Pay, so that no hammer is used up for a personality that the monster has
    // already.
    if (monster.skills.at(Protocol::kPersonality) == hammer->second)
        throw Refusal(Text{"The monster has this personality already.", "魔物已經有這個個性了。"});
    // Pay is told what to take as a plain count, 1 for one hammer, where ChangeItem would need -1.
    const Gains used = call.player.Pay(std::array{ItemAmount{hammer->first, 1}});
    // The index needs no second check, since at() has tested the same one above.
    monster.skills[Protocol::kPersonality] = hammer->second;
    call.player.Save(monster);
    return {{HammeredMonster::Items, ReplyTexts::Items(used.items)},
            {HammeredMonster::ItemTotals, ReplyTexts::ItemTotals(call.player, used.items)},
            {HammeredMonster::Monster, Json(call.player, monster)}};
}

// The two lists run side by side: the monster at places[i] is looked up together with kinds[i], so
// their order matters.
Reply DiscardMonster(Call& call) {
    const std::vector<int> places = ReadNumbers(call.form.Text("bag_index"));
    const std::vector<int> kinds = ReadNumbers(call.form.Text("monster_id"));
    // Equal lengths keep kinds[i] within its list in the loop below.
    if (places.empty() || places.size() != kinds.size()) throw Refusal("malformed list of monsters");
    std::vector<ItemAmount> refunds;
    for (std::size_t i = 0; i < places.size(); ++i) {
        // Looked up one by one: a monster that is named twice is gone the second time.
        const Monster monster = call.player.GetMonster(places[i], kinds[i]);
        // The refund is worked out from the monster as it stands in the bag, and noted before the
        // monster is removed.
        std::ranges::copy(GrowthCosts::Refund(call.world.data, monster), std::back_inserter(refunds));
        call.player.Remove(monster);
    }
    // Several monsters can refund the same item, so the list goes through Merged before it is
    // given and reported.
    const Gains gains = call.player.Give(Merged(refunds));
    return {{DiscardedMonsters::Items, ReplyTexts::Items(gains.items)},
            {DiscardedMonsters::ItemTotals, ReplyTexts::ItemTotals(call.player, gains.items)},
            {DiscardedMonsters::Currencies, ReplyTexts::Currencies(gains)},
            {DiscardedMonsters::CurrencyTotals, ReplyTexts::CurrencyTotals(call.player)}};
}

/// The monsters that are taken up are named by their places in the bag.
Reply SetMonsterMerge(Call& call) {
    const Monster base = call.player.GetMonster(call.form.Number("bag_index"));
    const int result = call.form.Number("monster_id");
    const auto& recipes = call.world.data.merges;
    // The recipe must fit both the base and the wanted result; the base alone wouldn't tell which
    // result is meant.
    const auto recipe = std::ranges::find_if(recipes, [&](const MonsterMergeData& merge) {
        return merge.MonsterNo == base.kind && merge.NewMonsterNo == result;
    });
    if (recipe == recipes.end()) throw Refusal("no such recipe");
    const std::vector<int> places = ReadNumbers(call.form.Text("material_list"));
    // Materials are matched by position: the first place must hold the recipe's first monster, and
    // so on. The equal size also keeps the index below within the recipe.
    if (places.size() != recipe->NeedMonsterItems.size()) throw Refusal("the recipe needs other monsters");
    const Gains paid = call.player.Pay(std::array{ItemAmount{ItemNumbers::kCoins, Protocol::kMergeCoins}});
    // The base goes before the materials are looked up, and these go one at a time, so one monster
    // can't fill two parts of the recipe.
    call.player.Remove(base);
    for (std::size_t i = 0; i < places.size(); ++i)
        call.player.Remove(call.player.GetMonster(places[i], recipe->NeedMonsterItems[i].NeedMonsterNo));
    // The result is made from its kind alone; the base's level, skills and personality aren't
    // handed over.
    const Monster monster = call.player.AddMonster(result);
    return {{MergedMonster::Monster, Json(call.player, monster)},
            {MergedMonster::Price, ReplyTexts::Currencies(paid)},
            {MergedMonster::CurrencyTotals, ReplyTexts::CurrencyTotals(call.player)}};
}

}  // namespace

// Fields with a single allowed value, such as use_item_quantity from 0 to 0 or the skill's
// add_level from 1 to 1, are settled by these ranges, and the handlers don't read them.
std::span<const Operation> GrowthOperations() {
    static const Operation kOperations[] = {
        {"set_monster_level",
         {NumberField("bag_index", 1, Monster::kHighestBagIndex), NumberField("add_level", 1, Protocol::kHighestLevel),
          NumberField("use_item_quantity", 0, 0)},
         SetMonsterLevel},
        {"set_skill_levelup",
         {NumberField("bag_index", 1, Monster::kHighestBagIndex), NumberField("skill_index", 1, 3),
          NumberField("add_level", 1, 1), NumberField("use_item", 0, 0)},
         SetSkillLevelup},
        {"use_hammer_item",
         {NumberField("item_id", ItemNumbers::kFirstHammer, ItemNumbers::kLastHammer),
          NumberField("bag_index", 1, Monster::kHighestBagIndex)},
         UseHammerItem},
        {"set_monster_merge",
         {NumberField("bag_index", 1, Monster::kHighestBagIndex), TextField("material_list", 64),
          NumberField("monster_id", 1, 999)},
         SetMonsterMerge},
        {"discard_monster",
         {TextField("bag_index", kLongestList), TextField("monster_id", kLongestList)},
         DiscardMonster},
    };
    return kOperations;
}

}  // namespace Server
