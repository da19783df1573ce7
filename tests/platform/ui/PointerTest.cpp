/*
 * Checks which object gets a touch and which events it hears, in what order. Components on the
 * boxes append lines to the shared list `heard`, while the tests inject touches, let frames pass
 * and compare the list. A touch goes to what is drawn on top, and a press may end as a click, a
 * drag, a long press or nothing. Boxes added later lie above earlier ones, so the order in which a
 * test adds them matters. Times are counted in frames of a sixtieth of a second.
 */
#include "platform/draw/Canvas.h"
#include "platform/object/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/LongPress.h"
#include "platform/ui/PointerRouting.h"
#include "platform/ui/ScreenTest.h"
#include "platform/ui/TouchMask.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Lives as long as the program, so the fixture empties it before each test. Lines have the form
// "name event".
std::vector<std::string> heard;

/// Writes down what reaches it.
class Listener : public Component, public PressHandler, public ClickHandler, public DragHandler {
public:
    void OnPress(const PointerEvent&) override { Hear("press"); }
    void OnRelease(const PointerEvent&) override { Hear("release"); }
    void OnClick(const PointerEvent&) override { Hear("click"); }
    void OnDragBegin(const PointerEvent&) override { Hear("begin"); }
    // Left out of the list, so that what is expected doesn't depend on the number of moves.
    void OnDrag(const PointerEvent&) override {}
    void OnDragEnd(const PointerEvent&) override { Hear("end"); }

private:
    void Hear(const std::string& what) { heard.push_back(Object().name + ' ' + what); }
};

class FrameListener : public Component {
public:
    void OnFrame() override { heard.push_back("frame"); }
};

/// A button that writes down its three events.
Button& AddListeningButton(SceneObject& object) {
    Button& button = object.Add<Button>();
    button.pressed.Subscribe(button, [](Button& b) { heard.push_back(b.Object().name + " press"); });
    button.released.Subscribe(button, [](Button& b) { heard.push_back(b.Object().name + " release"); });
    button.clicked.Subscribe(button, [&button] { heard.push_back(button.Object().name + " click"); });
    return button;
}

}  // namespace

class PointerTest : public ScreenTest {
protected:
    PointerTest() { heard.clear(); }
};

TEST_F(PointerTest, ReleaseComesBeforeClick) {
    AddListeningButton(AddBox("ok"));
    Tap({10, 10});
    EXPECT_THAT(heard, ElementsAre("ok press", "ok release", "ok click"));
}

TEST_F(PointerTest, TouchesAreDeliveredBeforeTheObjectsFrame) {
    SceneObject& box = AddBox("ok");
    AddListeningButton(box);
    box.Add<FrameListener>();
    // Both are queued before a single frame, which must deliver them together and ahead of the
    // OnFrame of the same object.
    Input::InjectPress({0, 0});
    Input::InjectRelease({0, 0});
    Frames(1);
    EXPECT_THAT(heard, ElementsAre("ok press", "ok release", "ok click", "frame"));
}

TEST_F(PointerTest, WhatIsDrawnAboveGetsTheTouch) {
    AddListeningButton(AddBox("below"));
    SceneObject& cover = AddBox("cover");
    // It handles no event, yet being a target is enough to keep the touch from the button below.
    cover.Add<TouchTarget>();
    Tap({0, 0});
    EXPECT_THAT(heard, IsEmpty());

    cover.SetShown(false);
    Tap({0, 0});
    EXPECT_EQ(heard.size(), 3U);

    heard.clear();
    cover.SetShown(true);
    SceneObject& popup = AddBox("popup");
    // As the first sibling the popup would be drawn below the others; the order of its canvas
    // lifts it above them all the same.
    popup.SetSiblingIndex(0);
    popup.Add<Canvas>().order = 5;
    AddListeningButton(AddBox(popup, "above", {}, {100, 100}));
    Frames(20);  // no double tap
    Tap({0, 0});
    EXPECT_THAT(heard, ElementsAre("above press", "above release", "above click"));
}

TEST_F(PointerTest, TheSecondTapOfADoubleOneIsMeantForWhatTheFirstHit) {
    Button& offer = AddListeningButton(AddBox("offer"));
    SceneObject& box = AddBox("box");
    box.SetShown(false);
    AddListeningButton(AddBox(box, "buy", {}, {100, 100}));
    offer.clicked.Subscribe(offer, [&box] { box.SetShown(true); });
    Tap({0, 0});
    // About 0.1 s later the second tap counts as part of a double one and goes to the offer,
    // although the box that the first tap opened now covers it. After 18 more frames, 0.3 s, a tap
    // is a new one and reaches "buy".
    Frames(6);
    Tap({10, 0});
    EXPECT_EQ(heard.back(), "offer click");
    Frames(18);
    Tap({0, 0});
    EXPECT_EQ(heard.back(), "buy click");
}

TEST_F(PointerTest, QuickTapsCountInAListThatIsBuiltAnewAfterEach) {
    SceneObject& list = AddBox("list");
    for (int tap = 1; tap <= 3; ++tap) {
        SceneObject& row = AddBox(list, "row", {}, {100, 100});
        AddListeningButton(row);
        // No frames pass between the rounds, so these taps are as quick as double ones. The row
        // hit before is destroyed by then, and the tap has to count for the new row in its place.
        Tap({0, 0});
        EXPECT_EQ(std::ranges::count(heard, "row click"), tap);
        row.Destroy();
    }
}

