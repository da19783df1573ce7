/*
 * Turns a finger's place into a value and a value into a picture. Press and drag go through
 * Follow, which maps the finger to the range and hands the result to SetValue; that limits it,
 * redraws, then tells the handlers. The picture is also renewed each frame, so it follows a
 * changed box or limits set directly.
 */
#include "platform/ui/Slider.h"

#include <algorithm>
#include <cmath>

#include "platform/draw/Image.h"
#include "platform/object/SceneObject.h"
#include "platform/ui/TouchTarget.h"

SCENE_COMPONENT(Slider, interactable, startValue, minimum, maximum, wholeNumbers, vertical, fill, handle, change)

void Slider::OnCreate() {
    if (interactable) TouchTarget::Ensure(Object());  // else it only shows a value and lets touches through
    value = Allowed(startValue);
    ShowValue();
}

void Slider::OnFrame() {
    ShowValue();
}

float Slider::Allowed(float wish) const {
    if (wholeNumbers) wish = std::round(wish);
    return std::max(minimum, std::min(wish, maximum));
}

void Slider::SetValue(float newValue) {
    newValue = Allowed(newValue);
    // Also ends the round when a handler sets the same value again.
    if (newValue == value) return;
    value = newValue;
    ShowValue();
    CallAll(change);
    changed.Raise(newValue);
}

void Slider::SetRange(float newMinimum, float newMaximum) {
    minimum = newMinimum;
    maximum = newMaximum;
    SetValue(value);
    // A kept value still has to move, since SetValue returns early for it: 5 stands at 0.5 of 0 to
    // 10, but at 0.25 of 0 to 20.
    ShowValue();
}

void Slider::OnPress(const PointerEvent& pointer) {
    pressed.Raise();
    Follow(pointer.position);
}
void Slider::OnDrag(const PointerEvent& pointer) {
    Follow(pointer.position);
}

bool Slider::WantsDrag(Vec2 direction) const {
    return interactable && (std::abs(direction.y) > std::abs(direction.x)) == vertical;
}

Slider::Way Slider::HandleWay() const {
    // In a box 200 wide, a handle 20 wide has its middle begin 10 from the edge and run 180.
    const Rect box = Object().Box();
    const float handleLength = !handle ? 0 : vertical ? handle->Size().y : handle->Size().x;
    return {(vertical ? box.corner.y : box.corner.x) + handleLength / 2,
            (vertical ? box.size.y : box.size.x) - handleLength};
}

void Slider::Follow(Vec2 position) {
    if (!interactable) return;
    const Vec2 inside = Object().World().Inverse() * position;
    const auto [begin, length] = HandleWay();
    const float share = ((vertical ? inside.y : inside.x) - begin) / length;
    SetValue(minimum + std::clamp(share, 0.0f, 1.0f) * (maximum - minimum));
}

void Slider::ShowValue() {
    // An empty range would divide by zero, so it shows as 0.
    const float share = maximum > minimum ? (value - minimum) / (maximum - minimum) : 0;
    if (fill)
        if (auto* image = fill->Get<Image>()) image->fill = share;
    if (!handle) return;
    const auto [begin, length] = HandleWay();
    Vec2 place = handle->Position();
    (vertical ? place.y : place.x) = begin + length * share;
    if (place != handle->Position()) handle->SetPosition(place);
}
