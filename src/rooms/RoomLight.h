#pragma once

#include "platform/draw/Pixels.h"

/// The light of a room: cool darkness, and warm circles around the flames.
namespace RoomLight {

/// Lights a picture that covers RoomDrawing::kArea.
void Illuminate(Pixels& canvas);

}  // namespace RoomLight
