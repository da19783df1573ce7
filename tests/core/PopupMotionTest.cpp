/*
 * Checks how popup boxes open, close and share the screen. PopupMotion runs the motion of a panel,
 * Veil darkens what lies behind a box and holds back early taps, and BoxTrim hides the trim of
 * boxes that a newer one covers. Veils and trims influence each other by the order in which they
 * were made and shown, so the order of creation in these tests is part of what is tested.
 */
#include "core/popups/BoxTrim.h"
#include "core/popups/PopupMotion.h"
#include "core/popups/Veil.h"
#include "platform/draw/Image.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScreenTest.h"

using PopupMotionTest = ScreenTest;

TEST_F(PopupMotionTest, ImpatientTapsDontKeepABoxOpen) {
    SceneObject& panel = NewObject();
    int closed = 0;
    const auto tapClose = [&] { PopupMotion::Close(panel, [&closed] { ++closed; }); };
    // Six taps, 6 frames apart. If a tap began the motion afresh, it wouldn't be over after these
    // 36 frames; if each added its callback, closed would exceed 1.
    for (int taps = 0; taps < 6; ++taps) {
        tapClose();
        Frames(6);
    }
    EXPECT_EQ(closed, 1);

    // Opening makes the panel ready to be closed again. Without that, the tap below would be taken
    // for another impatient one and closed would stay at 1.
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
    // Two frames into the closing the button must already be deaf, though the box may still be on
    // the screen.
    Frames(2);
    Tap({0, 0});
    EXPECT_EQ(taps, 1);
    // Opening gives the taps back; a button left deaf by Close would stay at 1.
    PopupMotion::Open(panel);
    Frames(2);
    Tap({0, 0});
    EXPECT_EQ(taps, 2);
}

TEST_F(PopupMotionTest, ADoubleTapDoesNotCloseTheBoxThatItOpened) {
    SceneObject& veil = AddBox("veil", {}, {600, 600});
    int closed = 0;
    veil.Add<Button>().clicked.Subscribe(veil.Add<TouchTarget>(), [&closed] { ++closed; });
    veil.Add<Image>();
    veil.Add<Veil>();
    for (int opened = 1; opened <= 2; ++opened) {
        // The tap after 6 frames is the second half of a double tap and is ignored; the one 20
        // frames later is meant and closes the box.
        Frames(6);
        Tap({0, 0});
        EXPECT_EQ(closed, opened - 1);
        Frames(20);
        Tap({0, 0});
        EXPECT_EQ(closed, opened);
        // Hiding and showing starts the waiting time again, which the second round checks on the
        // same veil.
        veil.SetShown(false);
        veil.SetShown(true);
    }
}

TEST_F(PopupMotionTest, TwoBoxesDarkenTheScreenNoMoreThanOne) {
    const auto open = [this](float darkness) -> Image& {
        SceneObject& object = NewObject();
        auto& image = object.Add<Image>();
        image.colour.a = darkness;
        object.Add<Veil>();
        return image;
    };
    const Image& first = open(0.6f);
    Image& second = open(0.5f);
    Frames(2);
    EXPECT_FLOAT_EQ(second.colour.a, 0.5f) << "the box below lies in the dark";
    // The product is the light that passes both veils. The newer keeps its 0.5, so the older is
    // eased to 0.2: 0.8 × 0.5 = 0.4, the same as the darker veil of 0.6 alone.
    EXPECT_FLOAT_EQ((1 - first.colour.a) * (1 - second.colour.a), 0.4f);
    second.Object().SetShown(false);
    // No frame runs in between: the veil below must be back at 0.6 within SetShown, or one picture
    // would be drawn too bright.
    EXPECT_FLOAT_EQ(first.colour.a, 0.6f) << "the screen flashes";
}

TEST_F(PopupMotionTest, OnlyTheNewestBoxShowsItsRibbon) {
    // Makes a veil and then the box in front of it, the order by which a box is matched to its
    // veil.
    const auto open = [&] {
        SceneObject& veil = NewObject();
        veil.Add<Image>();
        veil.Add<Veil>();
        return &NewObject().Add<BoxTrim>();
    };
    const BoxTrim* below = open();
    // Added without a veil of its own, so it shares the first one with the box below.
    const BoxTrim* beside = &NewObject().Add<BoxTrim>();
    BoxTrim* above = open();
    Frames(2);
    EXPECT_EQ(std::tuple(below->alpha, beside->alpha, above->alpha), std::tuple(0, 0, 1));
    above->Object().SetShown(false);
    Frames(2);
    EXPECT_EQ(std::tuple(below->alpha, beside->alpha), std::tuple(1, 1)) << "boxes under one veil are neighbours";
}

TEST_F(PopupMotionTest, ABoxThatIsNearlyCoveredIsNotSeenAroundTheNewerOne) {
    const auto open = [&](SceneObject& parent, Vec2 size) -> BoxTrim& {
        SceneObject& veil = NewObject();
        veil.Add<Image>();
        veil.Add<Veil>();
        auto& box = AddBox(parent, "box", {}, size).Add<BoxTrim>();
        // How much of a box may be covered before it is hidden: here one half.
        box.covered = 0.5f;
        return box;
    };
    SceneObject& screen = NewObject();
    const BoxTrim& below = open(screen, {900, 1000});
    // 700 × 400 over 900 × 1000 covers about 31%, less than the half. The 800 × 900 further down
    // covers 80%, so the box below vanishes.
    BoxTrim& small = open(screen, {700, 400});
    Frames(2);
    EXPECT_EQ(below.alpha, 1) << "most of it can still be seen";
    // Hidden first, so that it has no part in what follows.
    small.Object().SetShown(false);

    BoxTrim& large = open(screen, {800, 900});
    Frames(2);
    EXPECT_EQ(std::tuple(below.alpha, large.alpha), std::tuple(0, 1));
    // Same size, but standing inside the large box. Hiding a covered parent would hide the new box
    // with it, so the parent is left as it is.
    open(large.Object(), {800, 900});
    Frames(2);
    EXPECT_EQ(large.alpha, 1) << "it takes along what stands in it";
}
