/*
 * Answers questions about the squares of a floor: which one lies at a column and row, which is
 * nearest to a point, which can be reached by steps, and who has claimed them. The constructor
 * does the costly work once, filling a table of cells, the neighbours of each square and the
 * spacing of an even grid. Lookups by column and row go through GetSquare, which returns nullptr
 * for gaps and for cells outside the rectangle.
 */
#include "grid/GridSystem.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

namespace {

constexpr std::array<std::string_view, 8> adjacentWays = {"U", "D", "L", "R", "LU", "RU", "LD", "RD"};
constexpr std::array<std::string_view, 19> patrolWays = {"U",   "D",  "L",   "R",   "LU",  "RU", "LD",
                                                         "RD",  "LL", "LLU", "LLD", "LDD", "DD", "DD",
                                                         "RDD", "RR", "RRU", "RRD", "RDD"};

}  // namespace

GridSystem::GridSystem(std::vector<GridSquare> squares) : gridList(std::move(squares)) {
    // Without squares cols and rows stay 0, so GetSquare refuses every cell and GetNearestSquare
    // finds nothing.
    if (gridList.empty()) return;
    const auto [left, right] = std::ranges::minmax(gridList, {}, &GridSquare::Col);
    const auto [top, bottom] = std::ranges::minmax(gridList, {}, &GridSquare::Row);
    firstCol = left.Col;
    firstRow = top.Row;
    cols = right.Col - left.Col + 1;
    rows = bottom.Row - top.Row + 1;
    // Columns 3 to 5 and rows 1 to 2 make 6 cells; the square at column 4, row 2 falls into cell
    // (2 - 1) * 3 + 4 - 3 = 4.
    indexByCell.assign(static_cast<std::size_t>(cols) * rows, -1);
    for (int i = 0; i < static_cast<int>(gridList.size()); i++) {
        int& cell = indexByCell[(gridList[i].Row - firstRow) * cols + gridList[i].Col - firstCol];
        // When two squares share a cell, the earlier in the list keeps it.
        if (cell < 0) cell = i;
    }
    // EvenSpacing and FindNeighbours read the table of cells, so both must come after it is
    // filled.
    spacing = EvenSpacing();
    neighbours.reserve(gridList.size());
    for (const GridSquare& square : gridList) neighbours.push_back(FindNeighbours(square));
}

GridSystem::Neighbours GridSystem::FindNeighbours(const GridSquare& square) {
    Neighbours found;
    for (int row = -1; row <= 1; row++)
        for (int col = -1; col <= 1; col++) {
            const GridSquare* next = row || col ? GetSquare(square.Col + col, square.Row + row) : nullptr;
            if (next && next->IsWalkable())
                found.places[static_cast<std::size_t>(found.count++)] = static_cast<int>(next - gridList.data());
        }
    // The scan goes by rows and columns, which need not be the order of the list that ties depend
    // on.
    std::sort(found.places.begin(), found.places.begin() + found.count);
    return found;
}

float GridSystem::EvenSpacing() const {
    if (static_cast<int>(gridList.size()) != cols * rows || cols < 2) return 0;
    const auto place = [&](int col, int row) { return gridList[indexByCell[row * cols + col]].Position; };
    // Must come before the first call of place, which would use the -1 of a gap as an index.
    if (std::ranges::find(indexByCell, -1) != indexByCell.end()) return 0;
    const float step = place(1, 0).x - place(0, 0).x;
    for (const GridSquare& square : gridList) {
        const Vec2 way = square.Position - place(0, 0);
        // Rows grow downward but y grows upward: the square two rows below the first one belongs
        // at -2 steps.
        const Vec2 even{static_cast<float>(square.Col - firstCol), static_cast<float>(firstRow - square.Row)};
        if (SquaredDistance(way, even * step) > 1e-6f) return 0;
    }
    return step;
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
    const auto consider = [&](GridSquare& square) {
        const float distance = SquaredDistance(square.Position, position);
        // On equal distance the lower address wins, which is the earlier place in the list, so
        // both ways of searching give the same square.
        if (nearest && (distance > best || (distance == best && &square > nearest))) return;
        nearest = &square;
        best = distance;
    };
    if (spacing <= 0) {
        for (GridSquare& square : gridList) consider(square);
        return nearest;
    }
    // Only the squares around the place where it lies in the even grid can be nearest.
    const Vec2 way = (position - gridList[indexByCell[0]].Position) / spacing;
    // A point outside the floor is clamped to its edge. With spacing 2, a point 5 to the right
    // gives 2.5, rounds to column 3, and columns 2 to 4 are compared.
    const int col = static_cast<int>(std::clamp(std::round(way.x), 0.0f, static_cast<float>(cols - 1)));
    const int row = static_cast<int>(std::clamp(std::round(-way.y), 0.0f, static_cast<float>(rows - 1)));
    for (int r = std::max(row - 1, 0); r <= std::min(row + 1, rows - 1); r++)
        for (int c = std::max(col - 1, 0); c <= std::min(col + 1, cols - 1); c++)
            consider(gridList[indexByCell[r * cols + c]]);
    return nearest;
}

// Climbs row by row from the nearest square until one isn't the heroes' own; the result is nullptr
// when a gap or the top of the floor comes first.
GridSquare* GridSystem::GetMonsterSquare(Vec2 position) {
    GridSquare* square = GetNearestSquare(position);
    while (square && square->IsForHeroes) square = Walk(square, "U");
    return square;
}

// Only missing squares stop the walk, unwalkable ones can be crossed. "LU" needs the square on the
// left to exist, while FindNeighbours looks at the diagonal square directly.
GridSquare* GridSystem::Walk(GridSquare* from, std::string_view steps) {
    for (const char step : steps) {
        if (!from) return nullptr;
        const int right = step == 'R' ? 1 : step == 'L' ? -1 : 0;
        const int down = step == 'D' ? 1 : step == 'U' ? -1 : 0;
        from = GetSquare(from->Col + right, from->Row + down);
    }
    return from;
}

// Gives one entry for each way and not for each square, so a way listed twice yields its square
// twice.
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
    std::vector<GridSquare*> squares = WalkableAt(home, patrolWays);
    std::erase_if(squares, [](const GridSquare* square) { return square->IsForHeroes; });
    return squares;
}

void GridSystem::SetUniqueGridSquareCharacterInfo(GridSquare& square, const GridFighter& fighter) {
    // Clears the given square too, so a fighter that claims its own square again moves to the end
    // of the guest list.
    RemoveCharacter(fighter.Id);
    square.Add(fighter);
}

void GridSystem::RemoveCharacter(std::uint64_t fighterId, const GridSquare* except) {
    for (GridSquare& square : gridList)
        if (&square != except && !square.CharacterCoreList.empty()) square.Remove(fighterId);
}
