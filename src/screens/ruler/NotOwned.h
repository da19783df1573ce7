#pragma once

#include "platform/Geometry.h"

/// How costumes and treasures look that the ruler doesn't own: in the shade.
constexpr Colour kNotOwned{0.78f, 0.76f, 0.84f, 1};
