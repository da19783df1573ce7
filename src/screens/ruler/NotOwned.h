#pragma once

#include "platform/Geometry.h"

/// How costumes and treasures look that the ruler doesn't own: in the shade, with a padlock.
constexpr Colour kNotOwned{0.66f, 0.64f, 0.74f, 1};
