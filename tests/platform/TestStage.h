#pragma once

#include "platform/Engine.h"
#include "platform/object/Scenes.h"

#include <gtest/gtest.h>

/// The platform without a window, with an empty scene; a frame takes a sixtieth of a second unless told otherwise.
class TestStage : public testing::Test {
protected:
    static constexpr double kFrame = 1.0 / 60;

    TestStage() { Engine::Start({.window = false}); }
    ~TestStage() override { Engine::Stop(); }

    void Frames(int count, double seconds = kFrame) {
        for (int i = 0; i < count; ++i) Engine::Frame(seconds);
    }
    SceneObject& NewObject(const std::string& name = "object") { return Scenes::Root().AddChild(name); }
};
