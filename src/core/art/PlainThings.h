#pragma once

#include <string_view>

#include "platform/draw/Pixels.h"

/// What stands in rooms and flies through them while the art packages are missing: the drawings of
/// assets/rooms/plain.svg.
namespace PlainThings {

/// As large as the art's picture would be, times the density.
Pixels Draw(std::string_view file, float density);

}  // namespace PlainThings
