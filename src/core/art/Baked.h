#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "platform/draw/Pixels.h"

/// A picture that is slow to compute: taken from the cache folder, or computed and put there. Safe on worker threads.
/// An empty result is not kept.
Pixels Baked(std::string_view address, const std::function<Pixels()>& compute);

/// Removes what earlier editions of the game have left. Each size of the window has its own pictures: when they have
/// become too many, they begin anew. Throws when the folder can't be read.
void TidyBaked(std::uintmax_t mostBytes = 500'000'000);

/// A drawing of that natural size, drawn as large as the window needs it and kept in the same way. `svg` is only asked
/// for when it isn't there yet.
Pixels BakedDrawing(std::string_view address, int width, int height, float density,
                    const std::function<std::string()>& svg);
