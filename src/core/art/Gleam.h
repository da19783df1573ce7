#pragma once

#include <string>

#include "platform/draw/Pixels.h"

/// What shines on somebody who stands dark before a light: his eyes. White, and transparent elsewhere. The drawing's
/// own lengths are `scale` pixels each.
Pixels Gleam(const std::string& svg, int width, int height, float scale);
