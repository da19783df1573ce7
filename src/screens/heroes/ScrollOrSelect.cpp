/*
 * Decides by a finger's first movement whether it scrolls or selects, and while selecting moves
 * the list only from the areas at its ends.
 */
#include "screens/heroes/ScrollOrSelect.h"

#include <algorithm>
#include <cmath>

#include "platform/input/Input.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

SCENE_COMPONENT(ScrollOrSelect, scrollRect, TopScrollArea, BottomScrollArea)

namespace {

constexpr float kSpeed = 500;  // layout units a second

bool IsUnderFinger(const SceneObject& area) {
    // Brings the pointer into the area's own coordinates, in which its box is given.
    return area.Box().Contains(area.World().Inverse() * Input::PointerPosition());
}

}  // namespace

void ScrollOrSelect::OnFrame() {
    if (!Input::IsDown()) return OnHide();
    if (press == Press::None) press = Press::Undecided;
    // The way to where the finger came down is no movement.
    const Vec2 moved = Input::WentDown() ? Vec2() : Input::PointerMoved();
    if (press == Press::Undecided && (moved.x != 0 || moved.y != 0)) {
        // An exact diagonal counts as scrolling.
        press = std::abs(moved.x) > std::abs(moved.y) ? Press::Selects : Press::Scrolls;
        heldAt = scrollRect->Offset().y;
    }
    if (press == Press::Selects) ScrollAtEdges();
}

void ScrollOrSelect::OnHide() {
    // Stops the list only after selecting; a scrolling press is left to scrollRect.
    if (std::exchange(press, Press::None) == Press::Selects) scrollRect->StopMoving();
}

void ScrollOrSelect::ScrollAtEdges() {
    const float step = kSpeed * Time::Delta();
    // Zero when the content is shorter than the view, so such a list stays put.
    const float room = std::max(0.0f, scrollRect->ContentSize().y - scrollRect->ViewSize().y);
    if (IsUnderFinger(*TopScrollArea))
        heldAt = std::max(heldAt - step, 0.0f);
    else if (IsUnderFinger(*BottomScrollArea))
        heldAt = std::min(heldAt + step, room);
    // Set in each frame, even between the areas, which holds the list still while selecting.
    scrollRect->SetOffset({0, heldAt});
}
