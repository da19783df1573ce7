/*
 * Checks sliders, toggles, scroll views and input fields through the same touches and keys that a
 * player would use. Each test puts a widget on the screen of ScreenTest, injects input, lets
 * frames pass and reads the value or the events told. Scroll views are measured by Offset, the
 * distance scrolled from the start, and by Position, which is 1 at the top and 0 at the bottom.
 * Input fields hear of typing only while selected, and tell `edited` when the edit ends.
 */
#include <ctime>

#include "platform/draw/Text.h"
#include "platform/object/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/ScreenTest.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"

using testing::ElementsAre;

class WidgetTest : public ScreenTest {};

// --- slider ---

TEST_F(WidgetTest, SliderKeepsItsRangeAndItsHandlerMaySetItAgain) {
    Slider& slider = AddBox("slider", {}, {200, 40}).Add<Slider>();
    slider.wholeNumbers = true;
    slider.SetRange(0, 10);
    std::vector<float> told;
    slider.changed.Subscribe(slider, [&](float value) {
        told.push_back(value);
        // Sets the slider from within its own handler, so the value read after SetValue(6.8f) is
        // the 3 from here and not the 7.
        if (value == 7) slider.SetValue(3);
    });
    slider.SetValue(25);
    slider.SetValue(6.8f);
    EXPECT_EQ(slider.Value(), 3);
    slider.SetRange(4, 5);
    slider.SetValue(4);
    // 25 is cut to 10, and 6.8 is rounded to 7, whose handler sets 3. The new range and the 4 set
    // after it tell a single 4 between them.
    EXPECT_THAT(told, ElementsAre(10, 7, 3, 4));
}

TEST_F(WidgetTest, SliderFollowsTheFinger) {
    Slider& slider = AddBox("slider", {100, 0}, {200, 40}).Add<Slider>();
    // The slider spans 0 to 200, so 50 is a quarter. Later moves count by their x alone, even far
    // above it, and 900 is cut to the end.
    Press({50, 0});
    EXPECT_FLOAT_EQ(slider.Value(), 0.25f);
    Move({150, 300});
    EXPECT_FLOAT_EQ(slider.Value(), 0.75f);
    Move({900, 300});
    EXPECT_FLOAT_EQ(slider.Value(), 1);
}

TEST_F(WidgetTest, SliderCanBeTakenAtTheEdgeOfItsHandle) {
    Slider& slider = AddBox("slider", {}, {200, 40}).Add<Slider>();
    SceneObject& handle = slider.Object().AddChild("handle");
    handle.SetSize({40, 40});
    slider.handle = &handle;
    // Lets the slider put its handle in place before the position is read.
    Frames(1);
    // One unit inside the left edge of the handle, which is 40 wide. The value then follows the
    // finger itself: at the middle of the slider it is 0.5, without the 19 units between finger
    // and handle.
    Press(handle.WorldPosition() - Vec2{19, 0});
    Move({0, 0});
    EXPECT_FLOAT_EQ(slider.Value(), 0.5f);
}

// --- toggle ---

TEST_F(WidgetTest, OneTabOfAGroupIsOn) {
    Toggle& left = AddBox("left", {-200, 0}).Add<Toggle>();
    Toggle& right = AddBox("right", {200, 0}).Add<Toggle>();
    left.group = right.group = "tabs";
    left.SetOn(true);
    Tap({200, 0});
    EXPECT_TRUE(!left.IsOn() && right.IsOn());
    // A tap on the tab that is on leaves it on, so that the group doesn't end up with none.
    Tap({200, 0});
    EXPECT_TRUE(right.IsOn());
}

// --- scroll view ---

class ScrollTest : public ScreenTest {
protected:
    /// A list 1000 high in a window of 400.
    ScrollView& NewList() {
        SceneObject& window = AddBox("list", {}, {300, 400});
        // Added before the scroll view, which has its `content` set without the tests doing it.
        AddBox(window, "content", {}, {300, 1000});
        return window.Add<ScrollView>();
    }
};

