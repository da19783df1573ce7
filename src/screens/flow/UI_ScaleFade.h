#pragma once

#include "platform/Geometry.h"
#include "platform/ui/TouchBarrier.h"

class AlphaGroup;

/// Lets a panel grow out of the point that was touched, and shrink into one and away. What lies around it fades.
class UI_ScaleFade : public TouchBarrier {
public:
    Ref<SceneObject> Panel;
    Ref<AlphaGroup> Around;
    float Duration = 0.4f;
    /// How far towards the touch it begins and ends: 1 is all the way.
    float PosMoveAdjust = 1;

    /// Opens a closed panel and closes an open one; nothing while it is hidden.
    void ScaleFade();

    /// While it closes: a second tap would open it again.
    bool HoldsBack() const override { return mFaded; }

    void OnCreate() override;

private:
    Routine Animate(float from, float to, Vec2 touch);

    bool mFaded = true;
};
