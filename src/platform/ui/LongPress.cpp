/*
 * Starts a real-time wait at the press and stops it at release; if it runs out first, the touch
 * loses its click before hold and held are called.
 */
#include "platform/ui/LongPress.h"

#include "platform/object/SceneObject.h"
#include "platform/ui/PointerRouting.h"
#include "platform/ui/TouchTarget.h"

SCENE_COMPONENT(LongPress, seconds, hold)

void LongPress::OnCreate() {
    TouchTarget::Ensure(Object());
}

void LongPress::OnPress(const PointerEvent& pointer) {
    waiting = AfterReal(seconds, [this, touch = pointer.touch] {
        PointerRouting::DropClick(touch);
        CallAll(hold);
        held.Raise();
    });
}

void LongPress::OnRelease(const PointerEvent&) {
    waiting.Stop();
}
