/*
 * Checks a stepper made from its template, by tapping its two buttons and typing into the number
 * between them. The fixture sets it to 0 in a range of 0 to 6 and adds up the reported changes in
 * `told`, which therefore has to match how far the value has moved.
 */
#include "platform/assets/Templates.h"
#include "platform/ui/InputField.h"
#include "platform/ui/ScreenTest.h"
#include "platform/ui/Stepper.h"

namespace {

constexpr Vec2 kLess{-80, 0}, kMore{80, 0}, kNumber{};

class StepperTest : public ScreenTest {
protected:
    StepperTest() : stepper(*Templates::Create("stepper", screen).Get<Stepper>()) {
        stepper.changed.Subscribe(stepper, [this](int change) { told += change; });
        stepper.Set(0, 0, 6);
        Frames(1);
    }

    Stepper& stepper;
    int told = 0;
};

}  // namespace

TEST_F(StepperTest, ATapIsOneStepAndAHeldButtonGoesOn) {
    Tap(kLess);
    EXPECT_EQ(stepper.Value(), 0);
    Tap(kMore);
    EXPECT_EQ(stepper.Value(), 1);
    Press(kMore);
    Frames(54);  // 0.9 s
    // Holding doesn't step at once: after 0.9 s there is still just the step of the earlier tap.
    EXPECT_EQ(stepper.Value(), 1);
    Frames(27);  // 1.35 s
    EXPECT_EQ(stepper.Value(), 5);
    Frames(60);
    Release(kMore);
    EXPECT_EQ(stepper.Value(), 6) << "it stops at the limit";
    EXPECT_EQ(told, 6);
}

TEST_F(StepperTest, ATypedNumberStaysInTheRange) {
    for (const auto& [typed, value] : {std::pair("4", 4), {"99", 6}, {"", 0}}) {
        Tap(kNumber);
        // The tap has selected the field, so Selected() isn't null here. One sign goes per frame
        // until the old number is gone.
        while (!InputField::Selected()->Value().empty()) {
            Input::InjectKey(Key::Backspace);
            Frames(1);
        }
        Input::InjectText(typed);
        Frames(1);
        Input::InjectKey(Key::Enter);
        Frames(1);
        EXPECT_EQ(stepper.Value(), value);
    }
    // The changes cancel out: +4 to 4, +2 to 6, as 99 is cut to the limit, and -6 to 0 for the
    // empty text.
    EXPECT_EQ(told, 0);
}
