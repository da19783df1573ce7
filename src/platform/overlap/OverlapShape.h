#pragma once

#include <cstdint>

#include "platform/Geometry.h"
#include "platform/object/Component.h"

/// An area that notices others. It moves, turns and grows with its object and counts on its object's layer.
class OverlapShape : public Component {
public:
    enum class Kind { Box, Circle, Capsule };

    Kind kind = Kind::Box;
    Vec2 offset;
    /// Width and height. A circle is as wide as the smaller one; a capsule is round at its two short ends.
    Vec2 size{1, 1};
    /// Solid shapes of one layer push each other's objects apart.
    bool solid = false;

    /// Upright box around the shape in the world.
    Rect Bounds() const;
    bool Touches(Rect worldBox) const;
    bool Touches(Vec2 worldPoint) const { return Touches(Rect{worldPoint, {}}); }

    void OnShow() override;
    void OnHide() override;

private:
    friend class OverlapRunner;

    static inline std::uint64_t lastNumber = 0;
    std::uint64_t number = ++lastNumber;  // older shapes come first wherever an order shows
};

/// Implemented by components that want to know what the shapes on their object meet.
class OverlapListener {
public:
    virtual ~OverlapListener() = default;
    /// Once for each contact, also with a shape that is already there when one of the two appears; again when the two
    /// have parted and meet anew.
    virtual void OnOverlap(OverlapShape& other) = 0;
};
