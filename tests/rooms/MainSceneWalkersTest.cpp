/*
 * Checks how the main scene reads its monsters from a layout text and how they walk about. The
 * walkers come from a template, get a speed and a single goal, and run their movement routine
 * while the test advances frames.
 */
#include "core/records/BaseData.h"
#include "platform/TestStage.h"
#include "platform/assets/Templates.h"
#include "platform/object/SceneObject.h"
#include "screens/rooms/MainSceneCharacterCore.h"
#include "screens/rooms/MainSceneRoomHandler.h"

using Numbers = std::vector<int>;

// Each entry gives the number before its comma. Entries with -1 or unreadable text give 0 instead
// of being dropped, so the index still tells the place.
TEST(MainSceneLayout, ReadsWhoStandsWhere) {
    const struct {
        const char* layout;
        Numbers numbers;
    } cases[] = {
        {"", {0}},
        {"-1,-1;12,3;-1,-1", {0, 12, 0}},
        {"0,1;7", {1, 0}},
        {"x,1;9,2", {0, 9}},
    };
    for (const auto& [layout, numbers] : cases)
        EXPECT_EQ(MainSceneRoomHandler::ReadMonsterNumbers(layout), numbers) << layout;
}

class MainSceneWalker : public TestStage {
protected:
    MainSceneCharacterCore& Walker(float speed, Vec2 goal) {
        auto& walker = *Templates::Create("walker", Scenes::Root()).Get<MainSceneCharacterCore>();
        walker.BaseData = std::make_shared<BaseData>();
        walker.BaseData->MoveSpeed = speed;
        // With one goal the random choice is settled, and it has to be set before the routine
        // starts.
        walker.MainSceneRandomMovePoints = {goal};
        walker.Run(walker.MoveAndIdleRoutine());
        return walker;
    }
};

TEST_F(MainSceneWalker, WalksAtItsKindsSpeedAndLooksWhereItGoes) {
    const MainSceneCharacterCore& right = Walker(100, {2, 0});
    const MainSceneCharacterCore& left = Walker(50, {-2, 0});
    const MainSceneCharacterCore& rooted = Walker(0, {2, 0});
    Frames(90);
    EXPECT_NEAR(right.Object().Position().x, 1, 0.05f);
    EXPECT_NEAR(left.Object().Position().x, -0.5f, 0.05f);
    EXPECT_EQ(rooted.Object().Position(), Vec2{});
    // A negative x scale faces right, a positive one left.
    EXPECT_LT(right.Object().Scale().x, 0);
    EXPECT_GT(left.Object().Scale().x, 0);
    Frames(90);
    EXPECT_NEAR(right.Object().Position().x, 2, 0.11f);
}
