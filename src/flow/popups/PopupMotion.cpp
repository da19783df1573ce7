#include "flow/popups/PopupMotion.h"

#include "platform/animation/Tween.h"

namespace {

constexpr float kShrinkSeconds = 0.45f;
constexpr float kFirstScale = 0.6f;  // a box that begins at nothing seems slower than it is

}  // namespace

void PopupMotion::Open(SceneObject& panel, std::function<void()> then) {
    panel.SetScale(kFirstScale);
    Tween::Scale(panel, 1, kOpenSeconds).Ease(Ease::OutBack).OnRealTime().Then(std::move(then));
}

void PopupMotion::Close(SceneObject& panel, std::function<void()> then) {
    Tween::Scale(panel, 0, kShrinkSeconds).Ease(Ease::InBack).OnRealTime().Then(std::move(then));
}
