#include "core/popups/PopupMotion.h"
#include "platform/TestStage.h"

using PopupMotionTest = TestStage;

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
