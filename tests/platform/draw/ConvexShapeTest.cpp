/*
 * Cuts a box of 10 by 10 along a diagonal and counts the corners left.
 */
#include <gtest/gtest.h>

#include "platform/draw/ConvexShape.h"

TEST(ConvexShapeTest, ACornerThatJustTouchesTheEdgeIsThereOnce) {
    const std::vector<Vec2> box = ConvexShape::Corners({{0, 0}, {10, 10}});
    const auto below = [](float sum) { return std::vector<Vec2>{{-60, -60}, {60, sum - 60}, {sum - 60, 60}}; };
    // The corner at 10, 10 has the sum 20: a limit of 19.999 cuts it into two points so close that
    // they count as one, while 18 leaves both.
    EXPECT_EQ(ConvexShape::Common(box, below(19.999f)).size(), 4u);
    EXPECT_EQ(ConvexShape::Common(box, below(18)).size(), 5u);
    EXPECT_EQ(ConvexShape::Common(box, below(0.001f)).size(), 0u) << "nothing but a point";
}
