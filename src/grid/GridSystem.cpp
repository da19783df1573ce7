#include "grid/GridSystem.h"

#include <algorithm>
#include <array>
#include <limits>

namespace {

constexpr std::array<std::string_view, 8> adjacentWays = {"U", "D", "L", "R", "LU", "RU", "LD", "RD"};
constexpr std::array<std::string_view, 19> patrolWays = {"U",   "D",  "L",   "R",   "LU",  "RU", "LD",
                                                         "RD",  "LL", "LLU", "LLD", "LDD", "DD", "DD",
                                                         "RDD", "RR", "RRU", "RRD", "RDD"};

}  // namespace

GridSystem::GridSystem(std::vector<GridSquare> squares) : gridList(std::move(squares)) {
    if (gridList.empty()) return;
    const auto [left, right] = std::ranges::minmax(gridList, {}, &GridSquare::Col);
    const auto [top, bottom] = std::ranges::minmax(gridList, {}, &GridSquare::Row);
    firstCol = left.Col;
    firstRow = top.Row;
    cols = right.Col - left.Col + 1;
    rows = bottom.Row - top.Row + 1;
    indexByCell.assign(static_cast<std::size_t>(cols) * rows, -1);
    for (int i = 0; i < static_cast<int>(gridList.size()); i++) {
        int& cell = indexByCell[(gridList[i].Row - firstRow) * cols + gridList[i].Col - firstCol];
        if (cell < 0) cell = i;
    }
}

GridSquare* GridSystem::GetSquare(int col, int row) {
    col -= firstCol;
    row -= firstRow;
    if (col < 0 || col >= cols || row < 0 || row >= rows) return nullptr;
    const int index = indexByCell[row * cols + col];
    return index < 0 ? nullptr : &gridList[index];
}

GridSquare* GridSystem::GetNearestSquare(Vec2 position) {
    GridSquare* nearest = nullptr;
    float best = std::numeric_limits<float>::max();
    for (GridSquare& square : gridList) {
        const float distance = SquaredDistance(square.Position, position);
        if (nearest && distance >= best) continue;
        nearest = &square;
        best = distance;
    }
    return nearest;
}

GridSquare* GridSystem::Walk(GridSquare* from, std::string_view steps) {
    for (const char step : steps) {
        if (!from) return nullptr;
        const int right = step == 'R' ? 1 : step == 'L' ? -1 : 0;
        const int down = step == 'D' ? 1 : step == 'U' ? -1 : 0;
        from = GetSquare(from->Col + right, from->Row + down);
    }
    return from;
}

std::vector<GridSquare*> GridSystem::WalkableAt(GridSquare& from, std::span<const std::string_view> ways) {
    std::vector<GridSquare*> found;
    found.reserve(ways.size());
    for (const std::string_view way : ways) {
        GridSquare* square = Walk(&from, way);
        if (square && square->IsWalkable()) found.push_back(square);
    }
    return found;
}

std::vector<GridSquare*> GridSystem::GetAdjacentSquares(GridSquare& square) {
    return WalkableAt(square, adjacentWays);
}

std::vector<GridSquare*> GridSystem::GetPatrolRangeSquareList(GridSquare& home) {
    return WalkableAt(home, patrolWays);
}

void GridSystem::SetUniqueGridSquareCharacterInfo(GridSquare& square, const GridFighter& fighter) {
    RemoveCharacter(fighter.Id);
    square.Add(fighter);
}

void GridSystem::RemoveCharacter(std::uint64_t fighterId, const GridSquare* except) {
    for (GridSquare& square : gridList)
        if (&square != except && !square.CharacterCoreList.empty()) square.Remove(fighterId);
}

void GridSystem::Translate(Vec2 offset) {
    for (GridSquare& square : gridList) square.Position = square.Position + offset;
}
