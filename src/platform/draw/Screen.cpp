/*
 * Keeps the object as large as the view, though no wider than a limit, and puts what is drawn
 * below it into layout units on the interface's layer.
 */
#include "platform/draw/Screen.h"

#include <algorithm>

#include "platform/draw/SortingLayer.h"
#include "platform/draw/View.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(Screen)

namespace {

constexpr float kWidest = 1240;  // so that nothing is torn apart in a wide window

}  // namespace

void Screen::OnCreate() {
    OnFrame();
}

void Screen::OnFrame() {
    const Vec2 view = View::Size();
    const Vec2 size{std::min(view.x, kWidest), view.y};
    if (Object().Size() != size) Object().SetSize(size);
}

void Screen::Apply(DrawState& state) const {
    // Looked up once, at the first call.
    static const int interfaceLayer = SortingLayer("UI").Level();
    state.onScreen = true;
    state.toLayout = {};
    state.layer = interfaceLayer;
    state.order = 0;
}
