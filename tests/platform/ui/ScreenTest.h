/*
 * Gives tests a screen to put boxes on and a finger to touch them with. Injected input waits until
 * a frame passes, so Press, Move and Release each run one, and a Tap takes two. Tests that need
 * several inputs in one frame call Input themselves and then Frames.
 */
#pragma once

#include <gmock/gmock.h>

#include "platform/TestStage.h"
#include "platform/draw/Screen.h"
#include "platform/input/Input.h"
#include "platform/ui/TouchTarget.h"

/// A screen and a finger.
class ScreenTest : public TestStage {
protected:
    ScreenTest() : screen(NewObject("screen")) { screen.Add<Screen>(); }

    static SceneObject& AddBox(SceneObject& parent, const std::string& name, Vec2 at, Vec2 size) {
        SceneObject& box = parent.AddChild(name);
        box.SetPosition(at);
        box.SetSize(size);
        return box;
    }
    SceneObject& AddBox(const std::string& name, Vec2 at = {}, Vec2 size = {100, 100}) {
        return AddBox(screen, name, at, size);
    }

    void Press(Vec2 at) {
        Input::InjectPress(at);
        Frames(1);
    }
    void Move(Vec2 to) {
        Input::InjectMove(to);
        Frames(1);
    }
    void Release(Vec2 at) {
        Input::InjectRelease(at);
        Frames(1);
    }
    void Tap(Vec2 at) {
        Press(at);
        Release(at);
    }

    SceneObject& screen;
};
