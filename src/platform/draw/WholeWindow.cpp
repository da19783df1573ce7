/*
 * Sets its object's size to View::Size whenever the two differ, at creation and in each frame.
 */
#include "platform/draw/WholeWindow.h"

#include "platform/draw/View.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(WholeWindow)

void WholeWindow::OnCreate() {
    OnFrame();
}

void WholeWindow::OnFrame() {
    if (Object().Size() != View::Size()) Object().SetSize(View::Size());
}
