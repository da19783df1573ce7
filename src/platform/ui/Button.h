#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/draw/DrawScope.h"
#include "platform/object/Event.h"
#include "platform/object/NamedCall.h"
#include "platform/ui/PointerHandlers.h"

/// Something to tap. While it is held all that is in it shrinks a little; while it is locked it is darker, does nothing
/// and still catches the touch. So it is, too, while what it has asked for is on its way.
class Button : public DrawScope, public PressHandler, public ClickHandler {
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
    bool dimWhenLocked = true;
    /// Looks locked while something is missing, although a tap is still answered: by saying what.
    bool isUnready = false;

    /// The one whose handlers are running. None when nothing was clicked.
    static Button* Clicked() { return clickedNow.Get(); }
    /// Makes it so, as long as this lives: also for what comes later of a click, such as an answer.
    class Clicking {
    public:
        explicit Clicking(Button* button) : before(std::exchange(clickedNow, button)) {}
        ~Clicking() { clickedNow = before; }

    private:
        Ref<Button> before;
    };

    bool IsHeld() const { return held; }
    /// More clicks do nothing until what this returns is gone.
    std::shared_ptr<void> Wait();
    /// What a tap does, also from code; nothing while it is locked.
    void Click();

    void OnCreate() override;
    void OnHide() override;
    void OnPress(const PointerEvent& pointer) override;
    void OnRelease(const PointerEvent& pointer) override;
    void OnClick(const PointerEvent& pointer) override;
    void Apply(DrawState& state) const override;

private:
    void SetHeld(bool newHeld);
    bool IsWaiting() const { return !waiting.expired(); }

    static inline Ref<Button> clickedNow;
    std::weak_ptr<void> waiting;
    double waitsSince = 0;  // real time
    bool held = false;
    double heldSince = -1;  // real time of the last change
};
