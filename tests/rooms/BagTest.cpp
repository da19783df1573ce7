/*
 * Checks the rules behind the bag: how the summoning row makes room, which monsters are placed or
 * free, and how rest restores health. The fixture fills the bag with five monsters, number 10 + i
 * at index i, the first two of them wounded, so layout texts can be matched against known pairs.
 */
#include <gtest/gtest.h>

#include "core/BaseDataLoadingHandler.h"
#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "home/Recovery.h"
#include "platform/Clock.h"
#include "rooms/DefaultLayouts.h"
#include "rooms/Placement.h"
#include "screens/rooms/bag/SummoningRow.h"

using namespace DataStorageHandler;

TEST(SummoningRow, MakesRoomForTheChosenOne) {
    const std::array<float, 5> places = {0, 138.8f, 277.6f, 416.4f, 600};
    // Neighbours are pushed until they are 150 apart: 138.8 becomes 150, then 300 and 450. The
    // last stays at 600, which is already far enough.
    EXPECT_EQ(SpreadSummoningRow(places, 0, 150), (std::array<float, 5>{0, 150, 300, 450, 600}));
    const auto middle = SpreadSummoningRow(places, 2, 150);
    EXPECT_FLOAT_EQ(middle[1], 127.6f);
    EXPECT_FLOAT_EQ(middle[3], 427.6f);
    // An index outside the row changes nothing.
    EXPECT_EQ(SpreadSummoningRow(places, 9, 150), places);
}

namespace {

class BagTest : public GameTest {
protected:
    BagTest() {
        RoomPathingHelper::ResetRoomMonsterInfo();
        SetMonsterItemsMaxBagIndex(5);
        const struct {
            float health, rest;
        } states[] = {{0.5f, 1800}, {0, 3600}, {1, 0}, {1, 0}, {1, 0}};
        for (int i = 1; i <= 5; i++) {
            MonsterItem monster;
            monster.BagIndex = i;
            monster.MonsterNo = 10 + i;
            monster.Level = 1;
            monster.HealthPointRate = states[i - 1].health;
            monster.TimeRemaining = states[i - 1].rest;
            SetMonsterItem(monster, true);
        }
    }

    static std::string Places(const Placement::Monsters& monsters) {
        std::string places;
        for (const auto& monster : monsters) places += std::to_string(monster->BagIndex) + ' ';
        return places;
    }
};

}  // namespace

TEST_F(BagTest, HealthyMonstersComeFirst) {
    std::string ranks;
    for (const auto& monster : Placement::Free({})) ranks += std::to_string(Placement::RecoveryRank(*monster));
    // Half health ranks 2, none at all ranks 1, and full health ranks 0.
    EXPECT_EQ(ranks, "21000");
}

TEST_F(BagTest, WhoStandsInTheLayoutIsNotFree) {
    // An entry counts if number and index belong to the same monster. "99,3" names the wrong
    // number, "13,77" an index that nobody has, and "x" is no pair.
    SetMainBattleModeRoomMonsterInfo(0, "14,4;-1,-1;99,3;x;13,77");
    const auto placed = Placement::Placed(GameStageMode::StageMode);
    EXPECT_EQ(Places(placed), "4 ");
    EXPECT_EQ(Places(Placement::Free(placed)), "1 2 3 5 ");
    EXPECT_EQ(Places(Placement::Placed(GameStageMode::RobberyMode)), "");
}

TEST_F(BagTest, RestTakesAnHourForEachStar) {
    auto& kinds = NewObject().Add<BaseDataLoadingHandler>();
    auto kind = std::make_shared<BaseData>();
    kind->No = 11;
    kind->Rarity = 2;
    kinds.MonsterBaseDatas = {kind};
    MonsterItem monster;
    monster.MonsterNo = 11;
    monster.HealthPointRate = 0.75f;
    const DateTime now = Clock::UtcNow();
    monster.RevivalDateTime = Recovery::CalcMonsterItemRevivalDateTime(now, monster);
    // A quarter of the health is missing and two stars make two hours for all of it, hence 30
    // minutes. After 15 of them an eighth is regained: 0.875, with 900 seconds left.
    EXPECT_EQ(monster.RevivalDateTime - now, std::chrono::minutes(30));
    Recovery::Update(monster, now + std::chrono::minutes(15));
    EXPECT_FLOAT_EQ(monster.HealthPointRate, 0.875f);
    EXPECT_EQ(monster.TimeRemaining, 900);
    Recovery::Update(monster, now + std::chrono::hours(1));
    EXPECT_EQ(monster.HealthPointRate, 1);
    EXPECT_EQ(monster.TimeRemaining, 0);
}
