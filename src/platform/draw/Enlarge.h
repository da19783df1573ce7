#pragma once

#include "platform/draw/Pixels.h"

/// Enlarges small hand-drawn pictures up to eight times. It follows their edges, so that they come out clean instead of
/// blocky or soft.
Pixels Enlarge(const Pixels& source, float factor);