TEST_F(ScrollTest, BeginsAtTheTopAndCanBeSetAndRead) {
    ScrollView& list = NewList();
    int told = 0;
    list.moved.Subscribe(list, [&](Vec2) { ++told; });
    EXPECT_EQ(list.Position(), (Vec2{0, 1}));
    // At the top, the upper edges meet: half the window less half the content, 200 - 500 = -300.
    // At the bottom the offset is what doesn't fit, 1000 - 400 = 600.
    EXPECT_EQ(list.content->Position().y, -300);
    list.SetVerticalPosition(0);
    EXPECT_EQ(list.Offset(), (Vec2{0, 600}));
    list.content->SetSize({300, 700});
    Frames(60);
    // The content has shrunk to 700, so 700 - 400 = 300 is the new limit, and the list has come
    // back to it from 600.
    EXPECT_EQ(list.Offset(), (Vec2{0, 300}));
    EXPECT_GT(told, 1);
}

TEST_F(ScrollTest, ShowsThatThereIsMoreBelow) {
    ScrollView& list = NewList();
    list.more = &AddBox("more", {}, {300, 50});
    for (const bool isAtTheEnd : {false, true, false}) {
        list.SetVerticalPosition(isAtTheEnd ? 0 : 1);
        Frames(1);
        EXPECT_EQ(list.more->IsShown(), !isAtTheEnd);
    }
    // Now everything fits into the window of 400, so there is nothing more to show.
    list.content->SetSize({300, 300});
    Frames(60);
    EXPECT_FALSE(list.more->IsShown());
}

TEST_F(ScrollTest, FollowsTheFingerGlidesOnAndSpringsBackAlsoWhileTheGameIsPaused) {
    Time::SetScale(0);
    ScrollView& list = NewList();
    Press({0, 0});
    for (int i = 1; i <= 6; ++i) Move({0, 20.0f * static_cast<float>(i)});
    EXPECT_NEAR(list.Offset().y, 100, 1);  // the first 20 units began the drag
    Release({0, 120});
    Frames(30);
    EXPECT_GT(list.Offset().y, 150);

    // A press stops the glide, and the list stays put while the finger rests.
    Press({0, 0});
    const float stopped = list.Offset().y;
    Frames(5);
    EXPECT_EQ(list.Offset().y, stopped);
    for (int i = 1; i <= 20; ++i) Move({0, -100.0f * static_cast<float>(i)});
    // The finger has gone 2000 past the top, but the list gives way by less than 400. Once
    // released it returns to exactly 0.
    EXPECT_LT(list.Offset().y, -50);
    EXPECT_GT(list.Offset().y, -400);
    Release({0, -2000});
    Frames(90);
    EXPECT_EQ(list.Offset().y, 0);
}

TEST_F(ScrollTest, GlidesAsFarWhenFramesAreLong) {
    ScrollView& list = NewList();
    // Drags at the same speed whatever the length of a frame, as the finger's place comes from the
    // time passed. Returns how far the list glides after the release.
    const auto flick = [&](double frame) {
        constexpr double kDragSeconds = 0.5;
        constexpr float kSpeed = 300;
        list.SetVerticalPosition(1);
        Press({0, 0});
        for (double passed = 0; passed < kDragSeconds; passed += frame) {
            Input::InjectMove({0, kSpeed * static_cast<float>(passed)});
            Frames(1, frame);
        }
        Release({0, kSpeed * kDragSeconds});
        const float left = list.Offset().y;
        for (double passed = 0; passed < 3; passed += frame) Frames(1, frame);
        return list.Offset().y - left;
    };
    const float usual = flick(kFrame);
    EXPECT_GT(usual, 50);
    EXPECT_NEAR(flick(1.0 / 12), usual, usual / 4);
}

