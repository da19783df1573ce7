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
