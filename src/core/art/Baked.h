#pragma once

#include <functional>
#include <string_view>

#include "platform/draw/Pixels.h"

/// A picture that is slow to compute: taken from the cache folder, or computed and put there. Safe on worker threads.
/// An empty result is not kept.
Pixels Baked(std::string_view address, const std::function<Pixels()>& compute);
