#pragma once

#include <gtest/gtest.h>

#include "platform/Random.h"
#include "platform/draw/Renderer.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"

/// The platform without a window, with an empty scene and the same luck every time; a frame takes a sixtieth of a
/// second unless told otherwise.
class TestStage : public testing::Test {
protected:
    static constexpr double kFrame = 1.0 / 60;
    static constexpr int kSeed = 1;

    TestStage() {
        Random::Rules().Seed(kSeed);
        Random::Looks().Seed(kSeed);
        Engine::Start({.window = false});
    }
    ~TestStage() override { Engine::Stop(); }
    static void TearDownTestSuite() { Renderer::Close(); }

    void Frames(int count, double seconds = kFrame) {
        for (int i = 0; i < count; ++i) Engine::Frame(seconds);
    }
    SceneObject& NewObject(const std::string& name = "object") { return Scenes::Root().AddChild(name); }
};
