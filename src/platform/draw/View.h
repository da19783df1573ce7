#pragma once

#include "platform/Geometry.h"

/// How the window shows the game: a layout of 1080 × 2280 units with the origin in the middle and y upward. In a window
/// of another shape the layout grows in one direction; nothing is cut.
namespace View {

inline constexpr Vec2 kLayout{1080, 2280};

void SetWindow(int width, int height);
Vec2 WindowSize();

/// What is visible, in layout units: at least kLayout.
Vec2 Size();
/// Window pixels of a layout unit.
float Scale();
Vec2 FromWindow(Vec2 pixel);
Vec2 ToWindow(Vec2 point);

}  // namespace View
