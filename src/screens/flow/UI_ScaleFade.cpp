/*
 * Opens and closes a panel by scaling it between 0 and 1 while it moves between the touched point
 * and the middle. ScaleFade flips mFaded and starts Animate, which reads that flag for its
 * direction and at the end hides the whole object after closing. The object must be shown again
 * before ScaleFade can open it.
 */
#include "screens/flow/UI_ScaleFade.h"

#include <algorithm>

#include "platform/draw/AlphaGroup.h"
#include "platform/input/Input.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

SCENE_COMPONENT(UI_ScaleFade, Panel, Around, Duration, PosMoveAdjust, ScaleFade)

void UI_ScaleFade::OnCreate() {
    Panel->SetScale(0.0f);
    Around->alpha = 0;
}

void UI_ScaleFade::ScaleFade() {
    if (!Object().IsShown()) return;
    mFaded = !mFaded;  // the animation's first step already goes by it
    Run(Animate(Panel->Scale().x, mFaded ? 0 : 1, Input::PointerPosition()));
}

Routine UI_ScaleFade::Animate(float from, float to, Vec2 touch) {
    const Vec2 way = touch * PosMoveAdjust;
    for (float passed = 0; passed < Duration; co_await NextFrame()) {
        passed += Time::Delta();
        const float t = std::clamp(passed / Duration, 0.0f, 1.0f);
        const float size = from + (to - from) * t;
        Panel->SetScale(size);
        Around->alpha = size;
        // Opening with Duration 0.4, after 0.1 seconds t is 0.25: the size is 0.25 and the panel
        // still lies 0.75 of the way out.
        Panel->SetPosition(way * (mFaded ? t : 1 - t));
    }
    Object().SetShown(!mFaded);
}
