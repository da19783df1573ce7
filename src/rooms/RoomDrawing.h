#pragma once

#include <span>

#include "platform/Geometry.h"
#include "platform/draw/Pixels.h"

/// Floor, walls and light of a room as one picture. It is drawn from few textures once and then kept.
namespace RoomDrawing {

inline constexpr float kPixelsPerUnit = 100;
/// What the picture covers, in the floor's own coordinates: 0 is the upper wall, y grows upward.
inline constexpr Rect kArea{{-4.5f, -10.6f}, {9, 12.6f}};

/// Room types 1 to 5; 0 is the ruler's room.
Pixels Draw(int roomType);

/// The towers beside the stairs once more, for those who walk behind them.
inline constexpr Rect kTowers{{-2.6f, -10.2f}, {5.2f, 2.8f}};
Pixels DrawTowers();

/// Where flames burn, so that light and flame agree.
std::span<const Vec2> Torches();
std::span<const Vec2> Braziers();
/// Pedestals of the two treasures.
std::span<const Vec2> Altars();

}  // namespace RoomDrawing
