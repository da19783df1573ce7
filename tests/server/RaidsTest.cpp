/*
 * Plays raids on other rulers' dungeons through a test server. A raid takes an opponent from the
 * list of the day, pays with a ticket, reports a result for a floor and goes on until the ruler's
 * own floor has fallen. The reports decide about coins, diamonds, missions and the history from
 * which the raided player may take revenge. Some tests raid the opponents that a lone player
 * finds, others let a second player settle on the same server.
 */
#include <gmock/gmock.h>

#include "platform/text/Split.h"
#include "server/DataFolder.h"
#include "server/ServerClock.h"
#include "server/TestPlayer.h"
#include "server/tables/GameData.h"

namespace {

using testing::HasSubstr;
using testing::SizeIs;

class RaidsTest : public testing::Test {
protected:
    // The columns of a row in the opponents' list. The enum is unscoped so that its names can be
    // used as an index directly.
    enum Column { Ruler, Name, Floor, Floors, Strength, Flag, Costume };

    // Two tickets, item 25, are enough for two raids. Tests that run out of them count on this
    // number.
    RaidsTest() { player.Ask("set_item", {{"item_id", "25"}, {"changed_quantity", "2"}}); }

    // Takes a list apart into rows at the semicolons and into cells at the commas: "a,b;c,d"
    // becomes two rows of two cells.
    static std::vector<std::vector<std::string>> Rows(const std::string& list) {
        std::vector<std::vector<std::string>> rows;
        for (const auto& row : SplitFilled(std::string(list), ";")) rows.push_back(Split(std::string(row), ","));
        return rows;
    }
    std::vector<std::vector<std::string>> Opponents() {
        // Without a refresh the server gives the list that the player already has for the day.
        return Rows(player.Ask("get_pvp_user_list", {{"refresh", "0"}})[0]);
    }
    // A time of 0 reports a defeat, a time above it a victory. The revenge flag must stay the last
    // field, since a test removes it with pop_back.
    static TestPlayer::Fields Result(const std::string& ruler, const std::string& time,
                                     const std::string& monsters = "", const std::string& heroes = "",
                                     bool isRevenge = false) {
        return {{"target_id", ruler},  {"clear_time", time}, {"monster_id_list", monsters},
                {"hero_list", heroes}, {"trap_list", ""},    {"revenge_flag", isRevenge ? "1" : "0"}};
    }

    /// Its first monster defends the ruler's floor, and others find it under its name.
    static std::string Settle(TestPlayer& ruler, const std::string& name) {
        const std::string team = ruler.Ask("get_beginner_monster", {{"list_id", "1"}})[0];
        // Reads the number behind the first place where the key occurs, which belongs to the first
        // monster; stoi stops at the first character that is no digit.
        const auto number = [&](std::string_view key) { return std::stoi(team.substr(team.find(key) + key.size())); };
        const std::string guard = fmt::format("{},{}", number("\"BagIndex\":"), number("\"MonsterNo\":"));
        Place(ruler, "0,0," + guard + ",0,-4");
        ruler.Ask("set_name", {{"name", name}});
        // Bag index and monster number, so that a test can name the same monster among the fallen.
        return guard;
    }
    // Sends the complete list of monsters, so an empty one takes them all off their floors.
    static void Place(TestPlayer& ruler, const std::string& monsters) {
        ruler.Ask("set_bossbattle_room_info", {{"room_list", ""}, {"monster_list", monsters}});
    }

