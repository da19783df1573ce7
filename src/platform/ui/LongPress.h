#pragma once

#include "platform/object/Event.h"
#include "platform/object/NamedCall.h"
#include "platform/ui/PointerHandlers.h"

/// Calls when the object is held for a while, still under the finger; the click that would follow is dropped.
class LongPress : public Component, public PressHandler {
public:
    float seconds = 0.5f;  // real time
    std::vector<NamedCall> hold;
    Event<> held;

    void OnCreate() override;
    void OnPress(const PointerEvent& pointer) override;
    void OnRelease(const PointerEvent& pointer) override;

private:
    RoutineHandle waiting;
};
