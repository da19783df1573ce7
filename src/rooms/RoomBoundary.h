#pragma once

#include "platform/Geometry.h"
#include "protocol/Floors.h"

namespace RoomPathingHelper {

/// The position moved inside the bounds of a floor.
Vec2 CheckRoomBoundary(Vec2 position, int floor);
/// How many monsters a room type holds; 0 for an unknown one.
int GetRoomMonsterQuantity(int roomType);

}  // namespace RoomPathingHelper

namespace RoomBoundaryHelper {

/// The position moved inside the floor and out of the walls of a room type; see also Room::Inside.
Vec2 CheckRoomBoundary(Vec2 position, int floor, int roomType);
/// The same for whoever stands there: also out of the hollow between the walls of room type 3, from which no way leads.
Vec2 CheckStandingPlace(Vec2 position, int floor, int roomType);

}  // namespace RoomBoundaryHelper
