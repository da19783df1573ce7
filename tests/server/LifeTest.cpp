/*
 * Tests the lives a player spends on battles, first the timer alone and then the server operation
 * built on it. The timer tests pass every moment in as an argument, so they need neither a server
 * nor a clock. The server tests stop the clock where minutes matter and move it by hand. Lives
 * come back with time, for diamonds, from items and for videos, and each way has its own limits.
 */
#include <gtest/gtest.h>

#include "server/ServerClock.h"
#include "server/TestPlayer.h"
#include "server/state/LifeTimer.h"

namespace {

using namespace std::chrono_literals;
using Server::LifeTimer;

TEST(LifeTimer, GrowsOneLifeInTwentyMinutesUntilItIsFull) {
    const DateTime start = *Dates::Read("2025-03-01 12:00:00");
    // Time alone fills the counter to 30 at most. 65 minutes are three lives and 5 minutes towards
    // the next. More than 30 lives are kept but don't grow, a full counter collects no minutes,
    // and a moment before the start changes nothing.
    const struct {
        int lives;
        std::chrono::seconds away;
        int livesThen;
        std::chrono::seconds grown;
    } cases[] = {
        {10, 0s, 10, 0s},    {10, 19min + 59s, 10, 19min + 59s},
        {10, 20min, 11, 0s}, {10, 65min, 13, 5min},
        {29, 20min, 30, 0s}, {0, 24h, 30, 0s},
        {30, 24h, 30, 0s},   {45, 24h, 45, 0s},
        {10, -1h, 10, 0s},
    };
    for (const auto& [lives, away, livesThen, grown] : cases) {
        const LifeTimer timer{lives, start};
        EXPECT_EQ(timer.At(start + away).lives, livesThen) << lives << " after " << away.count();
        EXPECT_EQ(timer.Grown(start + away), grown) << lives << " after " << away.count();
    }
    LifeTimer timer{30, start};
    // The hour spent at 30 doesn't count: growth starts with this change, and 25 become 26 after
    // 20 minutes.
    timer.Change(-5, start + 1h);
    EXPECT_EQ(timer.At(start + 1h + 20min).lives, 26) << "a full counter begins to grow when a life is taken";
    // The 15 minutes since the last change are kept, so 20 becomes 21 only 5 minutes later. A
    // restarted timer would still show 20.
    timer.Change(-5, start + 1h + 15min);
    EXPECT_EQ(timer.At(start + 1h + 20min).lives, 21) << "taking more doesn't lose what has grown";
}

class Life : public testing::Test {
protected:
    static constexpr int kBattle = -5;

    // The event tells the reason for the change: here 0 goes with battles and won lives, 1 with
    // the offer for diamonds and 2 with an item.
    std::vector<std::string> Ask(int lives, int event) {
        return player.Ask("life_info", {{"changed_life", std::to_string(lives)}, {"event_no", std::to_string(event)}});
    }
    std::string Refusal(int lives, int event) {
        return player.Refusal("life_info",
                              {{"changed_life", std::to_string(lives)}, {"event_no", std::to_string(event)}});
    }
    void Grant(int item, int quantity) {
        player.Ask("set_item", {{"item_id", std::to_string(item)}, {"changed_quantity", std::to_string(quantity)}});
    }
    void GrantDiamonds(int diamonds) {
        player.Ask("set_currency",
                   {{"change_coin", "0"}, {"change_diamond", std::to_string(diamonds)}, {"use_type", "99"}});
    }

    Server::GameServer server{{.isTest = true}};
    TestPlayer player{server};
};

TEST_F(Life, IsSpentOnBattlesAndComesBack) {
    // Without a stopped clock the seconds in the replies would depend on the speed of the machine.
    server.Clock().Stop(*Dates::Read("2025-03-01 12:00:00"));
    const int lives = player.Lives();
    EXPECT_EQ(Ask(kBattle, 0).front(), "0;" + std::to_string(lives - 5) + ";0;0");
    server.Clock().Advance(5min + 7s);
    // A change of 0 only reads the state; the last two fields are the minutes and seconds grown so
    // far.
    EXPECT_EQ(Ask(0, 0).front(), "0;" + std::to_string(lives - 5) + ";5;7");
    while (player.Lives() >= 5) Ask(kBattle, 0);
    EXPECT_EQ(Refusal(kBattle, 0), "not enough lives");
}

TEST_F(Life, IsSoldForDiamondsTwiceADay) {
    server.Clock().Stop(*Dates::Read("2025-03-01 12:00:00"));
    GrantDiamonds(1000);
    const int diamonds = player.Diamonds(), lives = player.Lives();
    const auto reply = Ask(15, 1);
    EXPECT_EQ(reply[0], "0;" + std::to_string(lives + 15) + ";0;0");
    // 15 lives cost 150 diamonds. The last field of the reply checked here counts the offers left
    // today, so it starts at 1 after the first purchase.
    EXPECT_EQ(Part(reply[1], ";", 2), diamonds - 150);
    EXPECT_EQ(reply[2], "0;150");
    EXPECT_EQ(reply[5], "1,1");
    Ask(15, 1);
    EXPECT_EQ(Refusal(15, 1), "no offer is left today");
    server.Clock().Advance(24h);
    EXPECT_EQ(Ask(15, 1)[5], "1,1");
    // One diamond short, while an offer is still left, so only the price can be the reason for the
    // refusal.
    GrantDiamonds(-player.Diamonds() + 149);
    EXPECT_EQ(Refusal(15, 1), "You don't have enough diamonds.");
    EXPECT_EQ(player.Diamonds(), 149);
}

TEST_F(Life, ComesFromItemsAndVideos) {
    const int lives = player.Lives();
    Grant(1, 1);
    const int items = player.Quantity(1);
    EXPECT_EQ(Ask(10, 2)[4], "1," + std::to_string(items - 1));
    // Won lives lie in the bag as item 97, and none has been granted yet.
    EXPECT_EQ(Refusal(10, 0), "You don't have enough of that.") << "lives that were never won";
    Grant(97, 1500);
    EXPECT_EQ(Ask(1500, 0)[3], "97,1500") << "all that was won";
    EXPECT_EQ(Refusal(7, 2), "no such change of lives");
    // Only the 10 and the 1500 were added; the refused requests changed nothing.
    EXPECT_EQ(player.Lives(), lives + 1510);

    const TestPlayer::Fields video = {{"reward_type_id", "8"}, {"monster_bag_index", "0"}};
    for (const char* left : {"8,2", "8,1", "8,0"}) EXPECT_EQ(player.Ask("set_reward_video_info", video).front(), left);
    EXPECT_EQ(player.Refusal("set_reward_video_info", video), "There are no more videos today.");
}

}  // namespace
