/*
 * Converts between world and layout, with the camera's object at the layout's origin, and works
 * out a shake that callers have to add themselves. The camera shown last becomes the main one.
 */
#include "platform/draw/Camera.h"

#include "platform/Random.h"
#include "platform/draw/View.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

SCENE_COMPONENT(Camera, size, background)

namespace {

Ref<Camera> main;

}  // namespace

Camera* Camera::Main() {
    return main.Get();
}

void Camera::OnShow() {
    main = this;
}

Transform Camera::WorldToLayout() const {
    const float scale = View::kLayout.y / (2 * size);
    return {{scale, 0}, {0, scale}, -(Object().WorldPosition() * scale)};
}

Vec2 Camera::ToLayout(Vec2 worldPoint) const {
    return WorldToLayout() * worldPoint;
}

Vec2 Camera::ToWorld(Vec2 layoutPoint) const {
    return WorldToLayout().Inverse() * layoutPoint;
}

void Camera::Shake(float strength, float seconds) {
    shakeStrength = strength;
    // ShakeOffset divides by this, so it must not be 0.
    shakeSeconds = std::max(seconds, 0.001f);
    shakeEnd = Time::RealNow() + seconds;
}

Vec2 Camera::ShakeOffset() const {
    const auto left = static_cast<float>(shakeEnd - Time::RealNow()) / shakeSeconds;
    if (left <= 0 || shakeStrength <= 0) return {};
    // Halfway through, a strength of 0.4 reaches 0.2 each way; each call draws a new offset.
    const float reach = shakeStrength * left;
    return {Random::Looks().Float(-reach, reach), Random::Looks().Float(-reach, reach)};
}
