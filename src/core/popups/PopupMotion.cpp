#include "core/popups/PopupMotion.h"

#include "platform/animation/Tween.h"
#include "platform/ui/TouchBarrier.h"

namespace {

constexpr float kShrinkSeconds = 0.45f;
constexpr float kFirstScale = 0.6f;  // a box that begins at nothing seems slower than it is

/// On a panel that has been closed: who taps it while it shrinks is too late.
struct Farewell : TouchBarrier {
    Tween motion;
    bool HoldsBack() const override { return motion.IsActive(); }
};

}  // namespace

void PopupMotion::Open(SceneObject& panel, std::function<void()> then) {
    panel.SetScale(kFirstScale);
    Tween::Scale(panel, 1, kOpenSeconds).Ease(Ease::OutBack).OnRealTime().Then(std::move(then));
}

void PopupMotion::Close(SceneObject& panel, std::function<void()> then) {
    auto* farewell = panel.Get<Farewell>();
    if (!farewell) farewell = &panel.Add<Farewell>();
    if (farewell->motion.IsActive()) return;  // impatient taps don't begin it anew
    farewell->motion = Tween::Scale(panel, 0, kShrinkSeconds).Ease(Ease::InBack).OnRealTime().Then(std::move(then));
}
