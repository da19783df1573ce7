#include "platform/draw/Screen.h"

#include "platform/draw/SortingLayer.h"
#include "platform/draw/View.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(Screen)

void Screen::OnCreate() {
    OnFrame();
}

void Screen::OnFrame() {
    if (Object().Size() != View::Size()) Object().SetSize(View::Size());
}

void Screen::Apply(DrawState& state) const {
    static const int interfaceLayer = SortingLayer("UI").Level();
    state.onScreen = true;
    state.toLayout = {};
    state.layer = interfaceLayer;
    state.order = 0;
}