TEST_F(PointerTest, ALockedButtonStopsTheTouchAndDoesNothing) {
    AddListeningButton(AddBox("below"));
    AddListeningButton(AddBox("locked")).interactable = false;
    Tap({0, 0});
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(PointerTest, ATapAtTheEdgeOfAShrinkingButtonCounts) {
    AddListeningButton(AddBox("ok", {0, 0}, {400, 100}));
    // The button spans -200 to 200 and -50 to 50, so this is one unit inside its corner. Even if
    // it has shrunk away from the finger after ten frames, letting go there must still click.
    Press({199, 49});
    Frames(10);
    Release({199, 49});
    EXPECT_EQ(heard.back(), "ok click");
}

TEST_F(PointerTest, ADragGoesToTheNearestThatHandlesItAndEndsThePress) {
    SceneObject& list = AddBox("list", {}, {600, 600});
    list.Add<TouchTarget>();
    list.Add<Listener>();
    AddListeningButton(AddBox(list, "row", {}, {600, 100}));
    Press({0, 0});
    // Ten units are too few to begin a drag, so nothing is heard yet. At 40 the list, the nearest
    // parent that handles drags, takes over: the row is released without a click before the list
    // begins.
    Move({0, 10});
    EXPECT_THAT(heard, ElementsAre("row press"));
    Move({0, 40});
    Release({0, 40});
    EXPECT_THAT(heard, ElementsAre("row press", "row release", "list begin", "list end"));
}

TEST_F(PointerTest, AnObjectThatHandlesItsOwnDragKeepsThePress) {
    SceneObject& card = AddBox("card");
    card.Add<TouchTarget>();
    card.Add<Listener>();
    Press({0, 0});
    Move({300, 0});
    Release({300, 0});
    // Here the same object handles press and drag, so the release comes when the finger lifts and
    // not when the drag begins. It precedes the end of the drag, and no click follows.
    EXPECT_THAT(heard, ElementsAre("card press", "card begin", "card release", "card end"));
}

TEST_F(PointerTest, AnObjectThatWasHiddenOrDestroyedHearsNothingMore) {
    SceneObject& hidden = AddBox("hidden");
    AddListeningButton(hidden);
    Press({0, 0});
    hidden.SetShown(false);
    Release({0, 0});

    SceneObject& destroyed = AddBox("destroyed");
    AddListeningButton(destroyed);
    Press({0, 0});
    destroyed.Destroy();
    Release({0, 0});
    EXPECT_THAT(heard, ElementsAre("hidden press", "destroyed press"));
}

TEST_F(PointerTest, ALongPressActsWhileHeldAndDropsTheClickAlsoWhileTheGameIsPaused) {
    // Stops the game's time. The long press must count real time, or it would never be reached
    // below.
    Time::SetScale(0);
    SceneObject& card = AddBox("card");
    AddListeningButton(card);
    LongPress& longPress = card.Add<LongPress>();
    longPress.held.Subscribe(longPress, [] { heard.push_back("held"); });
    Press({0, 0});
    Frames(40);
    EXPECT_EQ(heard.back(), "held");
    Release({0, 0});
    EXPECT_EQ(heard.back(), "card release");

    Tap({0, 0});
    // Long enough for a long press, had the finger stayed down. The click remains the last line,
    // so letting go has called the long press off.
    Frames(40);
    EXPECT_EQ(heard.back(), "card click");
}

TEST_F(PointerTest, AFaultInAHandlerEndsOnlyItself) {
    Button& failing = AddListeningButton(AddBox("ok"));
    failing.clicked.Subscribe(failing, [] { throw std::runtime_error("on purpose"); });
    EXPECT_NO_THROW(Tap({0, 0}));
    Tap({0, 0});
    // Two taps of three lines each: the throwing handler comes after the one that writes, and the
    // second tap shows that touches still work afterwards.
    EXPECT_EQ(heard.size(), 6U);
}

TEST_F(PointerTest, AMaskLetsTouchesThroughItsWindowOnly) {
    SceneObject& goal = AddBox("goal", {200, 0}, {200, 100});
    AddListeningButton(goal);
    AddListeningButton(AddBox("other", {-200, 0}, {200, 100}));
    TouchMask& mask = AddBox("mask", {}, {1080, 2280}).Add<TouchMask>();
    mask.target = &goal;
    Tap({-200, 0});
    EXPECT_THAT(heard, IsEmpty());
    Tap({200, 0});
    EXPECT_EQ(heard.size(), 3U);

    heard.clear();
    // The window follows its target, so the old place is now covered.
    goal.SetPosition({200, 500});
    Tap({200, 0});
    EXPECT_THAT(heard, IsEmpty());
    mask.shape = TouchMask::Shape::Ellipse;
    // Inside the rectangle around {200, 500}, but outside the ellipse with half axes 100 and 50:
    // 0.9² + 0.8² = 1.45, which is more than 1. The next tap, straight above the centre, gives
    // 0.8² = 0.64 and passes.
    Tap({290, 540});
    EXPECT_THAT(heard, IsEmpty());
    Tap({200, 540});
    EXPECT_EQ(heard.size(), 3U);
}

TEST_F(PointerTest, TouchesCanBeAskedForInEveryFrame) {
    Input::InjectPress({0, 0});
    Input::InjectRelease({0, 0});
    Input::InjectMove({200, 0});
    Input::InjectPress({300, 0});
    Frames(1);
    // The first press and its release share a frame, so both can be seen although the finger is
    // already up. The second press waits for the next frame; otherwise the release would be hidden
    // by a finger that is down again.
    EXPECT_TRUE(Input::WentDown() && Input::WasReleased() && !Input::IsDown());
    EXPECT_EQ(Input::PointerPosition(), Vec2()) << "where it let go";
    EXPECT_EQ(Input::Touches().size(), 1U);
    Frames(1);
    EXPECT_TRUE(Input::WentDown() && !Input::WasReleased() && Input::IsDown());
}
