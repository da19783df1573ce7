#pragma once

#include <vector>

#include "grid/GridSquare.h"

/// The squares of a floor: walkable where its type has no walls. Heroes leave it, or find the ruler, at the top middle.
std::vector<GridSquare> RoomSquares(int floor, int roomType);
