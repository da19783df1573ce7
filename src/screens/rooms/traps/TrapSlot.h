#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/ui/PointerHandlers.h"

/// One kind of trap in the bag. A finger that comes down on it holds a new trap.
class TrapSlot : public Component, public PressHandler {
public:
    int TrapID = 0;
    Ref<Image> TrapImage;
    Ref<Text> Quantity;
    Ref<Text> Name;

    void SetTrap(int item);
    int Left() const { return left; }
    void SetQuantity(int quantity);

    void OnPress(const PointerEvent& pointer) override;
    void OnRelease(const PointerEvent&) override {}

private:
    int left = 0;
};
