/*
 * Tests what a ruler owns and wears: treasures that grow by their pieces, the six pedestals and
 * the costume, and talents raised by stars. The fixture hands out items and builds the forms, and
 * the tests compare the replies and refusals of a test server.
 */
#include <gmock/gmock.h>

#include "server/TestPlayer.h"

namespace {

class Regalia : public testing::Test {
protected:
    void Give(int item, int quantity) {
        player.Ask("set_item", {{"item_id", std::to_string(item)}, {"changed_quantity", std::to_string(quantity)}});
    }
    HttpPlayer::Fields Raise(int treasure) {
        // Treasures are numbered from 1 here, and their items from 501: treasure 5 is item 505.
        return {{"treasure_id", std::to_string(500 + treasure)}, {"changed_quantity", "0"}, {"changed_level", "1"}};
    }
    HttpPlayer::Fields Status(const char* treasures, const char* costume) {
        return {{"treasure_id_array", treasures}, {"king_costume_id", costume}, {"king_dead", "0"}};
    }

    Server::GameServer server{{.isTest = true}};
    TestPlayer player{server};
};

TEST_F(Regalia, TreasuresGrowByTheirPieces) {
    Give(505, 29);
    // The first raise merges ten pieces into the treasure at level 0, and the second takes ten
    // more for level 1. So 29 pieces become 19 and then 9, too few for a third.
    EXPECT_EQ(player.Ask("set_treasure", Raise(5))[0], "505;19;0");
    EXPECT_EQ(player.Ask("set_treasure", Raise(5))[0], "505;9;1");
    EXPECT_EQ(player.Refusal("set_treasure", Raise(5)), "You don't have enough of that.");
    Give(505, 1000);
    for (int level = 2; level <= 9; ++level) player.Ask("set_treasure", Raise(5));
    // The 9 left over and the new 1000, less the price of the eight raises from level 2 to 9,
    // which makes 559.
    EXPECT_EQ(player.Quantity(505), 1009 - 20 - 30 - 40 - 50 - 60 - 70 - 80 - 100);
    EXPECT_EQ(player.Refusal("set_treasure", Raise(5)), "The treasure has reached its highest level.");
}

TEST_F(Regalia, TheRulerWearsOnlyWhatItOwns) {
    for (const int item : {501, 502}) {
        // Ten pieces are just enough to merge each of the two; treasure 3 stays unmerged for the
        // first refusal.
        Give(item, 10);
        player.Ask("set_treasure", Raise(item - 500));
    }
    const auto refusal = [&](const char* treasures, const char* costume) {
        return player.Refusal("set_king_status", Status(treasures, costume));
    };
    EXPECT_EQ(refusal("1,2,3,0,0,0", "400"), "the treasure isn't merged yet");
    EXPECT_EQ(refusal("1,1,0,0,0,0", "400"), "a treasure stands in one place only");
    EXPECT_EQ(refusal("1,2,0,0,0", "400"), "there are six pedestals");
    EXPECT_EQ(refusal("1,x,0,0,0,0", "400"), "malformed list of numbers");
    EXPECT_EQ(refusal("0,0,0,0,0,0", "402"), "the costume isn't owned");
    Give(402, 1);
    // The places are kept as sent, with gaps between them and in any order of treasures.
    const auto reply = player.Ask("set_king_status", Status("2,0,0,0,0,1", "402"));
    EXPECT_EQ(reply[0], "2,0,0,0,0,1");
    EXPECT_EQ(reply[1], "402");
    EXPECT_EQ(player.Ask("get_header_info")[5], "402");
}

TEST_F(Regalia, EveryStarRaisesATalentUntilAllAreHighest) {
    // The sum of the highest levels listed at the end: 25 + 20 + 20 + 25 + 25 + 25.
    constexpr int kAllTalents = 140;
    EXPECT_EQ(player.Refusal("set_talent_info", {{"talent_id", "-1"}}), "You don't have enough of that.");
    // One star more than needed, so that the last refusal is about the talents and not about
    // missing stars.
    Give(34, kAllTalents + 1);
    const auto first = player.Ask("set_talent_info", {{"talent_id", "-1"}});
    EXPECT_THAT(first[1], testing::HasSubstr(first[0] + ",1"));
    // Field 2 is the star that was spent, field 3 what remains of the 141.
    EXPECT_EQ(first[2], "34,1");
    EXPECT_EQ(first[3], "34,140");
    for (int i = 1; i < kAllTalents; ++i) player.Ask("set_talent_info", {{"talent_id", "-1"}});
    EXPECT_EQ(player.Ask("get_talent_info")[0], "1,25;2,20;3,20;4,25;5,25;6,25");
    EXPECT_EQ(player.Refusal("set_talent_info", {{"talent_id", "-1"}}), "All talents are at their highest level.");
}

}  // namespace
