#include <benchmark/benchmark.h>

#include "grid/PathSearch.h"

/// From corner to corner of an open floor of 12 x 16 squares with a wall across it.
static void PathOnAFullFloor(benchmark::State& state) {
    std::vector<GridSquare> squares;
    for (int row = 0; row < 16; row++)
        for (int col = 0; col < 12; col++) {
            const bool isWall = row == 8 && col > 1;
            squares.push_back({col, row, isWall ? GridType::NotWalkable : GridType::None, {}, {}});
        }
    GridSystem grid(std::move(squares));
    for (auto _ : state) benchmark::DoNotOptimize(GetPath(grid, *grid.GetSquare(11, 0), *grid.GetSquare(11, 15)));
}
BENCHMARK(PathOnAFullFloor)->Unit(benchmark::kMicrosecond);
