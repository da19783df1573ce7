/*
 * Reports battle results to the server and checks what they pay, what they use up and when they
 * are refused. The fixture reads the same game data as the server, so expected coins and rewards
 * are computed from the stage's own entry and not written down. The Battles tests use a server of
 * their own and check the payment that has to come before a result. Replies are compared field by
 * field, with the fields' numbers fixed by the protocol.
 */
#include <gtest/gtest.h>

#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "server/DataFolder.h"
#include "server/ServerClock.h"
#include "server/TestPlayer.h"
#include "server/tables/GameData.h"

namespace {

class Stages : public testing::Test {
protected:
    // Expects the server to accept the result. Tests that expect a refusal pass the same Form to
    // player.Refusal instead. A result without a clear time is a defeat.
    std::vector<std::string> Fight(int stage, const std::string& clearTime, const std::string& heroes = "",
                                   const std::string& traps = "") {
        return player.Ask("get_stage_result", Form(stage, clearTime, heroes, traps));
    }
    static TestPlayer::Fields Form(int stage, const std::string& clearTime, const std::string& heroes,
                                   const std::string& traps) {
        return {{"stage_type", "0"},
                {"stage_no", std::to_string(stage)},
                {"clear_time", clearTime},
                {"hero_list", heroes},
                {"trap_list", traps}};
    }
    /// Every hero of a stage as the game reports them.
    static std::string AllHeroes(const Server::Stage& stage) {
        std::string list;
        for (const auto& wave : stage.heroes) {
            // The detail number goes before the hero's own unless it is 0. A wave of 2 with hero 3
            // and no detail becomes "3,2;".
            list +=
                std::to_string(wave.detail != 0 ? wave.detail : wave.hero) + "," + std::to_string(wave.quantity) + ";";
        }
        return list;
    }
    // A first victory brings both the first rewards and the usual ones, so the item is added up
    // over the two lists.
    static int FirstReward(const Server::Stage& stage, int item) {
        int quantity = 0;
        for (const auto& reward : stage.firstRewards) quantity += reward.item == item ? reward.quantity : 0;
        for (const auto& reward : stage.rewards) quantity += reward.item == item ? reward.quantity : 0;
        return quantity;
    }

