/*
 * Finds the cheapest way over the floor with an A* search, where a straight step costs 1 and a
 * diagonal one about 1.41. The reach step records better ways to a square and puts them on a heap,
 * the main loop closes the most promising square, and Trace follows the parents back once the end
 * is closed. If the heap runs empty first, NearestWalkable supplies the answer.
 */
#include "grid/PathSearch.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

namespace {

/// What the search knows of a square. Squares that were reached earlier win ties, also after a cheaper way was found.
struct Node {
    int Parent = -1;
    int Rank = -1;  ///< when the square was first reached; -1 before
    float G = 0;    ///< cost of the cheapest known way from the start
    float Rest = 0;
    bool Closed = false;
};

struct OpenEntry {
    float F;
    int Rank;
    int Index;

    // The standard heap keeps the greatest entry on top, so the comparison is reversed: smaller F,
    // then smaller Rank, comes out first.
    bool operator<(const OpenEntry& other) const { return F != other.F ? F > other.F : Rank > other.Rank; }
};

float GetDistance(const GridSquare& a, const GridSquare& b) {
    const int col = a.Col - b.Col, row = a.Row - b.Row;
    return std::sqrt(static_cast<float>(col * col + row * row));
}

// Measures from the end and not from the walker; the first in the list wins a tie, and a floor
// without walkable squares gives an empty path.
std::vector<GridSquare*> NearestWalkable(GridSystem& grid, const GridSquare& end) {
    GridSquare* nearest = nullptr;
    for (GridSquare& square : grid.Squares())
        if (square.IsWalkable() && (!nearest || GetDistance(square, end) < GetDistance(*nearest, end)))
            nearest = &square;
    return nearest ? std::vector{nearest} : std::vector<GridSquare*>{};
}

std::vector<GridSquare*> Trace(GridSystem& grid, const std::vector<Node>& nodes, int last) {
    std::vector<GridSquare*> path;
    for (int i = last; i >= 0; i = nodes[i].Parent) path.push_back(&grid.Squares()[i]);
    // The list still runs from end to start here, so this drops the start, unless it is the end as
    // well.
    if (path.size() > 1) path.pop_back();
    std::ranges::reverse(path);
    return path;
}

}  // namespace

std::vector<GridSquare*> GetPath(GridSystem& grid, const GridSquare& start, const GridSquare& end) {
    std::vector<GridSquare>& squares = grid.Squares();
    std::vector<Node> nodes(squares.size());
    std::vector<OpenEntry> open;
    open.reserve(squares.size());
    int reached = 0;

    const auto reach = [&](int index, int parent, float g) {
        Node& node = nodes[index];
        if (node.Rank < 0) {
            node.Rank = reached++;
            node.Rest = GetDistance(squares[index], end);
        } else if (g >= node.G) {
            return;
        }
        node.Parent = parent;
        node.G = g;
        // A cheaper way adds a second entry and leaves the old one in the heap; the check for
        // Closed skips it later.
        open.push_back({g + node.Rest, node.Rank, index});
        std::push_heap(open.begin(), open.end());
    };

    // The index comes from the address, so start must be an element of this grid's list and not a
    // copy; the same holds for end, which is compared by address.
    reach(static_cast<int>(&start - squares.data()), -1, 0);
    while (!open.empty()) {
        std::pop_heap(open.begin(), open.end());
        const int current = open.back().Index;
        open.pop_back();
        if (nodes[current].Closed) continue;
        nodes[current].Closed = true;
        if (&squares[current] == &end) return Trace(grid, nodes, current);
        for (const int next : grid.NeighboursOf(static_cast<std::size_t>(current)))
            if (!nodes[next].Closed)
                reach(next, current, nodes[current].G + GetDistance(squares[current], squares[next]));
    }
    return NearestWalkable(grid, end);
}
