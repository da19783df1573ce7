/*
 * Pins down the order in which the engine does its work within a frame, and how it deals with
 * quick answers and long sleep. Small components write a word into a shared list whenever the
 * engine calls them, and the tests compare that list with the expected one. Preparation also
 * leaves words there, so a test clears the list just before the frames it measures.
 */
#include <gmock/gmock.h>

#include "platform/Clock.h"
#include "platform/TestStage.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Renderer.h"
#include "platform/input/Input.h"
#include "platform/object/ClassInfo.h"
#include "platform/overlap/OverlapShape.h"
#include "platform/ui/Layout.h"
#include "platform/ui/PointerHandlers.h"
#include "platform/ui/TouchTarget.h"
#include "platform/web/TestServer.h"
#include "platform/web/Web.h"

namespace {

std::vector<std::string> said;

// Leaves out a word that equals the last one, so the list tells the order of the steps and not how
// often one ran in a row. A step that comes back after another one still shows up a second time.
void Say(const std::string& what) {
    if (said.empty() || said.back() != what) said.push_back(what);
}

struct FrameWitness : Component, OverlapListener, PressHandler {
    void OnPress(const PointerEvent&) override { Say("touch"); }
    void OnRelease(const PointerEvent&) override {}
    void OnOverlap(OverlapShape&) override { Say("overlap"); }
    void OnFrame() override { Say("frame"); }
    void OnDestroy() override { Say("removal"); }
    void ClipEvent() { Say("clip event"); }
};
// Makes ClipEvent known by its name, by which the animation in the first test calls it.
SCENE_COMPONENT(FrameWitness, ClipEvent)

struct Starter : Component {
    void OnStart() override { Say("start"); }
};

struct LayoutWitness : Layout {
    bool Arrange() override {
        Say("layout");
        return false;
    }
};

struct DrawWitness : Drawable {
    void Draw(Painter&) const override { Say("drawing"); }
};

// Resumed in two places of the same frame: first with the routines, then after drawing.
Routine SayTwice() {
    co_await NextFrame();
    Say("routine");
    co_await EndOfFrame();
    Say("end of frame");
}

class FrameOrderTest : public TestStage {};

}  // namespace

TEST_F(FrameOrderTest, EverythingHasItsPlaceInTheFrame) {
    TestServer server([](const std::string&) { return TestServer::Page("answer"); });
    // The frame below is expected to draw, so the test ends here if no window can be opened.
    ASSERT_TRUE(Renderer::OpenWindow("test"));
    SceneObject& object = NewObject();
    object.SetSize({1, 1});
    object.Add<TouchTarget>();
    auto& witness = object.Add<FrameWitness>();
    Frames(1);  // it has started and had its first frame

    SceneObject& panel = NewObject();
    panel.SetPosition({2, 2});
    panel.SetSize({1, 1});
    panel.Add<DrawWitness>();
    panel.Add<LayoutWitness>();
    object.Add<OverlapShape>();
    object.Add<Animator>().graph = AnimatorGraph::Read(
        "<graph><state name='only' seconds='10'><event at='0' call='ClipEvent'/></state></graph>", "test.xml");
    Tween::Number(witness, 0, 1, 10, [](float) { Say("tween"); });
    Web::Get(server.Address("/")).Then(witness, [](const WebReply&) { Say("request"); });
    // The answer must have arrived before the measured frame begins; otherwise its word would come
    // in some later frame.
    Web::WaitForAnswer(5);
    Input::InjectPress({0, 0});
    SceneObject& other = NewObject();
    // Both shapes are on objects left at their first position, so they overlap as soon as the
    // frame looks for it.
    other.Add<OverlapShape>();
    // Added after the last frame, so that its start falls into the measured one.
    auto& starter = other.Add<Starter>();
    starter.Run(SayTwice());
    // Half a frame at 60 frames a second: the object still takes part in the frame and is removed
    // before it ends.
    object.Destroy(1.0f / 120);
    said.clear();
    Frames(1);
    EXPECT_THAT(said, testing::ElementsAre("touch", "request", "overlap", "start", "frame", "routine", "tween",
                                           "clip event", "removal", "layout", "drawing", "end of frame"));
}

TEST_F(FrameOrderTest, AChainOfRequestsLosesNoFrameWithEach) {
    constexpr int kRequests = 100;
    TestServer server([](const std::string&) { return TestServer::Page("answer"); });
    int answers = 0;
    SceneObject& asker = NewObject();
    // Server and counter are passed as parameters rather than captured. The lambda is gone after
    // this statement and its captures with it, but a coroutine keeps its parameters, and these
    // refer to variables that live on.
    asker.Add<Starter>().Run([](const TestServer& asked, int& count) -> Routine {
        for (; count < kRequests; ++count) co_await Web::Get(asked.Address("/"));
    }(server, answers));
    int mostInAFrame = 0;  // a busy machine doesn't reach it in each
    // Ends at the first frame that brings two answers. If each request cost a frame, the maximum
    // would stay at 1 and the loop would end after 100 answers, with the check below failing.
    while (answers < kRequests && mostInAFrame < 2) {
        const int before = answers;
        Engine::FrameAtPace();
        mostInAFrame = std::max(mostInAFrame, answers - before);
    }
    // The routine refers to the server and the counter, which end with this function, while the
    // stage lasts longer.
    asker.Destroy();
    EXPECT_GE(mostInAFrame, 2);
}

/// The lid was closed: the steady clock stands still meanwhile, and no window event tells of it.
TEST_F(FrameOrderTest, AComputerThatSleptHasHadAPause) {
    struct Listener : Component {
        void OnPause(bool paused) override { Say(paused ? "pause" : "back"); }
    };
    Clock::Stopped clock(Clock::UtcNow());
    NewObject().Add<Listener>();
    Frames(2);
    said.clear();
    // A jump of 20 seconds between two frames still counts as a slow frame and not as sleep.
    clock.Advance(std::chrono::seconds(20));
    Frames(2);
    EXPECT_THAT(said, testing::IsEmpty());
    // Eight hours are noticed only once frames run again, so pause and return are reported one
    // after the other, within these two frames.
    clock.Advance(std::chrono::hours(8));
    Frames(2);
    EXPECT_THAT(said, testing::ElementsAre("pause", "back"));
}
