#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "platform/draw/Pixels.h"

/// A picture that is slow to compute: taken from the cache folder, or computed and put there. `drawing` is what it is
/// made from: another one makes another picture. Safe on worker threads. An empty result is not kept.
Pixels Baked(std::string_view address, std::string_view drawing, const std::function<Pixels()>& compute);

/// Removes what earlier editions of the game have left. Each size of the window has its own pictures: when they are too
/// many, those that were not needed for the longest time go. Throws when the folder can't be read.
void TidyBaked(std::uintmax_t mostBytes = 500'000'000);

/// A drawing of that natural size, drawn as large as the window needs it and kept in the same way.
Pixels BakedDrawing(std::string_view address, int width, int height, float density, std::string_view svg);
