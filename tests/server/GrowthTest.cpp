/*
 * Tests how monsters grow and change hands: levels, skills, personalities, letting go, making one
 * from shards and merging. The fixture gives the player the first starter team, whose first
 * monster sits at bag index 1, and enough items and coins that a refusal isn't caused by poverty.
 * Expected prices and kinds come from the same game data and growth rules that the program uses,
 * so that tests follow a change of the tables. Many tests first provoke refusals and then check
 * that the valid request still works.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "platform/text/Split.h"
#include "protocol/GrowthRules.h"
#include "server/DataFolder.h"
#include "server/TestPlayer.h"
#include "server/tables/GameData.h"

namespace {

class Growth : public testing::Test {
protected:
    // The team has to be chosen first, since the requests of the tests refer to its bag indices.
    // All members are already initialized here, so kShards can be used.
    Growth() {
        player.Ask("get_beginner_monster", {{"list_id", "1"}});
        for (const int item : {13, 14, 15, 16, 17, kShards}) Grant(item, 5000);
        player.Ask("set_currency", {{"change_coin", "1000000"}, {"change_diamond", "0"}, {"use_type", "99"}});
    }
    // A change, not a total: a negative quantity takes items away.
    void Grant(int item, int quantity) {
        player.Ask("set_item", {{"item_id", std::to_string(item)}, {"changed_quantity", std::to_string(quantity)}});
    }
    static TestPlayer::Fields Levels(int steps) {
        return {{"bag_index", "1"}, {"add_level", std::to_string(steps)}, {"use_item_quantity", "0"}};
    }
    static TestPlayer::Fields Skill(int slot) {
        return {{"bag_index", "1"}, {"skill_index", std::to_string(slot)}, {"add_level", "1"}, {"use_item", "0"}};
    }

    const Server::GameData data = Server::ReadGameData(Server::DataFolder());
    // Members are initialized in the order of their declaration: kind reads data and kShards reads
    // kind, so these three must stay in this order. The shards of monster n are item 5000 + n.
    const int kind = data.starterTeams[0][0].kind;
    const int kShards = 5000 + kind;
    Server::GameServer server{{.isTest = true}};
    TestPlayer player{server};
};

TEST_F(Growth, IsPaidLevelByLevelUpToTheLimit) {
    const int level = data.starterTeams[0][0].level, rarity = data.Monster(kind)->rarity;
    // Leaves at least three levels to climb, so that the price is a sum over several levels.
    ASSERT_LT(level, 8);
    const auto [coins, stones] = GrowthRules::PriceOfLevels(rarity, level, 10);
    // One level beyond the limit of 10 is refused as a whole. From level 5, for example, 6 steps
    // are too many and 5 are accepted.
    player.Refusal("set_monster_level", Levels(11 - level));
    const int before = player.Coins();
    const auto grown = player.Ask("set_monster_level", Levels(10 - level));
    EXPECT_EQ(nlohmann::json::parse(grown[0])["Level"], 10);
    EXPECT_EQ(grown[1], "13," + std::to_string(stones));
    EXPECT_EQ(grown[2], std::to_string(coins) + ";0");
    EXPECT_EQ(player.Coins(), before - coins);

    // At the limit a single step means something else: it raises the limit from 10 to 20 and is
    // paid in shards and items instead of coins. Two steps at once can't be combined with that.
    player.Refusal("set_monster_level", Levels(2));
    const auto broken = player.Ask("set_monster_level", Levels(1));
    EXPECT_EQ(nlohmann::json::parse(broken[0])["LevelMaxLimit"], 20);
    EXPECT_EQ(broken[2], "0;0");
    const auto price = GrowthRules::PriceOfBreakThough(rarity, 10);
    int paid = 0;
    // Each entry is an item and its quantity. Only the sum is compared, so the order of the
    // entries doesn't matter.
    for (const auto& entry : Split(broken[1], ";")) paid += Part(entry, ",", 1);
    EXPECT_EQ(paid, price.shards + price.items);
}

TEST_F(Growth, OfSkillsEndsAtLevelTen) {
    const int shards = player.Quantity(kShards);
    // Nine steps lead from level 1 to 10 and cost 90 shards in all. The tenth request must fail
    // without taking any.
    for (int level = 1; level < 10; ++level) player.Ask("set_skill_levelup", Skill(2));
    EXPECT_EQ(player.Quantity(kShards), shards - 90);
    EXPECT_EQ(player.Refusal("set_skill_levelup", Skill(2)), "The skill has reached the highest level.");
    EXPECT_EQ(player.Quantity(kShards), shards - 90);
}

TEST_F(Growth, ChangesAPersonalityWithItsHammer) {
    // The last hammer of the table and the skill it brings; the skill ends up in the third place
    // of the monster's list.
    const auto& [hammer, skill] = *data.hammerSkills.rbegin();
    const TestPlayer::Fields use = {{"item_id", std::to_string(hammer)}, {"bag_index", "1"}};
    EXPECT_EQ(player.Refusal("use_hammer_item", use), "You don't have enough of that.");
    Grant(hammer, 2);
    EXPECT_EQ(nlohmann::json::parse(player.Ask("use_hammer_item", use)[2])["SkillSerialNumbers"][2], skill);
    // The monster has this skill by now, so a second hammer would be wasted; the refusal leaves it
    // in the bag.
    player.Refusal("use_hammer_item", use);
    EXPECT_EQ(player.Quantity(hammer), 1);
}

TEST_F(Growth, ComesBackInPartWhenMonstersAreLetGo) {
    const std::string kinds = std::to_string(kind) + "," + std::to_string(data.starterTeams[0][1].kind);
    // Puts the monster with bag index 1 into a room, so that the end of the test can see it vanish
    // from there too.
    player.Ask("set_bossbattle_room_info",
               {{"room_list", ""}, {"monster_list", "0,0,1," + std::to_string(kind) + ",0,0"}});
    const int shards = player.Quantity(kShards);
    // The same monster named twice mustn't be paid for twice.
    player.Refusal("discard_monster",
                   {{"bag_index", "1,1"}, {"monster_id", std::to_string(kind) + "," + std::to_string(kind)}});
    // One good index beside an unknown one: the request fails as a whole, and the good one isn't
    // let go either.
    player.Refusal("discard_monster", {{"bag_index", "1,9"}, {"monster_id", kinds}});
    EXPECT_EQ(player.Quantity(kShards), shards);
    player.Ask("discard_monster", {{"bag_index", "1,2"}, {"monster_id", kinds}});
    EXPECT_GE(player.Quantity(kShards), shards + 10);
    EXPECT_EQ(player.Ask("get_dynamic_monster_item", {{"bag_index", "-1"}})[0], "");
    EXPECT_EQ(player.Ask("get_bossbattle_room_info", {{"target_id", player.userId}})[1], "");
}

TEST_F(Growth, BeginsWithTwentyShardsAndIsRememberedInTheAlbum) {
    const auto merge = [&] {
        return player.Ask("set_monster_item_composition", {{"item_id", std::to_string(kShards)}});
    };
    const int shards = player.Quantity(kShards);
    const auto born = nlohmann::json::parse(merge()[0]);
    EXPECT_EQ(born["MonsterNo"], kind);
    // The two starters hold the places 1 and 2.
    EXPECT_EQ(born["BagIndex"], 3);
    EXPECT_EQ(born["Level"], 1);
    EXPECT_EQ(player.Quantity(kShards), shards - 20);
    // Brings the stock to exactly 19, one short of the price. With 4980 left the change is -4961.
    Grant(kShards, 19 - player.Quantity(kShards));
    player.Refusal("set_monster_item_composition", {{"item_id", std::to_string(kShards)}});
    player.Refusal("set_monster_item_composition", {{"item_id", "5997"}});

    player.Ask("discard_monster", {{"bag_index", "3"}, {"monster_id", std::to_string(kind)}});
    // The added semicolons let every entry be searched for with both its borders; otherwise "1,2"
    // would also be found in "11,2".
    const std::string met = ";" + player.Ask("get_users_monster_list", {{"sort_id", "1"}})[0] + ";";
    EXPECT_THAT(met, testing::HasSubstr(";" + std::to_string(kind) + ",2;"));
    EXPECT_THAT(met, testing::HasSubstr(";999,0;"));
}

TEST_F(Growth, MergesMonstersAfterARecipe) {
    // Looks for a recipe that starts from the first starter. The asserts guard the dereference and
    // the single material that the requests below rely on.
    const auto recipe = std::ranges::find(data.merges, kind, &MonsterMergeData::MonsterNo);
    ASSERT_NE(recipe, data.merges.end());
    ASSERT_EQ(recipe->NeedMonsterItems.size(), 1);
    const auto fields = [&](const char* materials, int result) {
        return TestPlayer::Fields{
            {"bag_index", "1"}, {"material_list", materials}, {"monster_id", std::to_string(result)}};
    };
    player.Refusal("set_monster_merge", fields("2", recipe->NewMonsterNo));
    // The material is made from 20 shards and lands at bag index 3.
    const int shards = 5000 + recipe->NeedMonsterItems[0].NeedMonsterNo;
    Grant(shards, 20);
    player.Ask("set_monster_item_composition", {{"item_id", std::to_string(shards)}});
    const int coins = player.Coins();
    // In turn: one material too many, the monster as its own material, and a result that doesn't
    // belong to the recipe. None may cost coins.
    player.Refusal("set_monster_merge", fields("3,2", recipe->NewMonsterNo));
    player.Refusal("set_monster_merge", fields("1", recipe->NewMonsterNo));
    player.Refusal("set_monster_merge", fields("3", 63));
    EXPECT_EQ(player.Coins(), coins);

    const auto born = nlohmann::json::parse(player.Ask("set_monster_merge", fields("3", recipe->NewMonsterNo))[0]);
    EXPECT_EQ(born["MonsterNo"], recipe->NewMonsterNo);
    EXPECT_EQ(born["Level"], 1);
    EXPECT_EQ(player.Coins(), coins - 100);
    const auto left = player.Ask("get_dynamic_monster_item", {{"bag_index", "-1"}})[0];
    // Of three monsters the base and the material are used up and the new one is added, which
    // leaves two.
    EXPECT_EQ(Split(left, "@").size(), 2);
}

}  // namespace