    // Must stay above first, which refers to a stage inside it.
    const Server::GameData data = Server::ReadGameData(Server::DataFolder());
    const Server::Stage& first = *data.FindStage(0, 1);
    Server::GameServer server{{.isTest = true}};
    TestPlayer player{server};
};

TEST_F(Stages, PayTheirFirstVictoryOnce) {
    const int coins = player.Coins();
    const auto won = Fight(1, "63.5", AllHeroes(first));
    // Coins may come in two ways, as the stage's coins and as a reward item, and the reply gives
    // their sum.
    const int gained = first.coins + FirstReward(first, ItemNumbers::kCoins);
    EXPECT_EQ(Part(won[1], ";", 0), gained);
    EXPECT_EQ(Part(won[3], ";", 1), coins + gained);
    EXPECT_EQ(won[2], std::to_string(first.experience));
    // The experience gained equals the total, since the account had none before its first battle.
    EXPECT_EQ(won[4], won[2]);
    EXPECT_EQ(Split(won[0], ";").size(), Split(won[5], ";").size()) << "each reward comes with its total";

    const auto again = Fight(1, "63.5", AllHeroes(first));
    EXPECT_EQ(Part(again[1], ";", 0), first.coins);
    // The second victory pays the stage's coins and no reward items at all.
    EXPECT_EQ(again[0], "");
    EXPECT_EQ(player.Ask("login", {{"os", ""}, {"app_version", ""}})[2], "1");
}

/// A few may come without a payment, in an account's whole life. Then each payment is worth one result, whenever it
/// comes.
TEST(Battles, ArePaidFor) {
    Server::GameServer server;
    TestPlayer player(server);
    const auto pass = [&](std::chrono::hours time) { server.Clock().Advance(time); };
    // Five lives are the price of one stage battle.
    const auto payLives = [&] { player.Ask("life_info", {{"changed_life", "-5"}, {"event_no", "0"}}); };
    const auto stage = [](int number) -> TestPlayer::Fields {
        return {{"stage_type", "0"},
                {"stage_no", std::to_string(number)},
                {"clear_time", "9"},
                {"hero_list", ""},
                {"trap_list", ""}};
    };
    // Each round pays before it reports, so these 22 victories use up none of the few unpaid
    // results that the loop further down counts on.
    for (int number = 1; number <= 22; ++number) {  // then the ruler may go head-hunting
        pass(std::chrono::hours(2));
        payLives();
        player.Ask("get_stage_result", stage(number));
    }
    player.Ask("get_kinglevelup_info");
    constexpr const char* kPackWithTickets = "102";
    player.Ask("set_purchase_info", {{"purchase_id", kPackWithTickets}, {"order_number", "tickets"}});
    const struct {
        const char* operation;
        TestPlayer::Fields result;
        std::function<void()> pay;
    } battles[] = {
        {"get_stage_result", stage(1), payLives},
        {"get_headhunt_stage_result",
         {{"stage_no", "1"}, {"stage_level", "1"}, {"clear_time", "9"}, {"monster_id_list", ""}, {"hero_id_list", ""}},
         [&] { player.Ask("set_item", {{"item_id", "24"}, {"changed_quantity", "-1"}}); }},
    };
    // Both kinds of battle go through the same steps, and each has its own unpaid results: those
    // used up for stages don't count against head-hunting.
    for (const auto& [operation, result, pay] : battles) {
        SCOPED_TRACE(operation);
        const auto isRefused = [&] { EXPECT_EQ(player.Refusal(operation, result), "that wasn't paid for"); };
        // Five results pass without a payment and the sixth is refused.
        for (int i = 0; i < 5; ++i) player.Ask(operation, result);
        isRefused();
        pay();
        pay();
        // The two payments must still count a day later. They cover exactly two results, and the
        // third is refused, so the day hasn't brought back any unpaid ones either.
        pass(std::chrono::hours(24));
        player.Ask(operation, result);
        player.Ask(operation, result);
        isRefused();
    }
}

/// The game may end before it hears that it may begin. Whoever fetches his dungeon in the middle of a battle has lost
/// it.
TEST(Battles, ArePaidForOnce) {
    const Server::GameServer server;
    TestPlayer player(server);
    constexpr const char* kPackWithTickets = "102";
    player.Ask("set_purchase_info", {{"purchase_id", kPackWithTickets}, {"order_number", "tickets"}});
    // The list has to be asked for first, because the third price below names an opponent from it.
    // The id is what stands before the first comma.
    const std::string opponents = player.Ask("get_pvp_user_list", {{"refresh", "0"}})[0];
    const struct {
        const char* operation;
        TestPlayer::Fields price;
        // Reads the store that the price is taken from, so one loop can check lives and both kinds
        // of ticket.
        std::function<int()> left;
    } battles[] = {
        {"life_info", {{"changed_life", "-5"}, {"event_no", "0"}}, [&] { return player.Lives(); }},
        {"set_item", {{"item_id", "24"}, {"changed_quantity", "-1"}}, [&] { return player.Quantity(24); }},
        {"use_pvp_ticket",
         {{"target_id", opponents.substr(0, opponents.find(','))}},
         [&] { return player.Quantity(25); }},
    };
    for (const char* device : {"the first", "another"}) {
        for (const auto& [operation, price, left] : battles) {
            SCOPED_TRACE(fmt::format("{} on {} device", operation, device));
            const int before = left();
            player.Ask(operation, price);
            const int after = left();
            EXPECT_LT(after, before);
            // The same payment again, as from a game that never heard the first answer. It must be
            // accepted and take nothing.
            player.Ask(operation, price);
            EXPECT_EQ(left(), after);
        }
        // Moving to another device gives up the battles that were paid for, so in the second round
        // the first payment must cost something again.
        player.ChangeDevice();
    }
}

TEST_F(Stages, OpenOneAfterTheOther) {
    EXPECT_EQ(player.Refusal("get_stage_result", Form(2, "10", "", "")), "the stage isn't open yet");
    Fight(1, "");
    EXPECT_EQ(player.Refusal("get_stage_result", Form(2, "10", "", "")), "the stage isn't open yet")
        << "after a defeat";
    // Only a victory opens the next stage; the line below would fail if stage 2 were still closed.
    Fight(1, "10");
    Fight(2, "10");
    EXPECT_EQ(player.Refusal("get_stage_result", Form(999, "10", "", "")), "no such stage");
    // A lenient reader of numbers would accept "nan", so it is tried beside a negative time and a
    // word.
    for (const char* time : {"nan", "-1", "soon"}) player.Refusal("get_stage_result", Form(1, time, "", ""));
}

TEST_F(Stages, PayADefeatByTheHeroesThatFell) {
    EXPECT_EQ(Fight(1, "")[1], "0;0");
    // Half the coins, with the fraction cut off: 25 would give 12.
    const int half = static_cast<int>(static_cast<float>(first.coins) * 0.5f);
    EXPECT_EQ(Part(Fight(1, "", AllHeroes(first))[1], ";", 0), half);
    // Twice as many fallen heroes as the stage has must pay no more than all of them.
    EXPECT_EQ(Part(Fight(1, "", AllHeroes(first) + AllHeroes(first))[1], ";", 0), half) << "more than there were";
}

TEST_F(Stages, UseUpTraps) {
    player.Ask("set_item", {{"item_id", "4"}, {"changed_quantity", "3"}});
    const int traps = player.Quantity(4);
    // Traps are used up in a defeat too, and the reply gives the number that remains.
    EXPECT_EQ(Fight(1, "", "", "4,2")[6], "4," + std::to_string(traps - 2));
    // More traps than the player has leave 0 and not a negative number.
    EXPECT_EQ(Fight(1, "", "", "4,900")[6], "4,0");
    // Item 13 is no trap, so the whole result is refused.
    player.Refusal("get_stage_result", Form(1, "", "", "13,1"));
}

TEST_F(Stages, AreDescribedWithTheirRewards) {
    const auto stage = player.Ask("get_stage_info", {{"stage_type", "0"}, {"stage_no", "1"}});
    EXPECT_NE(stage[0].find("StageNo 1\r\n"), std::string::npos) << stage[0];
    // The third number turns from 0 to 1 once the stage has been won, as the same question shows
    // after the fight.
    EXPECT_EQ(stage[1].substr(0, 6), "0,1,0,");
    EXPECT_EQ(Split(stage[1], ",").size(), 9u);
    Fight(1, "10");
    EXPECT_EQ(player.Ask("get_stage_info", {{"stage_type", "0"}, {"stage_no", "1"}})[1].substr(0, 6), "0,1,1,");
    player.Refusal("get_stage_info", {{"stage_type", "0"}, {"stage_no", "999"}});
    for (const char* type : {"11", "12", "13"}) {
        // Stage -1 asks for all stages of the type. Descriptions are parted by "@" and rewards by
        // ";", and there must be as many of one as of the other.
        const auto all = player.Ask("get_stage_info", {{"stage_type", type}, {"stage_no", "-1"}});
        EXPECT_EQ(Split(all[0], "@").size(), Split(all[1], ";").size());
    }
}

TEST_F(Stages, OfExtremeChallengesBringTalentStars) {
    const auto firstReward = [&](const char* type) {
        // The fourth number of a stage's rewards is an item, compared here between types 12 and
        // 13.
        return Part(player.Ask("get_stage_info", {{"stage_type", type}, {"stage_no", "1"}})[1], ",", 3);
    };
    constexpr int kTalentStar = 34;
    EXPECT_NE(firstReward("12"), kTalentStar);
    EXPECT_EQ(firstReward("13"), kTalentStar);
}

}  // namespace
