/*
 * Plays the game's requests against a server of its own and checks what the player then owns:
 * money, items, the ruler's level, monsters and rooms. Nearly every test makes a GameServer and a
 * TestPlayer, then compares reply fields from Ask, or the text from Refusal, with an earlier reply
 * or with the tables from Data(). The order of requests within a test matters, as each builds on
 * what the earlier ones left behind. Where time counts, the server's clock is stopped and moved by
 * hand. One test does without requests and works on a World and a Player directly.
 */
#include <gtest/gtest.h>

#include "platform/text/Split.h"
#include "server/DataFolder.h"
#include "server/ServerClock.h"
#include "server/TestPlayer.h"
#include "server/World.h"
#include "server/operations/FallenHeroes.h"
#include "server/state/Player.h"
#include "server/tables/GameData.h"

namespace {

using namespace std::chrono_literals;

// Reads the tables at the first call and hands out the same object from then on, so that tests can
// look up teams and rarities without reading the folder again.
const Server::GameData& Data() {
    static const Server::GameData data = Server::ReadGameData(Server::DataFolder());
    return data;
}

// Both amounts are changes and not totals, so a payment is negative: Spend(-1000, 0) pays 1000
// coins.
TestPlayer::Fields Spend(int coins, int diamonds) {
    return {{"change_coin", std::to_string(coins)}, {"change_diamond", std::to_string(diamonds)}, {"use_type", "99"}};
}
// The quantity is a change too: Item(24, -1) uses up one of item 24.
TestPlayer::Fields Item(int item, int change) {
    return {{"item_id", std::to_string(item)}, {"changed_quantity", std::to_string(change)}};
}

TEST(Wallet, IsOnlySpentFromAndNeverOverdrawn) {
    const Server::GameServer server;
    TestPlayer player(server);
    const int coins = player.Coins(), diamonds = player.Diamonds();
    // Even a single coin can't be added here, on a server without isTest. The Drawing fixture,
    // which sets isTest, adds diamonds by the same request.
    player.Refusal("set_currency", Spend(1, 0));
    // Asks for one diamond more than there is, so the whole request must fail and the coin beside
    // it must stay.
    player.Refusal("set_currency", Spend(-1, -diamonds - 1));
    EXPECT_EQ(player.Coins(), coins) << "one half of a refused payment was taken";
    // The limit is inclusive: paying out every coin succeeds, leaves 0 and doesn't touch the
    // diamonds.
    EXPECT_EQ(player.Ask("set_currency", Spend(-coins, 0)).front(), "0;0;" + std::to_string(diamonds));
}

TEST(Items, ChangeOnlyAsTheGameNeedsIt) {
    const Server::GameServer server;
    TestPlayer player(server);
    const int tickets = player.Quantity(24);
    // Item 24 is refused both when one is added and when two are taken at once; the loop after the
    // cases takes them singly, which is allowed.
    const struct {
        int item, change;
        const char* refusal;
    } cases[] = {{24, 1, "no such change"},     {24, -2, "no such change"},     {13, 1, "no such change"},
                 {900003, 1, "no such change"}, {800000, -1, "no such change"}, {602, 1, "the room type isn't paid"}};
    for (const auto& [item, change, refusal] : cases) {
        EXPECT_EQ(player.Refusal("set_item", Item(item, change)), refusal) << item << " " << change;
    }
    // Empties the stock one by one, so that the next request, correct in its form, fails only for
    // want of tickets.
    for (int i = 0; i < tickets; ++i) player.Ask("set_item", Item(24, -1));
    EXPECT_EQ(player.Refusal("set_item", Item(24, -1)), "You don't have enough of that.");

    EXPECT_EQ(player.Ask("set_item", Item(800000, 1)).front(), "800000;1");
    EXPECT_EQ(player.Ask("set_item", Item(800000, 1)).front(), "800000;1") << "progress is noted once";
    EXPECT_EQ(player.Ask("set_item", Item(601, 1)).front(), "601;1") << "asked for by every new game";
}

TEST(Items, IncludeRoomTypesThatArePaid) {
    const Server::GameServer server;
    TestPlayer player(server);
    // Ends only because chests bring coins; 1000 is the price paid below.
    while (player.Coins() < 1000) {
        player.Ask("get_online_Incremental_item", {{"hero_list", "1,6"}, {"monster_hp_info", ""}});
    }
    player.Ask("set_currency", Spend(-1000, 0));
    const int coins = player.Coins();
    // The same payment while the first hasn't been used for a room type yet. It succeeds but must
    // take nothing.
    player.Ask("set_currency", Spend(-1000, 0));
    EXPECT_EQ(player.Coins(), coins) << "the answer to the payment was lost, so the game pays again";
    // Two payments were sent but one was taken, so it covers one room type: 602 is granted, and
    // 603 is refused.
    EXPECT_EQ(player.Ask("set_item", Item(602, 1)).front(), "602;1");
    EXPECT_EQ(player.Refusal("set_item", Item(603, 1)), "the room type isn't paid");
}

TEST(Ruler, RisesAsFarAsItsExperienceReaches) {
    const Server::GameServer server;
    TestPlayer player(server);
    const auto header = player.Ask("get_header_info");
    // Of these parts the test uses the first as the level, the third as the experience and the
    // fourth as a mark, which is 1 in the reply that raises the ruler and 0 otherwise. Field 6 of
    // a chest's reply has the same layout.
    EXPECT_EQ(header[2], "1,40,0,0,0");
    EXPECT_EQ(player.Ask("get_kinglevelup_info")[2], "1,40,0,0,0") << "nothing to raise yet";

    for (const char* wave : {"1,100", "1,0"})
        EXPECT_EQ(player.Refusal("get_online_Incremental_item", {{"hero_list", wave}, {"monster_hp_info", ""}}),
                  "no such wave of heroes");
    // A chest of the home dungeon brings experience without raising the ruler.
    int experience = 0;
    while (experience < 160) {
        const auto chest = player.Ask("get_online_Incremental_item", {{"hero_list", "1,6"}, {"monster_hp_info", ""}});
        // Must be an ASSERT: if a chest brought no experience, the loop would never reach 160.
        ASSERT_GT(Part(chest[5], ",", 0), experience);
        experience = Part(chest[5], ",", 0);
        EXPECT_EQ(Part(chest[6], ",", 0), 1);
        EXPECT_EQ(Part(chest[6], ",", 2), experience);
    }
    const int diamonds = player.Diamonds();
    const auto raised = player.Ask("get_kinglevelup_info");
    EXPECT_GE(Part(raised[2], ",", 0), 3);
    EXPECT_EQ(Part(raised[2], ",", 3), 1);
    int granted = 0;
    // Adds up the entries of item 99, the diamonds, and skips the rest: "99,20;5,3;99,20" would
    // give 40.
    for (const auto& entry : Split(raised[3], ";")) granted += Part(entry, ",", 0) == 99 ? Part(entry, ",", 1) : 0;
    EXPECT_EQ(player.Diamonds(), diamonds + granted);
    // From level 1 to level 3 or more the ruler rises at least twice, hence 2 * 20 = 40 diamonds
    // or more.
    EXPECT_GE(granted, 2 * 20) << "every level on the way pays";
    EXPECT_EQ(Part(player.Ask("get_kinglevelup_info")[2], ",", 3), 0);
}

TEST(Ruler, GetsMoreFromTheHomeDungeonWithTheRightTreasures) {
    const Server::GameServer server({.isTest = true});
    TestPlayer player(server);
    // Opens one chest and returns its coins and experience. The comparisons below rest on equal
    // requests bringing equal amounts as long as the ruler's treasures stay the same.
    const auto chest = [&] {
        const auto reply = player.Ask("get_online_Incremental_item", {{"hero_list", "1,6"}, {"monster_hp_info", ""}});
        return std::pair(Part(reply[1], ";", 0), std::stoi(reply[2]));
    };
    const auto [coins, experience] = chest();
    for (const char* treasure : {"519", "520"}) {
        player.Ask("set_item", {{"item_id", treasure}, {"changed_quantity", "1000"}});
        // Sends ten requests, for 0 to 9 inclusive, each asking for one level more.
        for (int level = 0; level <= 9; ++level)
            player.Ask("set_treasure", {{"treasure_id", treasure}, {"changed_quantity", "0"}, {"changed_level", "1"}});
    }
    EXPECT_EQ(chest(), std::pair(coins, experience)) << "they stand in the treasury";
    // The ruler's array names the treasures 19 and 20, which the item and treasure requests above
    // call 519 and 520. A 0 leaves a place empty.
    player.Ask("set_king_status",
               {{"treasure_id_array", "19,20,0,0,0,0"}, {"king_costume_id", "400"}, {"king_dead", "0"}});
    // Whole numbers are rounded down, so the multiplication has to come first: 5 * 130 / 100 is 6,
    // whereas 130 / 100 * 5 would be 5.
    EXPECT_EQ(chest(), std::pair(coins * 150 / 100, experience * 130 / 100)) << "at the highest level";
    player.Ask("set_king_status",
               {{"treasure_id_array", "0,20,0,0,0,0"}, {"king_costume_id", "400"}, {"king_dead", "0"}});
    // Without 19 the coins fall back to the first amount while the experience keeps its 30 percent
    // more, so 19 works on coins and 20 on experience.
    EXPECT_EQ(chest(), std::pair(coins, experience * 130 / 100)) << "each has an effect of its own";
}

TEST(Ruler, GetsNoChestsWithoutHeroes) {
    const Server::GameServer server;
    TestPlayer player(server);
    const TestPlayer::Fields chest = {{"hero_list", "1,6"}, {"monster_hp_info", ""}};
    for (int i = 0; i < 20; ++i) player.Ask("get_online_Incremental_item", chest);
    EXPECT_EQ(player.Refusal("get_online_Incremental_item", chest), "the next heroes are still on their way");
    // An empty hero list asks for no chest and is still accepted, right after the twenty-first
    // chest was refused.
    player.Ask("get_online_Incremental_item", {{"hero_list", ""}, {"monster_hp_info", ""}});
}

TEST(Clock, ThatWasWrongHoldsUpNothing) {
    Server::GameServer server({.isTest = true});
    const auto now = *Dates::Read("2026-12-25 06:00:00");
    // Whatever is noted until the clock is stopped again bears a date a year ahead of the later
    // requests.
    server.Clock().Stop(now + 24h * 365);
    TestPlayer player(server);
    player.Ask("get_beginner_monster", {{"list_id", "1"}});
    const std::string kind = std::to_string(Data().starterTeams[0].front().kind);
    player.Ask("set_item", Item(900003, 1));
    player.Ask("get_offline_Incremental_item", {{"gate_id", "1"}});
    player.Ask("set_online_remove_monster", {{"monster_id", kind}, {"bag_index", "1"}, {"hp_rate", "0.1"}});
    player.Ask("set_purchase_info", {{"purchase_id", "100"}, {"order_number", "a"}});
    server.Clock().Stop(now);
    // A player made after the clock was put right is the measure: the purchase dated a year ahead
    // must not show in the shop of this week.
    EXPECT_EQ(player.Ask("get_shop_info"), TestPlayer(server).Ask("get_shop_info")) << "a pack of that week";
    player.Ask("get_offline_Incremental_list", {{"gate_id", "1"}});
    server.Clock().Advance(24h);
    player.Ask("get_offline_Incremental_item", {{"gate_id", "1"}});
    const std::string monsters = player.Ask("get_dynamic_monster_item", {{"bag_index", "-1"}})[0];
    // Looks for a rate that begins with "0.", as one between 0 and 1 does. The monster was hurt a
    // year ahead, yet one day after the correction it has to be well.
    EXPECT_EQ(monsters.find(R"("HealthPointRate":0.)"), std::string::npos) << "after a day of rest";
}

TEST(Heroes, ThatNobodyHasLeaveNothingBehind) {
    Server::World world{Server::ServerSettings{}};
    Server::Player player(world.database, world.data, Server::CreateAccount(world.database, NewGuid(), {}), {});
    player.ChangeHero(1, 3);
    // Three of hero 1 less one leaves 2, while 777, of which there were none, stays at 0 and
    // doesn't go below.
    EXPECT_EQ(Server::LoseHeroes(player, "1,1;777,1"), "1,2;777,0");
    // Only hero 1 may have a row. One kept for 777, even with a quantity of 0, would make the
    // count 2.
    auto rows = world.database.Query("SELECT count(*) FROM heroes");
    ASSERT_TRUE(rows.Next());
    EXPECT_EQ(rows.Int(0), 1);
}

TEST(Monsters, OfTheFirstTeamComeOnce) {
    const Server::GameServer server;
    TestPlayer player(server);
    // Lists are counted from 1 and starterTeams from 0, so list 2 is starterTeams[1].
    const std::string team = player.Ask("get_beginner_monster", {{"list_id", "2"}}).front();
    EXPECT_EQ(Split(team, "@").size(), Data().starterTeams[1].size());
    // Asking for another list later brings the first team again. The count below shows that no
    // second team was added.
    EXPECT_EQ(player.Ask("get_beginner_monster", {{"list_id", "3"}}).front().substr(0, 40), team.substr(0, 40));
    EXPECT_EQ(Split(player.Ask("get_dynamic_monster_item", {{"bag_index", "-1"}}).front(), "@").size(),
              Data().starterTeams[1].size());
}

TEST(Monsters, RestUntilTheyAreWell) {
    Server::GameServer server({.isTest = true});
    server.Clock().Stop(*Dates::Read("2025-03-01 12:00:00"));
    TestPlayer player(server);
    player.Ask("get_beginner_monster", {{"list_id", "1"}});
    const int kind = Data().starterTeams[0].front().kind;
    const auto monster = [&] { return player.Ask("get_dynamic_monster_item", {{"bag_index", "-1"}}).front(); };
    const auto has = [&](const std::string& member) { return monster().find(member) != std::string::npos; };

    // Each entry holds kind, bag index and health rate. The second names bag index 77, far beyond
    // the team, and must not keep the first from being noted.
    player.Ask("get_online_Incremental_item",
               {{"hero_list", ""}, {"monster_hp_info", std::to_string(kind) + ",1,0.25;5,77,1"}});
    // The rest is an hour per star for the whole health, and in proportion for a part of it. With
    // 0.25 left three quarters are missing, so a rarity of 2 would give 2 * 3600 * 3 / 4 = 5400
    // seconds.
    const int rest = Data().Monster(kind)->rarity * 3600 * 3 / 4;
    EXPECT_TRUE(has(R"("HealthPointRate":0.25,"TimeRemaining":)" + std::to_string(rest))) << monster();
    // Exactly the announced time has to be enough, without a second more.
    server.Clock().Advance(std::chrono::seconds(rest));
    EXPECT_FALSE(has(R"("HealthPointRate":0.)"));

    player.Ask("set_online_remove_monster",
               {{"monster_id", std::to_string(kind)}, {"bag_index", "1"}, {"hp_rate", "0"}});
    // A rate of zero is written without a decimal point, so this search ends in a comma where the
    // one for fractions ends in a point.
    EXPECT_TRUE(has(R"("HealthPointRate":0,)"));
    player.Ask("set_item", Item(33, 2));
    const int remedies = player.Quantity(33);
    const auto healed = player.Ask("set_monster_hpfull", {{"bag_index_list", "1,2"}, {"item_id", "1"}});
    EXPECT_EQ(healed[1], "33,1") << "only one of the two was hurt";
    EXPECT_EQ(healed[2], "33," + std::to_string(remedies - 1));
    EXPECT_FALSE(has(R"("HealthPointRate":0,)"));
    // Both monsters are well by now, so the repeated request must give the same monsters and take
    // no second remedy.
    const auto again = player.Ask("set_monster_hpfull", {{"bag_index_list", "1,2"}, {"item_id", "1"}});
    EXPECT_EQ(again[0], healed[0]) << "the first reply may have been lost";
    EXPECT_EQ(again[2], healed[2]);
    // Here a remedy is taken although the server holds the monster to be well: with item_id 2 the
    // game reports a fall the server never heard of.
    EXPECT_EQ(player.Ask("set_monster_hpfull", {{"bag_index_list", "1"}, {"item_id", "2"}})[1], "33,1")
        << "it fell while there was no connection";
}

TEST(Rooms, ComeBackAsTheyWereSet) {
    const Server::GameServer server;
    TestPlayer player(server);
    player.Ask("get_beginner_monster", {{"list_id", "1"}});
    const std::string first = "1," + std::to_string(Data().starterTeams[0][0].kind);
    const std::string second = "2," + std::to_string(Data().starterTeams[0][1].kind);
    const auto rooms = [&] { return player.Ask("get_bossbattle_room_info", {{"target_id", player.userId}}); };
    EXPECT_EQ(rooms()[0], "0,5;1,5;2,5");
    EXPECT_EQ(rooms()[2], "0,0;0,0;0,0;0,0;0,0;0,0");

    // An entry has six parts: two for the base, then bag index and kind, which first and second
    // supply, and two for the position.
    const std::string placed = "0,0," + first + ",0,-4.3;0,3," + second + ",-3.25,-1.2";
    // Four rooms are sent, but the reply lists three: the entry "3,5" is accepted and doesn't
    // show.
    player.Ask("set_bossbattle_room_info", {{"room_list", "0,1;1,5;2,5;3,5"}, {"monster_list", placed}});
    EXPECT_EQ(rooms()[0], "0,1;1,5;2,5");
    EXPECT_EQ(rooms()[1], placed);

    const struct {
        const char* what;
        std::string roomList, monsterList;
    } cases[] = {
        {"a room type not owned", "0,2", ""},
        {"no such floor", "7,5", ""},
        {"another player's monster", "", "0,0,9,1,0,0"},
        {"another kind", "", "0,0,1,999,0,0"},
        {"one monster twice", "", "0,0," + first + ",0,0;0,1," + first + ",0,0"},
        {"one base twice", "", "0,0," + first + ",0,0;0,0," + second + ",0,0"},
        {"nowhere", "", "0,0," + first + ",nan,0"},
        {"a short entry", "", "0,0," + first + ",1"},
    };
    // Both lists are read back after each refusal, as a request that is wrong in one part must not
    // change the other either.
    for (const auto& [what, roomList, monsterList] : cases) {
        player.Refusal("set_bossbattle_room_info", {{"room_list", roomList}, {"monster_list", monsterList}});
        EXPECT_EQ(rooms()[0], "0,1;1,5;2,5") << what;
        EXPECT_EQ(rooms()[1], placed) << what;
    }
    player.Refusal("get_bossbattle_room_info", {{"target_id", "3b9ac9fe"}});
}

}  // namespace
