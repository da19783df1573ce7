#pragma once

#include <vector>

#include "platform/Geometry.h"

class OverlapShape;

/// Questions about the shapes as they stand now, answered in the order in which the shapes were made.
namespace Overlaps {

/// Every shape that the box touches, on all layers; one entry a shape, also when an object has several.
std::vector<OverlapShape*> InBox(Rect box);
/// Every shape of one layer at a point.
std::vector<OverlapShape*> AtPoint(Vec2 point, int layer);

/// Finds the contacts of this frame, tells the listeners and pushes solid shapes apart; called by the engine.
void Step();

}  // namespace Overlaps
