#pragma once

#include "platform/Geometry.h"
#include "platform/object/Component.h"

/// Looks straight at the dungeon. Points of the layout are those of screens and of the pointer.
class Camera : public Component {
public:
    /// Half of the height that the layout's 2280 units show, in world units. At this size a world unit is 100 layout
    /// units.
    float size = 11.4f;
    Colour background{0.02f, 0.015f, 0.035f, 1};

    void OnShow() override;

    /// Conversions follow the object's place at once.
    Vec2 ToLayout(Vec2 worldPoint) const;
    Vec2 ToWorld(Vec2 layoutPoint) const;
    Transform WorldToLayout() const;

    /// Trembles for a while, dying away; strength in world units.
    void Shake(float strength, float seconds);
    /// Only pictures tremble: conversions leave the shake out.
    Vec2 ShakeOffset() const;

    /// The camera that was shown last, or none.
    static Camera* Main();

private:
    float shakeStrength = 0;
    float shakeSeconds = 0;
    double shakeEnd = 0;
};