TEST_F(ScrollTest, ATapThatStopsAListPressesNothingInIt) {
    ScrollView& list = NewList();
    int pressed = 0;
    Button& card = AddBox(*list.content, "card", {}, {300, 1000}).Add<Button>();
    card.clicked.Subscribe(card, [&] { ++pressed; });
    Press({0, 0});
    for (int i = 1; i <= 6; ++i) Move({0, 20.0f * static_cast<float>(i)});
    Release({0, 120});
    Frames(5);
    Tap({0, 0});
    // The card fills the whole content, so each tap lands on it. The first one merely stops the
    // glide; the second finds the list at rest and presses.
    EXPECT_EQ(pressed, 0);
    Tap({0, 0});
    EXPECT_EQ(pressed, 1);

    list.elastic = false;
    Press({0, 0});
    // Goes to 1200, far beyond the 600 that can be scrolled. Without elasticity the list stops
    // there, so the next tap has no movement to stop and presses.
    for (int i = 1; i <= 6; ++i) Move({0, 200.0f * static_cast<float>(i)});
    Release({0, 1200});
    Frames(5);
    Tap({0, 0});
    EXPECT_EQ(pressed, 2) << "it already stands still at its end";
}

TEST_F(ScrollTest, DoesntLeapBetweenTwoFingers) {
    ScrollView& list = NewList();
    Press({0, -150});
    Move({0, -130});
    Move({0, 50});
    EXPECT_EQ(list.Offset().y, 180);
    Input::InjectPress({50, -150}, 1);
    Input::InjectMove({50, -130}, 1);
    Move({0, 60});
    // The second finger has taken over: its first 20 units begin its drag, and the first finger's
    // move to 60 no longer counts. The next 10 units of the second give 190, and the drag outlasts
    // the release of the first.
    EXPECT_EQ(list.Offset().y, 180);
    Input::InjectMove({50, -120}, 1);
    Release({0, 60});
    EXPECT_EQ(list.Offset().y, 190);
    EXPECT_TRUE(list.IsDragged());
}

TEST_F(ScrollTest, ComesToRestAtWholePages) {
    SceneObject& window = AddBox("pages", {}, {300, 200});
    SceneObject& card = AddBox(AddBox(window, "content", {}, {1200, 200}), "card", {-100, 0}, {50, 50});
    ScrollView& pages = window.Add<ScrollView>();
    pages.horizontal = true;
    pages.vertical = false;
    pages.pageLength = 300;
    pages.SetPosition({0, 1});
    EXPECT_EQ(pages.PageCount(), 4);
    Press({0, 0});
    for (int i = 1; i <= 10; ++i) Move({-20.0f * static_cast<float>(i), 0});
    // The finger rests before it lets go, so no speed decides the page. Of the 200 dragged, 20
    // began the drag, and 180 of 300 is nearer to page 1 than to page 0.
    Frames(20);
    Release({-200, 0});
    Frames(60);
    EXPECT_EQ(pages.Offset().x, 300);
    // Pages count from 0, so of the four the last is 3, at 3 * 300 = 900, and 9 is cut to it.
    pages.GlideToPage(9);
    Frames(60);
    EXPECT_EQ(pages.Page(), 3);
    EXPECT_EQ(pages.Offset().x, 900);
    // The card's centre lies 600 - 100 = 500 from the left edge of the content, within page 1,
    // which covers 300 to 600.
    pages.GlideTo(card);
    Frames(60);
    EXPECT_EQ(pages.Offset().x, 300);
    // The pieces add up to one whole notch, which turns one page. The zero among them must not
    // lose what has been gathered.
    for (const float notches : {-0.5f, 0.0f, -0.25f, -0.25f}) Input::InjectWheel({0, 0}, notches);
    Frames(60);
    EXPECT_EQ(pages.Page(), 2) << "a touchpad tells a notch in pieces";
}

