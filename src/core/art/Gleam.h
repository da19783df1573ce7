#pragma once

#include <string>

#include "platform/draw/Pixels.h"

/// What shines on somebody who stands dark against a light: his eyes, and the edges of head and arms before the rest of
/// him. White, and transparent elsewhere. The drawing's own lengths are `scale` pixels each.
Pixels Gleam(const std::string& svg, int width, int height, float scale);
