/*
 * Checks which tutorial animation comes next, as an index into a stored list of flags, or -1 for
 * none.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "tutorials/MainBattleTutorialHandler.h"

using namespace DataStorageHandler;

namespace {

class NewsTest : public GameTest {
protected:
    static int Next(std::string_view stored) {
        Store::Player().SetText("PlayTutorialAnimation", std::string(stored));
        return MainBattleTutorialHandler::NextOf(GetPlayTutorialAnimation());
    }
};

}  // namespace

TEST_F(NewsTest, ComeOneByOneInTheirOrder) {
    EXPECT_EQ(Next(""), -1);
    EXPECT_EQ(Next("0,0,1,1"), 2);
    SetHasUnlockPatrolMode();
    // Flag 2 is still 1 in the text; the unlocked patrol mode makes it pass.
    EXPECT_EQ(Next("0,0,1,1"), 3);
    SetHasTrapTurtorialOver();
    EXPECT_EQ(Next("0,0,1,1"), -1);
}

TEST_F(NewsTest, ANewFloorLetsTheNextOnePassWhenItIsKnown) {
    // Ones stand at 9, 11, 13 and 14, counting from 0; the last two lie beyond index 12 and are
    // ignored.
    constexpr std::string_view kFloorAndMarket = "0,0,0,0,0,0,0,0,0,1,0,1,0,1,1";
    EXPECT_EQ(Next(kFloorAndMarket), 9);
    SetHasFloor1TurtorialOver();
    EXPECT_EQ(Next(kFloorAndMarket), 11);
    SetHasUnlockMarket();
    EXPECT_EQ(Next(kFloorAndMarket), -1) << "there are only thirteen";
}
