#pragma once

#include <vector>

#include "platform/object/Event.h"
#include "platform/object/NamedCall.h"
#include "platform/ui/PointerHandlers.h"

/// Chooses a number by dragging a handle, or shows one as a bar.
class Slider : public Component, public PressHandler, public DragHandler {
public:
    bool interactable = true;
    float startValue = 0;
    float minimum = 0;
    float maximum = 1;
    bool wholeNumbers = false;
    bool vertical = false;
    /// An Image that shows as much of itself as the value says.
    Ref<SceneObject> fill;
    /// A child that stands at the value.
    Ref<SceneObject> handle;
    std::vector<NamedCall> change;
    Event<float> changed;
    /// A finger came down on it; its value follows after that.
    Event<> pressed;

    float Value() const { return value; }
    /// Keeps the value inside the range. Calls the handlers when it changes; they may set it again.
    void SetValue(float newValue);
    void SetRange(float newMinimum, float newMaximum);

    void OnCreate() override;
    void OnFrame() override;
    void OnPress(const PointerEvent& pointer) override;
    void OnRelease(const PointerEvent&) override {}
    bool WantsDrag(Vec2 direction) const override;
    void OnDrag(const PointerEvent& pointer) override;

private:
    struct Way {
        float begin, length;
    };
    /// Where the handle's middle goes: all of the handle stays inside the box, so that a finger can take it everywhere.
    Way HandleWay() const;
    float Allowed(float wish) const;
    void Follow(Vec2 position);
    void ShowValue();

    float value = 0;
};
