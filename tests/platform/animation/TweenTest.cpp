/*
 * Moves, scales and turns an object with tweens and checks its values and the calls of handlers
 * after known stretches of time. A test begins its tweens, lets frames pass with Pass and
 * compares. Besides plain tweens it covers sequences, loops, delayed calls, pauses, and targets or
 * owners that are destroyed on the way.
 */
#include <gmock/gmock.h>

#include "platform/TestStage.h"
#include "platform/animation/Tween.h"
#include "platform/object/Time.h"

using testing::ElementsAre;

namespace {

struct Owner : Component {};

class TweenTest : public TestStage {
protected:
    SceneObject& object = NewObject();

    /// Seconds of game time in frames that are never shortened.
    void Pass(float seconds) {
        // 1/64 is exact in binary, so the steps add up without error; 0.1 s is 6.4 steps and
        // becomes 6.
        constexpr double kStep = 1.0 / 64;
        Frames(static_cast<int>(seconds / kStep + 0.5), kStep);
    }
};

}  // namespace

TEST_F(TweenTest, ReachesItsValueAfterDelayAndTimeAndThenCalls) {
    int ends = 0;
    const Tween tween = Tween::Position(object, {100, 50}, 1).Ease(Ease::Linear).Delay(0.5f).Then([&] { ++ends; });
    Pass(0.5f);
    EXPECT_EQ(object.Position(), Vec2(0, 0));
    // After 1 s in all, less the delay of 0.5 s, half of the way is done: 50 of 100.
    Pass(0.5f);
    EXPECT_NEAR(object.Position().x, 50, 0.01);
    EXPECT_EQ(ends, 0);
    EXPECT_TRUE(tween.IsActive());
    Pass(0.5f);
    EXPECT_EQ(object.Position(), Vec2(100, 50));
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(tween.IsActive());
}

TEST_F(TweenTest, TheNewestTweenOfAPropertyWins) {
    bool olderEnded = false;
    Tween::Scale(object, 5, 1).Then([&] { olderEnded = true; });
    Tween::Scale(object, 2, 1);
    Tween::PositionX(object, 10, 2).Ease(Ease::Linear);
    Tween::PositionY(object, 20, 1);  // another axis: both go on
    Pass(1);
    EXPECT_EQ(object.Scale(), Vec2(2, 2));
    EXPECT_FALSE(olderEnded);
    EXPECT_NEAR(object.Position().x, 5, 0.01);
    EXPECT_EQ(object.Position().y, 20);

    // The older tween of x still has 1 s to run towards 10, so it would show at the check if it
    // were merely covered.
    Tween::Position(object, {0, 0}, 0.5f);
    Pass(1);
    EXPECT_EQ(object.Position(), Vec2(0, 0)) << "the older tween of x must not come back";
}

// What counts is which tween was made last, not which begins to move last.
TEST_F(TweenTest, AnOlderTweenWithADelayLeavesTheNewerAlone) {
    Tween::Scale(object, 5, 1).Delay(0.5f);
    Tween::Scale(object, 2, 1);
    Pass(2);
    EXPECT_EQ(object.Scale(), Vec2(2, 2));
}

TEST_F(TweenTest, EndsSilentlyWithItsTargetOrOwner) {
    int calls = 0;
    SceneObject& target = NewObject("target");
    SceneObject& other = NewObject("other");
    Owner& owner = other.Add<Owner>();
    Tween::Scale(target, 3, 1).Then([&] { ++calls; });
    const Tween call = Tween::Call(owner, 0.1f, [&] { ++calls; });
    // The part on the destroyed target drops out along with its handler, while the part on object
    // still runs.
    Tween::Sequence().Append(Tween::Scale(object, 2, 1)).Append(Tween::Scale(target, 2, 1).Then([&] { ++calls; }));
    target.Destroy();
    other.Destroy();
    EXPECT_FALSE(call.IsActive());
    Pass(3);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(object.Scale(), Vec2(2, 2)) << "the other part of a sequence";
}

