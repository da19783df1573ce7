/*
 * Tests the trades in which a player hands in many things for one better: shards, hammers, shards
 * for a whole monster, and heroes. The fixture runs a test server with one player and fills the
 * bag through the server's own operations. Replies are compared as raw text, and quantities are
 * read again afterwards to see what was really taken. One test goes round the player and draws
 * heroes straight from the dice.
 */
#include <gmock/gmock.h>

#include "platform/text/Split.h"
#include "server/DataFolder.h"
#include "server/TestPlayer.h"
#include "server/state/Dice.h"
#include "server/tables/GameData.h"

namespace {

class Exchanges : public testing::Test {
protected:
    void Give(int item, int quantity) {
        player.Ask("set_item", {{"item_id", std::to_string(item)}, {"changed_quantity", std::to_string(quantity)}});
    }

    Server::GameServer server{{.isTest = true}};
    TestPlayer player{server};
};

// Monsters 1 and 2 are of rarity 1, 7 and 8 of rarity 2, 18 of rarity 3. Hammer 300 is plain, 305 good, 313 the best.

TEST_F(Exchanges, GiveOneBetterThingForMany) {
    struct Case {
        const char* operation;
        int item, quantity, wanted, units;
    };
    // Thirty shards of rarity 1 buy one of rarity 2, so 60 give 2; a hundred hammers buy one of
    // the next grade, so 200 give 2. No item appears in two cases, so the totals in reply[1] don't
    // mix with an earlier trade.
    for (const auto& [operation, item, quantity, wanted, units] :
         {Case{"exchange_piece", 5001, 60, 5007, 2}, Case{"exchange_hammer", 300, 100, 305, 1},
          Case{"exchange_hammer", 306, 200, 313, 2}}) {
        Give(item, quantity + 5);
        // The neighbouring item with quantity 0 must cost nothing and leave no trace in the reply.
        const auto reply = player.Ask(operation, {{"item_list", fmt::format("{},{};{},0", item, quantity, item + 1)},
                                                  {"change_item_id", std::to_string(wanted)}});
        EXPECT_EQ(reply[0], fmt::format("{},{};{},-{}", wanted, units, item, quantity));
        EXPECT_EQ(reply[1], fmt::format("{},{};{},5", wanted, units, item));
        EXPECT_EQ(player.Quantity(item), 5);
    }
}

TEST_F(Exchanges, RefuseWhatIsNoFairTrade) {
    // 5002 is left out, so that it alone fails for want of stock.
    for (const int item : {5001, 5007, 300, 5022}) Give(item, 1000);
    const auto refusal = [&](const char* operation, const char* list, const char* wanted) {
        return player.Refusal(operation, {{"item_list", list}, {"change_item_id", wanted}});
    };
    EXPECT_EQ(refusal("exchange_piece", "5001,31", "5007"), "that is not the price");
    EXPECT_EQ(refusal("exchange_piece", "", "5007"), "that is not the price");
    // 60 and -30 add up to a valid 30, so a check of the sum can't catch this; the negative
    // quantity itself has to be refused.
    EXPECT_EQ(refusal("exchange_piece", "5001,60;5007,-30", "5007"), "malformed list of quantities");
    EXPECT_EQ(refusal("exchange_piece", "5001,30", "5018"), "these shards don't buy that one");
    EXPECT_EQ(refusal("exchange_piece", "5002,30", "5007"), "You don't have enough of that.");
    EXPECT_EQ(refusal("exchange_hammer", "300,100", "313"), "these hammers don't buy that one");
    EXPECT_EQ(player.Refusal("exchange_monster", {{"item_list", "5022,199"}}), "that is not the price");
    EXPECT_EQ(player.Refusal("exchange_monster", {{"item_list", "5001,200"}}), "nobody calls this monster");
    EXPECT_EQ(player.Quantity(5001), 1000);
}

TEST_F(Exchanges, TakeNoLongerForAMillionHeroes) {
    const Server::GameData data = Server::ReadGameData(Server::DataFolder());
    constexpr int kCount = 1'000'000;
    int count = 0, best = 0;
    for (const auto& [hero, drawn] : Server::Dice::Heroes(data, kCount)) {
        count += drawn;
        best += data.Hero(hero)->rarity == 5 ? drawn : 0;
    }
    EXPECT_EQ(count, kCount);
    // Two percent are 20000 with a standard deviation of about 140, so chance practically never
    // exceeds the margin, while a rate of 2.2 percent would.
    EXPECT_NEAR(best, kCount * 2 / 100, 1000) << "two of a hundred";
}

TEST_F(Exchanges, CallAMonsterWithItsShards) {
    Give(5022, 210);
    const auto reply = player.Ask("exchange_monster", {{"item_list", "5022,200"}});
    EXPECT_EQ(reply[0], "5022,-200");
    EXPECT_EQ(reply[1], "5022,10");
    EXPECT_THAT(reply[2], testing::HasSubstr("\"MonsterNo\":22"));
}

TEST_F(Exchanges, TradeHeroesForAStranger) {
    // 3 + 2 + 3 + 2 heroes make the ten that buy one.
    const auto reply = player.Ask("exchange_hero", {{"hero_list", "1,3;2,2;4,3;7,2"}});
    EXPECT_EQ(Split(reply[0], ";").size(), 1U);
    EXPECT_THAT(reply[2], testing::HasSubstr("7,"));
    const std::string list = player.Ask("get_dynamic_hero_item", {{"hero_id", "-1"}})[0];
    int heroes = 0;
    for (const auto entry : Split(std::string_view(list), ";")) heroes += Part(entry, ",", 1);
    // Of 15 heroes at the start ten go and one comes, which leaves 6.
    EXPECT_EQ(heroes, 15 - 10 + 1);
    EXPECT_EQ(player.Refusal("exchange_hero", {{"hero_list", "1,10"}}), "You don't have enough of these heroes.");
}

}  // namespace
