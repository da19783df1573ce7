/*
 * Checks how mission rows are read and sorted, which red dots they light, and which part of the
 * star bar is shown. Rows of the wrong length must give a default record, which the tests
 * recognise by a BonusID of 0. The dots and the bar are worked out from plain lists, so the tests
 * build these by hand with just the fields that matter.
 */
#include <gtest/gtest.h>

#include "missions/records/Mission.h"
#include "missions/records/MissionDots.h"
#include "missions/records/StarBar.h"

using enum RewardGetCheck;

TEST(Mission, IsReadFromItsFields) {
    // The state may come as a name or as its number; both must read alike.
    for (const char* state : {"Claimable", "1"}) {
        const Mission mission(std::string("Win,7,1,1,Item,13,500,") + state + ",10,more");
        EXPECT_EQ(mission.BonusID, 7);
        EXPECT_EQ(mission.Reward.Type, MissionRewardType::Item);
        EXPECT_EQ(mission.Reward.Quantity, 500);
        EXPECT_EQ(mission.GetCheck, Claimable);
        EXPECT_EQ(mission.MoveSceneID, SceneID::_10_MainScene);
    }
    // The row ends before the scene's number, so nothing of it is kept, not even the 7.
    EXPECT_EQ(Mission("Win,7,1,1,Item,13,500,Claimable").BonusID, 0);

    // Ten fields carry one reward, and the missing second one is marked by a quantity of -1. The
    // bonus type 12 stands for day 2.
    const BeginnerMission brief("Win,7,12,5,3,1,13,500,2,30");
    EXPECT_EQ(brief.Day(), 2);
    EXPECT_EQ(brief.Reward2.Quantity, -1);
    EXPECT_EQ(brief.GetCheck, Claimed);
    // Thirteen fields carry two rewards of three fields each, so 1,13,500 moves from the first
    // reward to the second.
    const BeginnerMission whole("Win,7,12,5,3,2,2,3,1,13,500,0,30");
    EXPECT_EQ(whole.Reward.Quantity, 3);
    EXPECT_EQ(whole.Reward2.Quantity, 500);
    EXPECT_EQ(whole.MoveSceneID, SceneID::_30_MonsterInfoScene);
    // Eleven fields fit neither the short layout nor the long one.
    for (const char* wrong : {"", "Win,7,12,5,3,2,2,3,1,13,500"}) EXPECT_EQ(BeginnerMission(wrong).BonusID, 0);
}

TEST(Mission, ClaimableOnesComeFirst) {
    const auto missions = MissionLists::Read<Mission>(
        "a,1,1,1,1,1,1,2,0;b,2,1,1,1,1,1,0,0;c,3,1,1,1,1,1,1,0;d,4,1,1,1,1,1,0,0", BonusType::Achievement);
    std::string order;
    for (const Mission& mission : MissionLists::Sorted(missions)) order += mission.Text;
    // The states are a=2, b=0, c=1, d=0: claimable c leads, claimed a goes last, and b stays
    // before d because equal states keep their order.
    EXPECT_EQ(order, "cbda");
    // The bonus type is not part of the row; it comes from the second argument of Read.
    EXPECT_EQ(missions[0].BonusType, BonusType::Achievement);
}

TEST(MissionDots, TellWhatCanBeClaimed) {
    const auto list = [](int now, int state) {
        Mission mission;
        mission.NowValue = now;
        mission.GetCheck = static_cast<RewardGetCheck>(state);
        return std::vector{mission};
    };
    BeginnerMission third;
    third.BonusType = 13;
    third.GetCheck = Claimable;
    const auto dots = [&](int stars, int step, int premium, bool hasPass, int day = 1) {
        // The first list holds a claimable mission in every call, so a dark daily dot can only
        // come from the other arguments.
        return MissionDots::Of({list(0, 1), list(stars, step), list(stars, premium), {}, {third}}, hasPass, day);
    };
    EXPECT_TRUE(dots(9, 0, 0, false).daily);
    EXPECT_FALSE(dots(10, 0, 0, false).daily) << "the day is full";
    EXPECT_TRUE(dots(10, 0, 0, false).isDayFull);
    // With ten stars the missions no longer light the dot, but a claimable star step does.
    EXPECT_TRUE(dots(10, 1, 0, false).daily);
    // A premium step counts only for a player who has the pass.
    EXPECT_FALSE(dots(10, 0, 1, false).daily);
    EXPECT_TRUE(dots(10, 0, 1, true).daily);
    // The mission of day 3 stays dark on day 2. The days are indexed from zero, so day 3 is
    // days[2].
    EXPECT_FALSE(dots(0, 0, 0, false, 2).beginner);
    EXPECT_TRUE(dots(0, 0, 0, false, 3).days[2]);
}

TEST(StarBar, ShowsTheSecondHalfWhenTheFirstIsEmpty) {
    const auto steps = [](int count, int goal, int claimed) {
        std::vector<StarBar::Step> list;
        // The goals are multiples of goal, and the first claimed steps are already taken.
        for (int i = 1; i <= count; ++i) list.push_back({i * goal, i <= claimed ? Claimed : Claimable});
        return list;
    };
    struct Case {
        StarBar bar;
        int first, last;
        float minimum, maximum, value;
    };
    // Five steps are shown at a time, and the second part appears once all before it are claimed.
    // Nine steps with four claimed show 4 to 9, so the bar starts at goal 4 * 2 = 8 and ends at 9
    // * 2 = 18. In the first half the beginner's bar fills up to the next goal, 10 becoming 16;
    // past the end 95 is held at 80.
    const Case cases[] = {
        {StarBar::Daily(steps(10, 2, 0), 7), 0, 5, 0, 10, 7},
        {StarBar::Daily(steps(10, 2, 4), 12), 0, 5, 0, 10, 12},
        {StarBar::Daily(steps(10, 2, 5), 12), 5, 10, 10, 20, 12},
        {StarBar::Daily(steps(9, 2, 4), 9), 4, 9, 8, 18, 9},
        {StarBar::Beginner(steps(9, 8, 0), 5), 0, 5, 0, 40, 8},
        {StarBar::Beginner(steps(10, 8, 0), 10), 0, 5, 0, 40, 16},
        {StarBar::Beginner(steps(10, 8, 0), 20), 0, 5, 0, 40, 24},
        {StarBar::Beginner(steps(10, 8, 5), 45), 5, 10, 40, 80, 45},
        {StarBar::Beginner(steps(10, 8, 5), 95), 5, 10, 40, 80, 80},
        {StarBar::Daily({}, 3), 0, 0, 0, 0, 3},
    };
    for (const auto& [bar, first, last, minimum, maximum, value] : cases) {
        EXPECT_EQ(bar.first, first);
        EXPECT_EQ(bar.last, last);
        EXPECT_EQ(bar.minimum, minimum);
        EXPECT_EQ(bar.maximum, maximum);
        EXPECT_FLOAT_EQ(bar.value, value);
    }
}
