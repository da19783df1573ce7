#include "core/popups/PopupMotion.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScreenTest.h"

using PopupMotionTest = ScreenTest;

TEST_F(PopupMotionTest, ImpatientTapsDontKeepABoxOpen) {
    SceneObject& panel = NewObject();
    int closed = 0;
    const auto tapClose = [&] { PopupMotion::Close(panel, [&closed] { ++closed; }); };
    for (int taps = 0; taps < 6; ++taps) {
        tapClose();
        Frames(6);
    }
    EXPECT_EQ(closed, 1);

    PopupMotion::Open(panel);
    Frames(60);
    EXPECT_EQ(panel.Scale(), (Vec2{1, 1}));
    tapClose();
    Frames(60);
    EXPECT_EQ(closed, 2);
}

TEST_F(PopupMotionTest, AClosingBoxTakesNoTaps) {
    SceneObject& panel = AddBox("panel", {}, {600, 600});
    SceneObject& box = AddBox(panel, "button", {}, {400, 400});
    TouchTarget::Ensure(box);
    int taps = 0;
    box.Add<Button>().clicked.Subscribe(panel.Add<TouchTarget>(), [&taps] { ++taps; });
    Tap({0, 0});
    PopupMotion::Close(panel);
    Frames(2);
    Tap({0, 0});
    EXPECT_EQ(taps, 1);
    PopupMotion::Open(panel);
    Frames(2);
    Tap({0, 0});
    EXPECT_EQ(taps, 2);
}
