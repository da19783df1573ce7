#pragma once

#include <string>
#include <vector>

#include "platform/object/Event.h"
#include "platform/object/NamedCall.h"
#include "platform/ui/PointerHandlers.h"

class Drawable;

/// Something to tap. A locked button still catches the touch.
class Button : public Component, public PressHandler, public ClickHandler {
public:
    bool interactable = true;
    /// Methods that the file names; they run before the handlers added by code.
    std::vector<NamedCall> click;
    Event<> clicked;
    /// Press comes first, then release, then click.
    Event<Button&> pressed;
    Event<Button&> released;
    std::string sound;
    /// Size while it is held, as a share of its own.
    float pressedScale = 0.95f;
    /// Darkened while it is locked.
    bool dimWhenLocked = true;

    bool IsHeld() const { return held; }
    /// What a tap does, also from code; nothing while it is locked.
    void Click();
    /// Drops the file's calls and every handler that code added.
    void RemoveHandlers();

    void OnCreate() override;
    void OnFrame() override;
    void OnHide() override;
    void OnPress(const PointerEvent& pointer) override;
    void OnRelease(const PointerEvent& pointer) override;
    void OnClick(const PointerEvent& pointer) override;

private:
    void ShowHeld(float share);
    void ShowLocked(bool locked);

    bool held = false;
    bool shownLocked = false;
    float shownHeld = 0;  // 0 released, 1 fully pressed
    Vec2 restingScale{1, 1};
};