    Server::GameServer server{{.isTest = true}};
    TestPlayer player{server};
};

TEST_F(RaidsTest, ALonePlayerFindsOpponentsAndTakesADungeonFloorByFloor) {
    const auto opponents = Opponents();
    ASSERT_THAT(opponents, SizeIs(6));
    EXPECT_EQ(Opponents(), opponents) << "the list stays for the day";
    // Needs a dungeon with more than one floor, or the step from one floor to the next would not
    // be tested.
    const auto deep = std::ranges::find_if(opponents, [](const auto& row) { return row[Floors] != "1"; });
    ASSERT_NE(deep, opponents.end());
    const std::string ruler = (*deep)[Ruler];
    const int floors = std::stoi((*deep)[Floors]);
    // Floors are counted from 0 and a raid starts at the highest: with three floors the first one
    // to fight is 2, and the ruler's own is 0.
    EXPECT_EQ((*deep)[Floor], std::to_string(floors - 1));

    const auto dungeon = player.Ask("get_pvp_room_info", {{"target_id", ruler}, {"revenge_flag", "0"}});
    EXPECT_THAT(Rows(dungeon[0]), SizeIs(floors));
    EXPECT_THAT(Rows(dungeon[3]), SizeIs(6));
    EXPECT_THAT(dungeon[5], HasSubstr("\"MonsterNo\""));

    // Looking at the dungeon doesn't start a raid; a ticket has to be used first.
    EXPECT_EQ(player.Refusal("get_pvp_result", Result(ruler, "30")), "no raid has begun");
    // Every floor needs its own call for a ticket, but after the first that call takes nothing.
    for (int left = floors; left > 0; --left) {
        const auto ticket = player.Ask("use_pvp_ticket", {{"target_id", ruler}});
        EXPECT_EQ(ticket[0], left == floors ? "25,1" : "") << "only the first floor costs one";
        const int coins = player.Coins();
        const auto won = player.Ask("get_pvp_result", Result(ruler, "30.5", "", "1,1"));
        // Field 1 is coins;diamonds, and the coins in it must be what the player really received.
        EXPECT_EQ(player.Coins(), coins + Part(won[1], ";", 0));
        EXPECT_EQ(Part(won[1], ";", 1), left == 1 ? 15 : 0) << "the ruler's own floor pays diamonds";
        EXPECT_THAT(won[7], HasSubstr("1,"));
    }
    EXPECT_EQ(player.Quantity(25), 1);
    EXPECT_EQ(player.Refusal("use_pvp_ticket", {{"target_id", ruler}}), "This dungeon is conquered already.");
    const auto after = Opponents();
    // Once the last floor has fallen, the row stays in the list and its flag turns to 2.
    EXPECT_EQ((*std::ranges::find(after, ruler, [](const auto& row) { return row[Ruler]; }))[Flag], "2");
}

TEST_F(RaidsTest, ADefeatPaysForTheFallenAndCostsTheNextTicket) {
    const std::string ruler = Opponents().front()[Ruler];
    player.Ask("use_pvp_ticket", {{"target_id", ruler}});
    const int floor = std::stoi(Opponents().front()[Floor]);
    // Names two fallen monsters without checking that they stand on that floor. The report must be
    // accepted, and the coins may be 0 but not less.
    const auto lost = player.Ask("get_pvp_result", Result(ruler, "0", fmt::format("{},1,1,1;{},9,99,1", floor, floor)));
    EXPECT_GE(Part(lost[1], ";", 0), 0);
    // The reply names what was spent, not what remains: it says 25,1 again although the second and
    // last ticket is gone now.
    EXPECT_EQ(player.Ask("use_pvp_ticket", {{"target_id", ruler}})[0], "25,1");
    // The raid is closed by another defeat, so the next one would need a third ticket.
    player.Ask("get_pvp_result", Result(ruler, "0"));
    EXPECT_EQ(player.Refusal("use_pvp_ticket", {{"target_id", ruler}}), "You don't have enough of that.");
    TestPlayer::Fields withoutFlag = Result(ruler, "12");
    // Without the flag the report is taken as one of an ordinary raid, and none is open.
    withoutFlag.pop_back();
    EXPECT_EQ(player.Refusal("get_pvp_result", withoutFlag), "no raid has begun") << "it is no revenge";
    // No raid is open here either, yet the complaint is about the time, so that is checked first.
    // The last value is a finite float and is refused all the same.
    for (const char* time : {"nan", "-1", "3e38"})
        EXPECT_EQ(player.Refusal("get_pvp_result", Result(ruler, time)), "malformed time");
    EXPECT_EQ(player.Refusal("get_pvp_room_info", {{"target_id", "R999"}, {"revenge_flag", "0"}}),
              "This ruler isn't on your list any more.");
}

/// Behind the first floor an attempt costs nothing.
TEST_F(RaidsTest, ADefeatThatCostsNothingPaysOnce) {
    const auto opponents = Opponents();
    const auto deep = std::ranges::find_if(opponents, [](const auto& row) { return row[Floors] != "1"; });
    ASSERT_NE(deep, opponents.end());
    const std::string ruler = (*deep)[Ruler];
    // One complete attempt, from looking at the dungeon to the report. It returns the coins that
    // the report paid.
    const auto raid = [&](const char* time) {
        player.Ask("get_pvp_room_info", {{"target_id", ruler}, {"revenge_flag", "0"}});
        player.Ask("use_pvp_ticket", {{"target_id", ruler}});
        std::string fallen;
        // Claims the bag indices 1 to 15 as fallen, so that a defeat has something to be paid for.
        for (int bagIndex = 1; bagIndex <= 15; ++bagIndex) fallen += fmt::format("0,0,{},1;", bagIndex);
        return Part(player.Ask("get_pvp_result", Result(ruler, time, fallen))[1], ";", 0);
    };
    // The victory opens the next floor, where attempts are free. The first defeat there pays, its
    // repetition pays nothing, and a later victory pays again.
    EXPECT_GT(raid("30"), 0);
    EXPECT_GT(raid("0"), 0);
    EXPECT_EQ(raid("0"), 0);
    EXPECT_GT(raid("30"), 0);
    const auto missions = Rows(player.Ask("get_mission_info")[4]);
    const auto raids = std::ranges::find(missions, "358", [](const auto& mission) { return mission.at(1); });
    ASSERT_NE(raids, missions.end());
    // Four raids were reported, but the repeated defeat is left out, which makes three.
    EXPECT_EQ(raids->at(3), "3") << "nor does it count for a mission";
}

TEST_F(RaidsTest, NobodyNeedsANameToBeFound) {
    TestPlayer other(server);
    // The player must settle before the first look at the list, because the list is then kept for
    // the day.
    Settle(other, "");
    EXPECT_EQ(Opponents().front()[Ruler], other.userId);
}

TEST_F(RaidsTest, ARaidThatOutlastsTheDayStillCounts) {
    const auto opponents = Opponents();
    const std::string ruler = opponents.front()[Ruler];
    player.Ask("use_pvp_ticket", {{"target_id", ruler}});
    // The ticket was used yesterday and the result arrives today, when the list it came from has
    // been replaced.
    server.Clock().Advance(std::chrono::hours(24));
    EXPECT_GT(Part(player.Ask("get_pvp_result", Result(ruler, "30"))[1], ";", 0), 0);
    for (const auto& opponent : Opponents()) EXPECT_EQ(opponent[Flag], "0") << "a new day, a new list";
}

TEST_F(RaidsTest, ANewListCountsAgainstTheFreeOnes) {
    // Field 1 counts the new lists of the day. Looking at the current one doesn't add to it.
    EXPECT_EQ(player.Ask("get_pvp_user_list", {{"refresh", "0"}})[1], "0");
    EXPECT_EQ(player.Ask("get_pvp_user_list", {{"refresh", "1"}})[1], "1");
    EXPECT_EQ(player.Ask("get_pvp_user_list", {{"refresh", "1"}})[1], "2");
}

TEST_F(RaidsTest, AFurtherListIsPaidFor) {
    // A server with its default options, since the one of the fixture runs as a test server. This
    // one insists on the payment.
    const Server::GameServer strict;
    TestPlayer buyer(strict);
    const auto draw = [&] { buyer.Ask("get_pvp_user_list", {{"refresh", "1"}}); };
    const auto isRefused = [&] {
        EXPECT_EQ(buyer.Refusal("get_pvp_user_list", {{"refresh", "1"}}), "that wasn't paid for");
    };
    // Two lists are free and five more are let through unpaid, so seven draws succeed and the
    // eighth is refused.
    constexpr int kFree = 2, kForgotten = 5;
    for (int i = 0; i < kFree + kForgotten; ++i) draw();
    isRefused();
    // The payment of 50 diamonds is good for one list. The next draw is refused at once, so the
    // five unpaid ones don't come back.
    buyer.Ask("set_currency", {{"change_coin", "0"}, {"change_diamond", "-50"}, {"use_type", "99"}});
    draw();
    isRefused();
}

TEST_F(RaidsTest, APaidListIsThereAlsoForWhoNeverAskedForIt) {
    const std::string ruler = Opponents().front()[Ruler];
    player.Ask("use_pvp_ticket", {{"target_id", ruler}});
    player.Ask("get_pvp_result", Result(ruler, "30"));
    // Makes sure that the old list bears a mark. Otherwise the zeros below would not show that the
    // list is a new one.
    ASSERT_NE(Opponents().front()[Flag], "0");
    // Pays for a list but doesn't ask for a refresh, as if that request had been lost. The next
    // ordinary look must bring the new list.
    player.Ask("set_currency", {{"change_coin", "0"}, {"change_diamond", "-50"}, {"use_type", "99"}});
    const auto paid = Opponents();
    for (const auto& opponent : paid) EXPECT_EQ(opponent[Flag], "0");
    EXPECT_EQ(Opponents(), paid) << "it stays";
}

/// The heroes fight what the player has seen, whatever the other ruler does meanwhile.
TEST_F(RaidsTest, AVictoryPaysForWhoStoodThereWhenTheRaidBegan) {
    // What the other ruler does between the ticket and the result. Lambdas without captures turn
    // into plain function pointers.
    const std::pair<const char*, void (*)(TestPlayer& ruler)> events[] = {
        {"builds a floor",
         [](TestPlayer& ruler) { ruler.Ask("set_item", {{"item_id", "200"}, {"changed_quantity", "1"}}); }},
        {"takes its monsters off", [](TestPlayer& ruler) { Place(ruler, ""); }},
        {"leaves", [](TestPlayer& ruler) { ruler.Ask("del_account", {{"user_check", "1"}}); }}};
    for (const auto& [what, happens] : events) {
        // Each round uses up one ticket, so each round brings its own.
        player.Ask("set_item", {{"item_id", "25"}, {"changed_quantity", "1"}});
        TestPlayer other(server);
        const std::string guard = Settle(other, "Sooty");
        // The list of the day was drawn before this ruler settled, except in the first round, so a
        // new one is needed to find it.
        player.Ask("get_pvp_user_list", {{"refresh", "1"}});
        player.Ask("get_pvp_room_info", {{"target_id", other.userId}, {"revenge_flag", "0"}});
        player.Ask("use_pvp_ticket", {{"target_id", other.userId}});
        happens(other);
        const int coins = player.Coins(), diamonds = player.Diamonds();
        // Reports the guard as fallen, although by now it may have been taken off or its ruler may
        // be gone.
        player.Ask("get_pvp_result", Result(other.userId, "12", "0,0," + guard));
        EXPECT_GT(player.Coins(), coins) << "the other ruler " << what;
        // The 15 diamonds for the ruler's own floor are due even after a floor was added, since
        // the dungeon had one floor when the raid began.
        EXPECT_EQ(player.Diamonds(), diamonds + 15) << "the other ruler " << what;
        // Clears the field for the next round, which settles another ruler under the same name. In
        // the last round the account is deleted already.
        other.Post("del_account", {{"user_check", "1"}});
    }
}

/// Two players with a dungeon and a name find each other.
TEST_F(RaidsTest, PlayersRaidEachOtherAndTakeRevenge) {
    TestPlayer other(server);
    Settle(player, "Grim");
    Settle(other, "Sooty");
    const auto opponents = Opponents();
    ASSERT_EQ(opponents.front()[Name], "Sooty");
    EXPECT_GT(std::stoi(opponents.front()[Strength]), 0);
    player.Ask("use_pvp_ticket", {{"target_id", other.userId}});
    player.Ask("get_pvp_result", Result(other.userId, "1.5"));

    const auto history = other.Ask("get_pvp_history");
    // The time is shown as a whole number, 2 for the reported 1.5. The 0 behind it says that the
    // raid isn't avenged yet.
    EXPECT_EQ(history[0], fmt::format("{},Grim,2,0,400", player.userId));
    EXPECT_EQ(history[1], "0") << "captives wait";
    EXPECT_FALSE(other.Ask("get_pvp_history_reward")[0].empty());
    EXPECT_EQ(other.Refusal("get_pvp_history_reward"), "The captives have been fetched already.");

    const TestPlayer::Fields revenge = Result(player.userId, "12", "", "", true);
    player.Ask("set_item", {{"item_id", "501"}, {"changed_quantity", "25"}});
    // The first call merges the treasure at level 0 and the second raises it to level 1, which is
    // the 1 expected in the dungeon below.
    for (int level = 0; level < 2; ++level)
        player.Ask("set_treasure", {{"treasure_id", "501"}, {"changed_quantity", "0"}, {"changed_level", "1"}});
    // The array names treasures by their number without the 500, so the 1 in the first place puts
    // 501 there.
    player.Ask("set_king_status",
               {{"treasure_id_array", "1,0,0,0,0,0"}, {"king_costume_id", "400"}, {"king_dead", "0"}});
    const auto dungeon = other.Ask("get_pvp_room_info", {{"target_id", player.userId}, {"revenge_flag", "1"}});
    EXPECT_TRUE(dungeon[3].starts_with("501,1;")) << "with the level that its owner gave it: " << dungeon[3];
    // A revenge needs no ticket. This defeat leaves the right to it open, and the victory after it
    // uses it up.
    other.Ask("get_pvp_result", Result(player.userId, "0", "", "", true));
    other.Ask("get_pvp_result", revenge);  // who has lost may try again
    EXPECT_EQ(other.Ask("get_pvp_history")[0], fmt::format("{},Grim,2,1,400", player.userId));
    EXPECT_EQ(other.Refusal("get_pvp_result", revenge), "there is nothing to avenge");
    EXPECT_EQ(player.Refusal("get_pvp_room_info", {{"target_id", other.userId}, {"revenge_flag", "1"}}),
              "This ruler isn't on your list any more.")
        << "a revenge is not avenged";
    // In the history of the one who was avenged upon, the entry is marked 1 from the start, so it
    // can't be answered with another revenge.
    EXPECT_THAT(player.Ask("get_pvp_history")[0], testing::StartsWith(fmt::format("{},Sooty,12,1,400", other.userId)));

    other.Ask("set_item", {{"item_id", "200"}, {"changed_quantity", "1"}});  // a second floor, with nobody on it
    // The raid starts at the highest floor, which is the new and empty one. The refresh is needed
    // because the old list shows this ruler as conquered.
    player.Ask("get_pvp_user_list", {{"refresh", "1"}});
    player.Ask("use_pvp_ticket", {{"target_id", other.userId}});
    const int coins = player.Coins();
    player.Ask("get_pvp_result", Result(other.userId, "1.5"));
    EXPECT_EQ(player.Coins(), coins) << "an empty floor pays nothing";
}

}  // namespace