TEST_F(ScrollTest, AShelfLeavesDragsAlongThePageToThePage) {
    ScrollView& page = NewList();
    SceneObject& window = AddBox(*page.content, "shelf", {0, -200}, {300, 200});
    AddBox(window, "content", {}, {900, 200});
    ScrollView& shelf = window.Add<ScrollView>();
    shelf.horizontal = true;
    shelf.vertical = false;
    shelf.SetPosition({0, 1});
    Press({0, 0});
    Move({0, 30});
    Move({0, 80});
    Release({0, 80});
    EXPECT_EQ(shelf.Offset().x, 0);
    // The move to 30 begins the drag, so at least 80 - 30 = 50 reaches the page.
    EXPECT_GE(page.Offset().y, 50);

    page.SetVerticalPosition(1);
    Input::InjectWheel({0, 0}, -1);
    Frames(60);
    EXPECT_EQ(shelf.Offset().x, 0);
    EXPECT_GT(page.Offset().y, 100);
}

TEST_F(ScrollTest, StaysWhereTheFingerHasLeftIt) {
    ScrollView& list = NewList();
    Press({0, 0});
    Move({0, 100});
    // Turns the wheel in the middle of a drag. Neither this nor the finger's earlier speed may
    // move the list after the release, as 20 frames of rest come before it.
    Input::InjectWheel({0, 100}, -2);
    Move({0, 200});
    Frames(20);
    const float left = list.Offset().y;
    Release({0, 200});
    Frames(60);
    EXPECT_NEAR(list.Offset().y, left, 1);
}

// --- input field ---

class InputFieldTest : public ScreenTest {
protected:
    InputFieldTest() {
        SceneObject& box = AddBox("field", {}, {300, 80});
        // The label with its text is there before the field is added, as the field shows its value
        // in it.
        SceneObject& label = AddBox(box, "label", {}, {280, 60});
        text = &label.Add<Text>();
        field = &box.Add<InputField>();
        field->edited.Subscribe(*field, [this](const std::string& value) { edited.push_back(value); });
    }
    void Type(std::string_view typed) {
        Input::InjectText(typed);
        Frames(1);
    }
    void Strike(Key key) {
        Input::InjectKey(key);
        Frames(1);
    }

    InputField* field = nullptr;
    Text* text = nullptr;
    std::vector<std::string> edited;
};

TEST_F(InputFieldTest, WritesWhereTheCaretIsAndCountsLengthInUtf16) {
    field->maxLength = 5;
    // Nothing is selected yet, so this must not reach the field.
    Type("lost");
    Tap({0, 0});
    ASSERT_TRUE(field->IsSelected());
    Type("魔\xED\xA0\xBD王");  // half a letter of UTF-16 is none
    Strike(Key::Left);
    Type("a𠮷b");  // the second sign takes two units, so the b is one too many
    // Left has put the caret between the two signs. Length counts 1 + 1 + 2 + 1 = 5 units, which
    // is the limit. Backspace then removes 𠮷 as a whole, both units at once.
    EXPECT_EQ(field->Value(), "魔a𠮷王");
    EXPECT_EQ(field->Length(), 5);
    Strike(Key::Backspace);
    Strike(Key::Enter);
    EXPECT_THAT(edited, ElementsAre("魔a王"));
    EXPECT_FALSE(field->IsSelected());
}

TEST_F(InputFieldTest, LeavingTheFieldEndsTheEditSettingItFromCodeDoesNot) {
    field->SetValue("old");
    Tap({0, 0});
    Tap({500, 500});
    // One entry, from leaving the field; SetValue has told nothing. The edit is told even though
    // the text is unchanged.
    EXPECT_THAT(edited, ElementsAre("old"));
}

