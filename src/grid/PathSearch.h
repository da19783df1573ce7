#pragma once

#include <vector>

#include "grid/GridSystem.h"

/// The squares to walk, the next one first and `end` last; only `end` when the walker already stands there. When no way
/// leads there, the walkable square nearest to it alone.
std::vector<GridSquare*> GetPath(GridSystem& grid, const GridSquare& start, const GridSquare& end);
