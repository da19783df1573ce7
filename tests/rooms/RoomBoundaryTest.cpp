/*
 * Checks the limits that keep positions on their floor and out of the walls of its room type, and
 * the labels of the floors. Floors lie 18 units apart downwards.
 */
#include <gtest/gtest.h>

#include "rooms/FloorLabel.h"
#include "rooms/RoomBoundary.h"

namespace {

constexpr int noWalls = 5;

void ExpectPlace(Vec2 given, int floor, int roomType, Vec2 expected) {
    const Vec2 place = RoomBoundaryHelper::CheckRoomBoundary(given, floor, roomType);
    EXPECT_NEAR(place.x, expected.x, 1e-5f) << given.x << "," << given.y << " in room " << roomType;
    EXPECT_NEAR(place.y, expected.y, 1e-5f) << given.x << "," << given.y << " in room " << roomType;
}

}  // namespace

TEST(RoomBoundary, KeepsPositionsOnTheirFloor) {
    // Floor 1 ends at -26, which is floor 0's -8 moved down by 18. On the x axis 5 is cut to 3.75.
    ExpectPlace({5, -30}, 1, noWalls, {3.75f, -26});
    ExpectPlace({0, 0.7f}, 0, noWalls, {0, 0});
    ExpectPlace({0, -9}, 0, 4, {0, -8});
    ExpectPlace({0, -30}, 2, noWalls, {0, -34.5f});
}

TEST(RoomBoundary, MovesPositionsOutOfTheWallsOfTheirRoomType) {
    struct Case {
        int roomType;
        Vec2 given, expected;  // in the floor's own coordinates
    };
    // A position inside a wall leaves it by a nearby edge: in room type 1, y -1 goes up to 0, -7
    // down to -7.5, and -4 sideways to x 1. Positions outside the walls stay as they are.
    for (const auto& [roomType, given, expected] : {
             Case{1, {2, -1}, {2, 0}},
             Case{1, {2, -7}, {2, -7.5f}},
             Case{1, {2, -4}, {1, -4}},
             Case{1, {0.5f, -4}, {0.5f, -4}},
             Case{2, {-3, -5}, {-2.5f, -5}},
             Case{2, {1, -2}, {1.8f, -2}},
             Case{2, {0, -2}, {0, 0}},
             Case{2, {0, -3}, {0, -4}},
             Case{2, {-3, -3}, {-3, 0}},
             Case{2, {2, -3}, {2, -3}},
             Case{3, {0, -2}, {0, -2}},
             Case{3, {-2, -4}, {-2.8f, -4}},
             Case{3, {0.2f, -4.5f}, {0.2f, -5}},
             Case{4, {0.5f, -2}, {0.5f, -0.2f}},
             Case{4, {0.5f, -7}, {0.5f, -7.3f}},
             Case{4, {3, -2}, {3, -2}},
         })
        ExpectPlace(given - Vec2{0, 18}, 1, roomType, expected - Vec2{0, 18});
}

// Index 0 has no label. The others count backwards, as floors minus index: 3 - 1 gives 2F, 3 - 2
// gives 1F.
TEST(FloorLabel, CountsFromTheEntrance) {
    const std::vector<std::string> labels = {FloorLabel(0, 3), FloorLabel(1, 3), FloorLabel(2, 3), FloorLabel(1, 2)};
    EXPECT_EQ(labels, (std::vector<std::string>{"", "2F", "1F", "1F"}));
}
