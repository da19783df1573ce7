#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <random>

#include "grid/PathSearch.h"
#include "grid/Squares.h"

namespace {

/// The search in its plainest form: an open list in order of insertion, looked through for the smallest estimate. Slow,
/// and the measure of what the real one must answer.
std::vector<GridSquare*> PlainSearch(GridSystem& grid, GridSquare* start, GridSquare* end) {
    struct Record {
        GridSquare* Square;
        int Parent;
        float G, F;
        bool Open = true;
    };
    const auto distance = [](const GridSquare* a, const GridSquare* b) {
        const int col = a->Col - b->Col, row = a->Row - b->Row;
        return std::sqrt(static_cast<float>(col * col + row * row));
    };
    std::vector<Record> records{{start, -1, 0, distance(start, end)}};
    const auto recordOf = [&](const GridSquare* square) {
        return std::ranges::find(records, square, &Record::Square) - records.begin();
    };
    while (true) {
        int current = -1;
        for (int i = 0; i < std::ssize(records); i++)
            if (records[i].Open && (current < 0 || records[i].F < records[current].F)) current = i;
        if (current < 0) break;
        records[current].Open = false;
        if (records[current].Square == end) {
            std::vector<GridSquare*> path;
            for (int i = current; i >= 0; i = records[i].Parent) path.insert(path.begin(), records[i].Square);
            if (path.size() > 1) path.erase(path.begin());
            return path;
        }
        const GridSquare* from = records[current].Square;
        for (GridSquare& next : grid.Squares()) {
            if (!next.IsWalkable() || &next == from) continue;
            if (std::abs(next.Col - from->Col) > 1 || std::abs(next.Row - from->Row) > 1) continue;
            const float g = records[current].G + distance(from, &next);
            const auto known = recordOf(&next);
            if (known == std::ssize(records)) {
                records.push_back({&next, current, g, g + distance(&next, end)});
            } else if (records[known].Open && g < records[known].G) {
                records[known].Parent = current;
                records[known].G = g;
                records[known].F = g + distance(&next, end);
            }
        }
    }
    GridSquare* nearest = nullptr;
    for (GridSquare& square : grid.Squares())
        if (square.IsWalkable() && (!nearest || distance(&square, end) < distance(nearest, end))) nearest = &square;
    return nearest ? std::vector{nearest} : std::vector<GridSquare*>{};
}

std::string PathBetween(const std::vector<std::string>& lines, int startCol, int startRow, int endCol, int endRow) {
    GridSystem grid = DrawnGrid(lines);
    return Names(GetPath(grid, *grid.GetSquare(startCol, startRow), *grid.GetSquare(endCol, endRow)));
}

}  // namespace

TEST(PathSearch, WalksFromTheNextSquareToTheEnd) {
    EXPECT_EQ(PathBetween({"...."}, 0, 0, 3, 0), "1,0 2,0 3,0");
    EXPECT_EQ(PathBetween({"...."}, 2, 0, 2, 0), "2,0") << "already there";
    EXPECT_EQ(PathBetween({".#", "#."}, 0, 0, 1, 1), "1,1") << "between two blocked corners";
    EXPECT_EQ(PathBetween({".P.", "###"}, 0, 0, 2, 0), "1,0 2,0") << "through a passage";
}

TEST(PathSearch, HeadsForTheNearestSquareWhenTheEndCannotBeReached) {
    EXPECT_EQ(PathBetween({"..#"}, 0, 0, 2, 0), "1,0");
    EXPECT_EQ(PathBetween({"..#."}, 0, 0, 3, 0), "3,0") << "also when it is the end itself, cut off";
    EXPECT_EQ(PathBetween({"##"}, 0, 0, 1, 0), "");
}

TEST(PathSearch, FindsTheSameSquaresAsThePlainSearch) {
    std::mt19937 random(1);
    const auto draw = [&](int top) { return static_cast<int>(random() % top); };
    for (int round = 0; round < 5000; round++) {
        const int cols = 1 + draw(12), rows = 1 + draw(16), walls = draw(50);
        std::vector<std::string> lines(rows, std::string(cols, '.'));
        for (std::string& line : lines)
            for (char& mark : line)
                if (draw(100) < walls) mark = draw(4) ? '#' : ' ';
        lines[0][0] = '.';
        GridSystem grid = DrawnGrid(lines);
        std::ranges::shuffle(grid.Squares(), random);
        grid = GridSystem(grid.Squares());
        GridSquare& start = grid.Squares()[draw(static_cast<int>(grid.Squares().size()))];
        GridSquare& end = grid.Squares()[draw(static_cast<int>(grid.Squares().size()))];
        ASSERT_EQ(Names(GetPath(grid, start, end)), Names(PlainSearch(grid, &start, &end)))
            << "grid " << round << " from " << start.Col << "," << start.Row << " to " << end.Col << "," << end.Row;
    }
}
