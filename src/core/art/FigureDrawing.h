#pragma once

#include <string>
#include <string_view>

#include "platform/Geometry.h"
#include "platform/draw/Pixels.h"

/// The characters of assets/figures: "monster/cellar-rat", or in a pose "monster/cellar-rat@attack-1.33".
namespace FigureDrawing {

bool Exists(std::string_view name);
/// On four legs, or riding on them.
bool IsBeast(std::string_view name);

/// Characters stand in boxes of that side, with their feet so far below the middle.
constexpr float kBox = 432, kFoot = 144;

/// What it is drawn from, as SVG: it changes with the drawing and with its pose.
std::string Posed(std::string_view name);

/// Times its size, with its box in the picture's middle. Beside others of another scale it may need an outline of its
/// own, so many pixels wide.
Pixels Draw(std::string_view name, float scale, float outline = 0);

/// What shines on it when it stands dark against a light, in the same box.
Pixels DrawGleam(std::string_view name, float scale);

/// What it covers in its own size, without shadow and glow; counted from the feet, to the right and upwards.
Rect Outline(std::string_view name);

/// How far a pose lifts the top of it, in its own size.
float HeadLifted(std::string_view name);

/// Where the shots of "hero/bowman@cast-up" come from, counted in the same way.
Vec2 Muzzle(std::string_view name);

/// How far one step with each leg takes it, in its own size; 0 for insects and who has no legs.
float Stride(std::string_view name);

/// The head, or what stands for one, in a square.
Pixels DrawFace(std::string_view name, int size);
/// The same from still nearer: eyes, nose and mouth.
Pixels DrawCloseUp(std::string_view name, int size);

}  // namespace FigureDrawing
