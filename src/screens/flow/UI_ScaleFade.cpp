#include "screens/flow/UI_ScaleFade.h"

#include <algorithm>

#include "platform/input/Input.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

SCENE_COMPONENT(UI_ScaleFade, Duration, PosMoveAdjust, ScaleFade)

void UI_ScaleFade::OnCreate() {
    Object().SetScale(0.0f);
}

void UI_ScaleFade::ScaleFade() {
    if (!Object().IsShown()) return;
    mFaded = !mFaded;  // the animation's first step already goes by it
    Run(Animate(Object().Scale().x, mFaded ? 0 : 1, Input::PointerPosition()));
}

Routine UI_ScaleFade::Animate(float from, float to, Vec2 touch) {
    const Vec2 way = touch * PosMoveAdjust;
    for (float passed = 0; passed < Duration; co_await NextFrame()) {
        passed += Time::Delta();
        const float t = std::clamp(passed / Duration, 0.0f, 1.0f);
        Object().SetScale(from + (to - from) * t);
        Object().SetPosition(way * (mFaded ? t : 1 - t));
    }
    Object().SetShown(!mFaded);
}
