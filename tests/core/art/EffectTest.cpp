/*
 * Plays effects by name on a test stage, steps it frame by frame and looks at the sprite below the
 * effect's object for its picture, colour and direction.
 */
#include "core/art/Effect.h"
#include "platform/TestStage.h"
#include "platform/draw/Sprite.h"
#include "platform/object/Time.h"

class EffectTest : public TestStage {
protected:
    Effect& Play(const char* name) {
        Effect& effect = NewObject().Add<Effect>();
        effect.Play(name);
        return effect;
    }
    static const Sprite& Body(const Effect& effect) { return *effect.Object().GetBelow<Sprite>(); }
};

TEST_F(EffectTest, SparksEndAndShotsGoOn) {
    Effect& spark = Play("Hit_monster");  // four pictures of 0.045 s
    Effect& shot = Play("FireBall");
    const Picture first = Body(spark).picture;
    // At 60 frames a second ten frames take 0.167 s, less than 4 x 0.045 = 0.18 s, and twenty take
    // 0.333 s.
    Frames(10);
    EXPECT_FALSE(spark.HasEnded());
    EXPECT_NE(Body(spark).picture, first);
    Frames(10);
    EXPECT_TRUE(spark.HasEnded());
    EXPECT_EQ(Body(spark).colour.a, 0);
    Frames(100);
    EXPECT_FALSE(shot.HasEnded());
    EXPECT_EQ(Body(shot).colour.a, 1);
}

TEST_F(EffectTest, ATorchFlickersAWeekLaterAsOnTheFirstDay) {
    const Effect& torch = Play("torch_flame");
    // Makes a frame of 1/60 s last a week, 604800 s, where a float counts in steps of 0.0625 s and
    // would swallow the next sixtieths.
    Time::SetScale(7 * 24 * 60 * 60 * 60);
    Frames(1);
    Time::SetScale(1);
    const Picture before = Body(torch).picture;
    Frames(6);
    EXPECT_NE(Body(torch).picture, before);
}

TEST_F(EffectTest, WhatFliesToTheLeftDoesntStandOnItsHead) {
    Effect& shot = Play("FireBall");
    shot.Object().SetRotation(180);
    Frames(1);
    // Turned by 180 degrees, up would point down unless the sprite is flipped too.
    EXPECT_GT(Body(shot).Object().World().Direction({0, 1}).y, 0);
}

TEST_F(EffectTest, AnUnknownNameShowsNothing) {
    EXPECT_FALSE(Effect::Exists("no-such-effect"));
    EXPECT_EQ(Play("no-such-effect").Object().GetBelow<Sprite>(), nullptr);
}
