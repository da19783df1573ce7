/*
 * Checks the drawing of monsters: levels and guarantee, payment, room in the bag and rewards. The
 * first test calls the Draws functions directly, and the others send requests through the
 * fixture's player. Each test has a fixture and so a server of its own, which means that totals
 * and stock start afresh. The server runs with isTest, and Grant and GrantDiamonds supply what a
 * test needs.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "platform/text/Split.h"
#include "server/DataFolder.h"
#include "server/TestPlayer.h"
#include "server/state/Draws.h"
#include "server/tables/GameData.h"

namespace {

namespace Draws = Server::Draws;

class Drawing : public testing::Test {
protected:
    // Coin and diamond are sent as 0 whatever the draw costs; the server works out the price
    // itself, as the 1800 diamonds taken below show.
    static TestPlayer::Fields Draw(int count, int type = 1) {
        return {{"gacha_type", std::to_string(type)},
                {"unit_count", std::to_string(count)},
                {"coin", "0"},
                {"diamond", "0"}};
    }
    // The quantity is a change and may be negative, which takes items away.
    void Grant(int item, int quantity) {
        player.Ask("set_item", {{"item_id", std::to_string(item)}, {"changed_quantity", std::to_string(quantity)}});
    }
    void GrantDiamonds(int diamonds) {
        player.Ask("set_currency",
                   {{"change_coin", "0"}, {"change_diamond", std::to_string(diamonds)}, {"use_type", "99"}});
    }
    std::size_t Owned() { return Split(player.Ask("get_dynamic_monster_item", {{"bag_index", "-1"}})[0], "@").size(); }

    static std::vector<int> Kinds(std::string_view monsters) {
        std::vector<int> kinds;
        for (const auto monster : Split(monsters, "@"))
            kinds.push_back(nlohmann::json::parse(monster).at("MonsterNo").get<int>());
        return kinds;
    }

    static constexpr int kTicket = 27, kExtraPen = 111;
    const Server::GameData data = Server::ReadGameData(Server::DataFolder());
    // Has to stand before player, which is made from it and must be destroyed first.
    Server::GameServer server{{.isTest = true}};
    TestPlayer player{server};
};

TEST_F(Drawing, LevelsChancesAndGuaranteeFollowTheTotal) {
    struct Case {
        int total, level, untilGuarantee;
    };
    // The level rises at 20 and at 500. In these cases the guarantee stays at 50 up to a total of
    // 500 and then counts down: at 512 twelve are drawn and 38 are left, at 549 the next one is
    // it, and at 550 the count begins again.
    for (const auto& [total, level, until] : {Case{0, 1, 50},
                                              {19, 1, 50},
                                              {20, 2, 50},
                                              {499, 5, 50},
                                              {500, 6, 50},
                                              {512, 6, 38},
                                              {549, 6, 1},
                                              {550, 6, 50}}) {
        EXPECT_EQ(Draws::Level(data, total), level) << total;
        EXPECT_EQ(Draws::UntilGuarantee(data, total), until) << total;
    }
    // The last argument is the roll: 0 gives the lowest rarity and a value just below 1 the
    // highest. At 549, with the guarantee due, even a roll of 0 gives five stars.
    EXPECT_EQ(Draws::RarityOf(data, 0, 0), 1);
    EXPECT_EQ(Draws::RarityOf(data, 0, 0.9999999), 4) << "five stars come from the second level on";
    EXPECT_EQ(Draws::RarityOf(data, 20, 0.9999999), 5);
    EXPECT_EQ(Draws::RarityOf(data, 548, 0), 1);
    EXPECT_EQ(Draws::RarityOf(data, 549, 0), 5);
}

TEST_F(Drawing, TakesTicketsFirstAndDiamondsForTheRest) {
    // Brings the tickets to exactly four, whatever a new player has: with 10 the change would be
    // -6.
    Grant(kTicket, 4 - player.Quantity(kTicket));
    // Ten draws less four tickets leave six to pay, at 300 diamonds each.
    GrantDiamonds(6 * 300);
    const int diamonds = player.Diamonds();
    const auto drawn = player.Ask("get_gacha_list", Draw(10));
    EXPECT_EQ(Split(drawn[1], "@").size(), 10u);
    // Level 1, ten drawn so far, and 50 until the guarantee.
    EXPECT_EQ(drawn[2], "1,10,50");
    EXPECT_EQ(drawn[3], "27,0");
    EXPECT_EQ(drawn[4], "0;-1800");
    EXPECT_EQ(drawn[5], "27,4");
    EXPECT_EQ(player.Diamonds(), diamonds - 1800);
    EXPECT_EQ(Owned(), 10u);
}

TEST_F(Drawing, RefusesWhatCantBe) {
    // Just enough for the four draws of ten that succeed, so the refusals can't come from a lack
    // of tickets.
    Grant(kTicket, 40);
    for (const auto& draw : {Draw(2), Draw(0), Draw(1, 2), Draw(10, 15)}) player.Refusal("get_gacha_list", draw);
    // Thirty monsters fill the bag. The extra pen granted below makes room for ten more.
    for (int i = 0; i < 3; ++i) player.Ask("get_gacha_list", Draw(10));
    EXPECT_EQ(player.Refusal("get_gacha_list", Draw(1)), "There is no room for more monsters.");
    Grant(kExtraPen, 1);
    player.Ask("get_gacha_list", Draw(10));
    EXPECT_EQ(Owned(), 40u);
}

TEST_F(Drawing, GivesTheFirstThreeMonstersOnce) {
    // Type 99 brings three monsters although the count says 1.
    const auto first = player.Ask("get_gacha_list", Draw(1, 99));
    const auto kinds = Kinds(first[1]);
    EXPECT_EQ(kinds.size(), 3u);
    EXPECT_EQ(Kinds(player.Ask("get_gacha_list", Draw(1, 99))[1]), kinds) << "after a lost reply";
    EXPECT_EQ(Owned(), 3u);
    EXPECT_EQ(first[2], "1,0,50") << "they don't count as drawn";
}

TEST_F(Drawing, CompletedLevelsAreRewardedOnceAndInOrder) {
    const TestPlayer::Fields first = {{"bonus_type", "1"}, {"bonus_id", "1"}};
    const TestPlayer::Fields second = {{"bonus_type", "1"}, {"bonus_id", "2"}};
    Grant(kTicket, 20);
    Grant(kExtraPen, 5);
    player.Ask("get_gacha_list", Draw(10));
    // Ten are drawn, and the first level is complete only at 20.
    player.Refusal("set_gachamission_info_2", first);
    player.Ask("get_gacha_list", Draw(10));
    const auto info = player.Ask("get_gachamission_info_2");
    EXPECT_EQ(info[1], "1,2,20,50");
    // The last part tells the reward's state: 1 when it can be fetched, 2 once it has been.
    EXPECT_TRUE(Split(info[0], ";")[0].ends_with(",1"));

    const int tickets = player.Quantity(kTicket);
    player.Refusal("set_gachamission_info_2", second);
    const auto reward = player.Ask("set_gachamission_info_2", first);
    EXPECT_EQ(player.Quantity(kTicket), tickets + data.drawLevels[0].rewards[0].quantity);
    EXPECT_TRUE(Split(reward[2], ";")[0].ends_with(",2"));
    EXPECT_EQ(reward[3], "1,2");
    player.Refusal("set_gachamission_info_2", first);
}

TEST_F(Drawing, AVideoBringsAMonsterThreeTimesADay) {
    const TestPlayer::Fields video = {{"reward_type_id", "6"}, {"monster_bag_index", "0"}};
    // Counts the videos left, 2, 1 and 0, while the total in the reply, 3 - left, goes 1, 2, 3:
    // unlike the first three monsters, these count as drawn.
    for (int left = 2; left >= 0; --left) {
        const auto reply = player.Ask("set_reward_video_info", video);
        EXPECT_EQ(reply[0], "6," + std::to_string(left));
        EXPECT_EQ(nlohmann::json::parse(reply[4])["Level"], 1);
        EXPECT_EQ(reply[6], fmt::format("1,{},50", 3 - left));
    }
    player.Refusal("set_reward_video_info", video);
}

}  // namespace
