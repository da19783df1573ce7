/*
 * Creates an effect under the canvas at the pointer on each press.
 */
#include "screens/flow/ClickEffectHandler.h"

#include "platform/input/Input.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(ClickEffectHandler, ClickEffect, Canvas)

namespace {

constexpr float kScale = 25;
constexpr float kSeconds = 1.5f;

}  // namespace

void ClickEffectHandler::OnFrame() {
    if (!Input::WentDown()) return;
    SceneObject& effect = ClickEffect.Create(*Canvas);
    effect.SetScale(kScale);
    effect.SetAnchoredPosition(Input::PointerPosition());
    // Counted in real time, so a slowed or stopped game doesn't leave sparks lying about.
    effect.Destroy(kSeconds, TimeKind::Real);
}
