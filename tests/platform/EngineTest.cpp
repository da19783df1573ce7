#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>

#include "platform/engine/Engine.h"
#include "platform/input/Input.h"

namespace {

/// Ends the child with 0 if the program is about to end in good order.
[[noreturn]] void EndAsTheEngineSays() {
    Input::Frame();
    std::_Exit(Engine::IsQuitting() ? 0 : 1);
}

/// Each in a program of its own, since it may end it.
struct EngineTest : testing::Test {
    EngineTest() { GTEST_FLAG_SET(death_test_style, "threadsafe"); }
};

}  // namespace

TEST_F(EngineTest, OutlivesAClosedConnectionAndEndsWithItsTerminal) {
    const auto play = [] {
        std::signal(SIGPIPE, SIG_DFL);
        unsetenv("SDL_NO_SIGNAL_HANDLERS");  // as outside of tests
        Engine::Start({});
        std::raise(SIGPIPE);
        std::raise(SIGHUP);
        EndAsTheEngineSays();
    };
    EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
}

TEST_F(EngineTest, EndsWithoutAScreen) {
    const auto start = [] {
        for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER"}) unsetenv(name);
        Engine::Start({});
        EndAsTheEngineSays();
    };
    EXPECT_EXIT(start(), testing::ExitedWithCode(0), "");
}
