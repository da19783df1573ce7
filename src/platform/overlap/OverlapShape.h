#pragma once

#include <vector>

#include "platform/Geometry.h"
#include "platform/object/Component.h"

/// An area that notices others. It moves, turns and scales with its object and counts on its object's layer.
class OverlapShape : public Component {
public:
    enum class Kind { Box, Circle, Capsule };

    Kind kind = Kind::Box;
    Vec2 offset;
    /// Width and height; a circle's diameter is the smaller one, a capsule is round at its short ends.
    Vec2 size{1, 1};
    /// Solid shapes of one layer push each other apart.
    bool solid = false;

    /// Upright box around the shape in the world.
    Rect Bounds() const;
    bool Contains(Vec2 worldPoint) const;
    bool Touches(const OverlapShape& other) const;

    void OnShow() override;
    void OnHide() override;
};

/// Implemented by components that want to know what their object's shapes meet.
class OverlapListener {
public:
    virtual ~OverlapListener() = default;
    /// Once for each contact, also with a shape that is already there when one of the two appears; again after the
    /// two have parted.
    virtual void OnOverlap(OverlapShape& other) = 0;
    virtual void OnOverlapEnd(OverlapShape& other) { (void)other; }
};

/// Questions about the shapes as they stand now, answered in the order in which the shapes were created.
namespace Overlaps {

/// Every shape that the box touches, on all layers; one entry a shape, also several of one object.
std::vector<OverlapShape*> InBox(Rect box);
/// Every shape of one layer under a point.
std::vector<OverlapShape*> AtPoint(Vec2 point, int layer);

/// Contacts of a frame and the pushing apart; called by the engine.
void Step();

}  // namespace Overlaps
