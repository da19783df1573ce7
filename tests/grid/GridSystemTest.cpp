#include <gtest/gtest.h>

#include "grid/GridSystem.h"
#include "grid/Squares.h"

TEST(GridSystem, DiagonalNeighboursNeedTheSquareBesideThem) {
    GridSystem grid = DrawnGrid({"....", ". ..", "..#."});
    EXPECT_EQ(Names(grid.GetAdjacentSquares(*grid.GetSquare(2, 1))), "2,0 3,1 3,0 3,2");
    EXPECT_EQ(Names(grid.GetAdjacentSquares(*grid.GetSquare(0, 0))), "0,1 1,0");
}

TEST(GridSystem, StrollsReachFurtherDownThanUpAndDrawTwoSquaresTwice) {
    GridSystem grid = DrawnGrid({".......", ".......", ".......", ".......", "......."});
    EXPECT_EQ(Names(grid.GetPatrolRangeSquareList(*grid.GetSquare(3, 2))),
              "3,1 3,3 2,2 4,2 2,1 4,1 2,3 4,3 1,2 1,1 1,3 2,4 3,4 3,4 4,4 5,2 5,1 5,3 4,4");
}

TEST(GridSystem, TheNearestSquareIsTheEarlierOneBetweenTwo) {
    GridSystem grid = DrawnGrid({"..."});
    EXPECT_EQ(grid.GetNearestSquare({0.5f, 3}), grid.GetSquare(0, 0));
    EXPECT_EQ(grid.GetNearestSquare({0.6f, 3}), grid.GetSquare(1, 0));
    EXPECT_EQ(GridSystem().GetNearestSquare({}), nullptr);
}

TEST(GridSystem, AClaimGivesUpEveryOtherSquare) {
    GridSystem grid = DrawnGrid({"..."});
    const GridFighter walker{.Id = 7}, other{.Id = 8};
    grid.GetSquare(0, 0)->Add(walker);
    grid.GetSquare(1, 0)->Add(walker);
    grid.GetSquare(1, 0)->Add(other);
    grid.SetUniqueGridSquareCharacterInfo(*grid.GetSquare(2, 0), walker);
    EXPECT_FALSE(grid.GetSquare(0, 0)->Holds(7));
    EXPECT_FALSE(grid.GetSquare(1, 0)->Holds(7));
    EXPECT_TRUE(grid.GetSquare(1, 0)->Holds(8));
    EXPECT_TRUE(grid.GetSquare(2, 0)->Holds(7));
}

TEST(GridSystem, AnEvenGridFindsTheSameSquareAsAnyOther) {
    const std::vector<std::string> lines(6, "......");
    GridSystem even = DrawnGrid(lines, 0.75f);
    std::vector<GridSquare> squares = even.Squares();
    squares.push_back({99, 99, GridType::None, {1000, 1000}, {}});
    GridSystem uneven(squares);
    for (float x = -2; x < 6; x += 0.125f)
        for (float y = -6; y < 2; y += 0.125f) {
            const GridSquare* fast = even.GetNearestSquare({x, y});
            const GridSquare* slow = uneven.GetNearestSquare({x, y});
            ASSERT_EQ(std::pair(fast->Col, fast->Row), std::pair(slow->Col, slow->Row)) << x << "," << y;
        }
}