TEST_F(TweenTest, OnlyRealTimeGoesOnInAPause) {
    bool called = false;
    Time::SetScale(0);
    Tween::PositionX(object, 1, 0.5f);
    Tween::PositionY(object, 1, 0.5f).OnRealTime();
    Owner& owner = object.Add<Owner>();
    object.SetShown(false);
    Tween::Call(owner, 0.5f, [&] { called = true; });
    Pass(1);
    EXPECT_EQ(object.Position(), Vec2(0, 1));
    EXPECT_TRUE(called) << "a delayed call counts real time, also for a hidden owner";
}

TEST_F(TweenTest, SequencesPlayTheirPartsAtTheirTimes) {
    std::vector<std::string> said;
    const auto say = [&](const char* what) { return [&said, what] { said.emplace_back(what); }; };
    // By the clock, turned comes at 0.25 s, big at 0.5, there and waited at 1. The delay holds the
    // last part until 1.5, so back and end come at 2.5.
    Tween::Sequence()
        .Append(Tween::PositionX(object, 10, 1).Then(say("there")))
        .Join(Tween::Scale(object, 2, 0.5f).Then(say("big")))
        .AppendCall(say("waited"))
        .Append(Tween::PositionX(object, 0, 1).Delay(0.5f).Then(say("back")))
        .Insert(0.25f, Tween::Rotation(object, 90, 0).Then(say("turned")))
        .Then(say("end"));
    Pass(1.25f);
    EXPECT_EQ(object.Position().x, 10);
    Pass(2);
    EXPECT_EQ(object.Position().x, 0);
    EXPECT_THAT(said, ElementsAre("turned", "big", "there", "waited", "back", "end"));
}

TEST_F(TweenTest, LoopsStartOverOrTurnBack) {
    Tween over = Tween::PositionX(object, 8, 1).Ease(Ease::Linear).Repeat();
    Tween::PositionY(object, 8, 1).Ease(Ease::Linear).BackAndForth(2);
    Tween::Sequence()
        .Append(Tween::Scale(object, 3, 0.5f).Ease(Ease::Linear))
        .Append(Tween::Scale(object, 2, 0.5f).Ease(Ease::Linear))
        .Repeat();
    Pass(1.25f);
    // x is 0.25 s into its second round, 8 * 0.25 = 2; y is 0.25 s on its way back, 8 - 2 = 6.
    EXPECT_NEAR(object.Position().x, 2, 0.01);
    EXPECT_NEAR(object.Position().y, 6, 0.01);
    EXPECT_NEAR(object.Scale().x, 2, 0.01) << "a quarter into the second round: 1 to 3 by half";
    Pass(1);
    EXPECT_EQ(object.Position().y, 0) << "two ways: there and back";
    EXPECT_TRUE(over.IsActive());
    // After 2.25 s x is at 2 again and stays there; a tween still running would have reached 4 by
    // the next check.
    over.Kill();
    Pass(0.25f);
    EXPECT_NEAR(object.Position().x, 2, 0.01);
}

TEST_F(TweenTest, KillingCanCompleteOrNot) {
    int ends = 0;
    Tween stopped = Tween::PositionX(object, 10, 1).Then([&] { ++ends; });
    Tween finished = Tween::PositionY(object, 10, 1).Then([&] { ++ends; });
    Pass(0.5f);
    stopped.Kill();
    // With true the tween jumps to its end and calls its handler; without, it stops where it is
    // and calls nothing.
    finished.Kill(true);
    EXPECT_LT(object.Position().x, 10);
    EXPECT_EQ(object.Position().y, 10);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, NumbersEndExactly) {
    Owner& owner = object.Add<Owner>();
    float number = 0;
    Tween::Number(owner, 0, 0.7f, 1, [&](float value) { number = value; });
    Pass(1);
    // Compared exactly: the last call has to pass the end value itself, not one with rounding in
    // it.
    EXPECT_EQ(number, 0.7f);
}

TEST_F(TweenTest, AHandlerMayDestroyAndBeginAnew) {
    SceneObject& other = NewObject("other");
    // The first handler removes another object whose tween is still running and begins a new tween
    // on the property that has just ended; the second destroys its own target.
    Tween::Scale(object, 2, 0.1f).Then([&] {
        other.Destroy();
        Tween::Scale(object, 3, 0.1f).Then([&] { object.Destroy(); });
    });
    Tween::Scale(other, 2, 1);
    Pass(1);
    EXPECT_EQ(Scenes::Find("object"), nullptr);
}
