#pragma once

#include <array>
#include <span>
#include <string_view>
#include <vector>

#include "grid/GridSquare.h"

/// The squares of one floor. They are fixed once made, so pointers to them hold as long as the floor does; every tie
/// between squares is decided by their order in the list.
class GridSystem {
public:
    GridSystem() = default;
    explicit GridSystem(std::vector<GridSquare> squares);

    std::vector<GridSquare>& Squares() { return gridList; }

    GridSquare* GetSquare(int col, int row);
    GridSquare* GetNearestSquare(Vec2 position);
    /// The same for a monster: never one of the heroes' own.
    GridSquare* GetMonsterSquare(Vec2 position);

    /// The square reached by single steps: U up, D down, L left, R right. None when any square on the way is missing.
    GridSquare* Walk(GridSquare* from, std::string_view steps);

    /// The places in the list of the walkable squares around one, diagonal ones too, in list order.
    std::span<const int> NeighboursOf(std::size_t index) const {
        return {neighbours[index].places.data(), static_cast<std::size_t>(neighbours[index].count)};
    }

    std::vector<GridSquare*> GetAdjacentSquares(GridSquare& square);
    /// Where a monster may stroll from its home square. Two squares stand in the list twice and are drawn more often.
    std::vector<GridSquare*> GetPatrolRangeSquareList(GridSquare& home);

    /// The fighter claims this square and gives up every other.
    void SetUniqueGridSquareCharacterInfo(GridSquare& square, const GridFighter& fighter);
    /// The fighter leaves every square but the one given.
    void RemoveCharacter(std::uint64_t fighterId, const GridSquare* except = nullptr);

private:
    struct Neighbours {
        std::array<int, 8> places{};
        int count = 0;
    };

    Neighbours FindNeighbours(const GridSquare& square);
    float EvenSpacing() const;
    std::vector<GridSquare*> WalkableAt(GridSquare& from, std::span<const std::string_view> ways);

    std::vector<GridSquare> gridList;
    std::vector<int> indexByCell;  ///< for each cell of the bounding rectangle its place in the list, or -1
    std::vector<Neighbours> neighbours;
    int firstCol = 0, firstRow = 0, cols = 0, rows = 0;
    float spacing = 0;  ///< between neighbours of an even grid without gaps; 0 for any other
};
