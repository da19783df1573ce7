/*
 * Checks routines, the coroutines that a component runs: how far they get at once, what lets them
 * go on, and how they end. The tests start them through the owner's Run, step the stage with
 * Frames and compare a log that the routines write into. Reading that log also empties it, so each
 * expectation covers only what happened since the last reading. The last test turns to Event and
 * changes its subscribers while it is being raised.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <stdexcept>

#include "platform/TestStage.h"
#include "platform/object/Routines.h"
#include "platform/object/Time.h"

using testing::ElementsAre;

namespace {

struct Owner : Component {
    std::vector<std::string> said;

    // Both parameters are taken by value, so the coroutine keeps its own copies while it is
    // suspended; references to the caller's temporaries would dangle after the first wait.
    Routine Say(std::string text, Wait wait) {
        said.push_back(text + " begins");
        co_await wait;
        said.push_back(text + " ends");
    }
    Routine SayTwo() {
        co_await Say("one", NextFrame());
        co_await Say("two", NextFrame());
        said.push_back("both");
    }
    Routine Fail() {
        co_await NextFrame();
        throw std::runtime_error("on purpose");
    }
};

class RoutineTest : public TestStage {
protected:
    Owner& owner = NewObject().Add<Owner>();
    std::vector<std::string> Said() { return std::exchange(owner.said, {}); }
};

}  // namespace

TEST_F(RoutineTest, RunsToItsFirstWaitAtOnceAndAwaitsOthers) {
    owner.Run(owner.SayTwo());
    EXPECT_THAT(Said(), ElementsAre("one begins"));
    Frames(1);
    // The outer routine goes on in the frame in which the inner one ends, so "two begins" comes
    // along. Its new NextFrame isn't met by that same frame.
    EXPECT_THAT(Said(), ElementsAre("one ends", "two begins"));
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("two ends", "both"));
}

TEST_F(RoutineTest, WaitsEndOnTheirOwnClock) {
    // With a scale of 0 game time stands still, so Seconds(0.05f) can't run out while
    // RealSeconds(0.05f) does. Seconds(0) needs no time to pass and ends with the next frame.
    Time::SetScale(0);
    owner.Run(owner.Say("game", Seconds(0.05f)));
    owner.Run(owner.Say("real", RealSeconds(0.05f)));
    owner.Run(owner.Say("none", Seconds(0)));
    Said();
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("none ends"));
    Frames(3);
    EXPECT_THAT(Said(), ElementsAre("real ends"));
    Time::SetScale(1);
    Frames(4);
    EXPECT_THAT(Said(), ElementsAre("game ends"));
}

TEST_F(RoutineTest, WaitsForAConditionAndCanBeStopped) {
    bool isOpen = false;
    const RoutineHandle waiting = owner.Run(owner.Say("open", Until([&] { return isOpen; })));
    RoutineHandle stopped = owner.Run(owner.Say("stopped", NextFrame()));
    Said();
    // Stopped before its frame comes, so "stopped ends" must be missing from the log below.
    stopped.Stop();
    Frames(3);
    EXPECT_TRUE(waiting.IsRunning());
    isOpen = true;
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("open ends"));
    EXPECT_FALSE(waiting.IsRunning());
}

TEST_F(RoutineTest, WhoWaitsForAnotherGoesOnInTheSameFrame) {
    bool isThere = false;
    int rounds = 0;
    // Started before the routine that sets the flag. One pass in starting order would find it
    // still false, so the condition has to be asked again within the frame.
    owner.Run(owner.Say("receiver", Until([&] { return isThere; })));
    // The lambda takes the flag as a parameter and captures nothing: captures live in the lambda
    // object, which is gone after this statement, while parameters are kept with the coroutine.
    owner.Run([](bool& there) -> Routine {
        co_await NextFrame();
        there = true;
    }(isThere));
    owner.Run([](int& count) -> Routine {
        while (true) {
            ++count;
            co_await Until([] { return true; });
        }
    }(rounds));
    Said();
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("receiver ends"));
    // One round ran at once in Run and one in the frame. Were a true condition to go on without
    // limit, Frames would never return.
    EXPECT_EQ(rounds, 2) << "a condition that always holds doesn't hold the frame";
}

TEST_F(RoutineTest, AnAnswerBetweenTwoFramesIsUsedAtOnceAndTimeWaitsForTheNext) {
    int answers = 0;
    owner.Run(owner.Say("time", Seconds(0)));
    owner.Run([](int& count, Owner& self) -> Routine {
        for (int wanted = 1; wanted <= 2; ++wanted) {
            // The bound is copied and the count is referred to, so the condition sees the test's
            // later changes.
            co_await Until([&count, wanted] { return count >= wanted; });
            self.said.push_back(fmt::format("answer {}", wanted));
        }
    }(answers, owner));
    Said();
    // The counter is the answer itself: 1 lets the first wait end but not the second, 2 the
    // second. The "time" routine must stay silent through both, as no frame passes.
    for (answers = 1; answers <= 2; ++answers) {
        Routines::RunAnswered();
        EXPECT_THAT(Said(), ElementsAre(fmt::format("answer {}", answers)));
    }
    Frames(1);
    EXPECT_THAT(Said(), ElementsAre("time ends"));
}

TEST_F(RoutineTest, EndsWithItsOwner) {
    owner.Run(owner.Say("hidden", Seconds(0.1f)));
    // The hidden object's earlier routine never gets to its last line in the ten frames, while one
    // started after the hiding runs as usual.
    owner.Object().SetShown(false);
    RoutineHandle later = owner.Run(owner.Say("started hidden", NextFrame()));
    Said();
    Frames(10);
    EXPECT_THAT(Said(), ElementsAre("started hidden ends"));
    EXPECT_FALSE(later.IsRunning());
    later = owner.Run(owner.Say("destroyed", NextFrame()));
    owner.Object().Destroy();
    // No frame has passed yet, so destroying the object must itself end the routine.
    EXPECT_FALSE(later.IsRunning());
    later = owner.Run(owner.Say("begun after the end", NextFrame()));
    EXPECT_FALSE(later.IsRunning());
    Frames(2);
}

TEST_F(RoutineTest, AFaultEndsOnlyItself) {
    const RoutineHandle failing = owner.Run(owner.Fail());
    const RoutineHandle waiting =
        owner.Run(owner.Say("never", Until([]() -> bool { throw std::runtime_error("on purpose"); })));
    Said();
    owner.Run(owner.Say("other", NextFrame()));
    Frames(1);
    EXPECT_FALSE(failing.IsRunning());
    EXPECT_FALSE(waiting.IsRunning());
    EXPECT_THAT(Said(), ElementsAre("other begins", "other ends"));
}

TEST_F(RoutineTest, EventsAreSafeWhileTheyAreRaised) {
    Event<int> event;
    std::vector<int> heard;
    Owner& second = NewObject().Add<Owner>();
    // Subscribed first, so that its exception would keep the others from being called if Raise let
    // it through.
    event.Subscribe(owner, [](int) { throw std::runtime_error("on purpose"); });
    event.Subscribe(owner, [&](int value) {
        heard.push_back(value);
        second.Object().Destroy();
        event.Subscribe(owner, [&](int later) { heard.push_back(later * 100); });
    });
    event.Subscribe(second, [&](int value) { heard.push_back(-value); });
    event.Raise(1);
    // No -1, since the second owner was destroyed before its turn, and no 100, since a subscriber
    // added during a raise isn't called in it.
    EXPECT_THAT(heard, ElementsAre(1));
    event.Raise(2);
    // The second raise gives 2 and, from the subscriber added in the first, 2 * 100 = 200. The one
    // added just now would give another 200, but has to wait.
    EXPECT_THAT(heard, ElementsAre(1, 2, 200));
}