TEST_F(InputFieldTest, ATypedNumberReplacesTheOldOneUnlessThatIsBeingEdited) {
    field->numbersOnly = true;
    field->forbidden = "5";
    field->SetValue("150");
    Tap({0, 0});
    Type("3x54");
    // The x is no digit and the 5 is forbidden, so 3 and 4 remain, and they replace the 150
    // instead of following it.
    EXPECT_EQ(field->Value(), "34");
    Strike(Key::Enter);
    Tap({0, 0});
    // Touching the old number first makes this an edit of it: 34 becomes 3, and the 7 is added to
    // that.
    Strike(Key::Backspace);
    Type("7");
    EXPECT_EQ(field->Value(), "37");
}

TEST_F(InputFieldTest, APasswordIsNotShown) {
    field->password = true;
    field->SetValue("ab王");
    EXPECT_EQ(text->text, "•••");
}

TEST_F(InputFieldTest, TakesNoSignThatNoFontHasButInAPassword) {
    for (const bool isPassword : {false, true}) {
        field->password = isPassword;
        field->SetValue("");
        Tap({0, 0});
        // The dragon is dropped when it would have to be drawn. A password shows dots in its
        // place, so there it can stay.
        Type("a🐉b");
        EXPECT_EQ(field->Value(), isPassword ? "a🐉b" : "ab");
    }
}

TEST_F(InputFieldTest, TakesKeysInTheirOrderAlsoWithinOneFrame) {
    Tap({0, 0});
    Input::InjectText("ab");
    Input::InjectKey(Key::Backspace);
    Input::InjectKey(Key::Backspace);
    Input::InjectText("cd");
    Input::InjectKey(Key::Left);
    // All of this arrives in one frame: ab is deleted, cd is typed, and the e goes before the d.
    // Handling texts and keys apart would give another result.
    Type("e");
    EXPECT_EQ(field->Value(), "ced");
}

TEST_F(InputFieldTest, ShowsWhatAnInputMethodPutsTogetherAndKeepsItWhenItIsLeft) {
    // Passes on a text still being put together, with the caret inside it. Each call replaces the
    // one before, and an empty text takes it away.
    const auto compose = [this](std::string_view composed, int caret) {
        Input::InjectText(composed, caret);
        Frames(1);
        return field->Value();
    };
    field->SetValue("ab");
    Tap({0, 0});
    Strike(Key::Left);
    EXPECT_EQ(compose("ㄋㄧ", 0), "aㄋㄧb");
    EXPECT_EQ(compose("你好", 1), "a你好b");
    EXPECT_EQ(compose("", 0), "ab");
    compose("你好", 1);
    // Finished text takes the place of the one being put together, and the next sign follows it.
    Type("妳好");
    Type("!");
    EXPECT_EQ(field->Value(), "a妳好!b");
    compose("王", 1);
    // Leaving the field keeps the unfinished sign as part of the value.
    Tap({500, 500});
    EXPECT_THAT(edited, ElementsAre("a妳好!王b"));
    field->password = true;
    Tap({0, 0});
    // A password takes nothing from a text that is still being put together, so the value is
    // unchanged.
    EXPECT_EQ(compose("王", 1), "a妳好!王b");
    field->password = false;
    field->numbersOnly = true;
    field->SetValue("150");
    // Leaves the field and enters it anew, so that the first digit replaces the 150. Of the
    // composed text only the digits count.
    Tap({500, 500});
    Tap({0, 0});
    EXPECT_EQ(compose("王3", 2), "3");
    EXPECT_EQ(compose("王34", 3), "34");
}

TEST_F(InputFieldTest, ALongTextIsThereAtOnceAndStaysInTheField) {
    Tap({0, 0});
    const std::clock_t begin = std::clock();
    Type(std::string(20'000, 'x'));
    EXPECT_LT(std::clock() - begin, CLOCKS_PER_SEC / 2);
    // Brings the caret to the front. The label is 280 wide, so the part shown has to fit into it
    // and still fill most of it.
    Strike(Key::Home);
    EXPECT_LE(text->PreferredSize().x, 280);
    EXPECT_GT(text->PreferredSize().x, 200);
}
