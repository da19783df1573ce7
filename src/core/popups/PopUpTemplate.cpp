/*
 * Builds the PopUpArgs for the kinds of message box without showing anything. OneButton and
 * TwoButtons fill in what boxes with that many buttons share; each kind then adds or overrides
 * fields, so its own assignments have to follow that call. Fields that nobody sets keep the
 * defaults of PopUpArgs: an empty title, no close button, no extra darkness. Sizes and positions
 * are fixed numbers, while some labels come from Terms.
 */
#include "core/popups/PopUpTemplate.h"

#include "platform/text/Terms.h"

SCENE_COMPONENT(PopUpTemplate, ButtonImage)

namespace {

// Makes an opaque colour from parts of 0 to 255: 95 becomes 0.37. The alpha of 1 matters, since a
// font colour left at its default in PopUpArgs has alpha 0 and can't be seen.
constexpr Colour Rgb(int r, int g, int b) {
    return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255, 1};
}

constexpr Colour kBrown = Rgb(95, 81, 62);
constexpr Colour kDark = Rgb(50, 50, 50);
constexpr Colour kLeather = Rgb(121, 70, 21);
constexpr Colour kBlack = Rgb(0, 0, 0);

void SetTitle(PopUpArgs& args, std::string text, int size, Colour colour, Vec2 position, std::string style) {
    args.Title = std::move(text);
    args.TitleFontSize = size;
    args.TitleFontColor = colour;
    args.TitlePosition = position;
    args.TitleFontStyle = std::move(style);
}

void SetContent(PopUpArgs& args, std::string text, int size, Colour colour, Vec2 position, std::string style) {
    args.Content = std::move(text);
    args.ContentFontSize = size;
    args.ContentFontColor = colour;
    args.ContentPosition = position;
    args.ContentFontStyle = std::move(style);
}

}  // namespace

PopUpArgs PopUpTemplate::OneButton(Vec2 size, std::string label, int fontSize, Vec2 position, Callback callback) const {
    PopUpArgs args;
    args.PopUpSize = size;
    args.ButtonNum = 1;
    args.OkButtonImage = ButtonImage;
    args.OkButtonText = std::move(label);
    args.OkButtonFontSize = fontSize;
    args.OkButtonPosition = position;
    args.OkButtonCallback = std::move(callback);
    return args;
}

// Labels and button positions are left to the caller. Without them both buttons would lie in the
// same place and have no text.
PopUpArgs PopUpTemplate::TwoButtons(Vec2 size, std::string content, Callback yes, Callback no) const {
    PopUpArgs args;
    args.PopUpSize = size;
    args.ButtonNum = 2;
    args.YesButtonImage = ButtonImage;
    args.YesButtonFontSize = 47;
    args.YesButtonCallback = std::move(yes);
    args.NoButtonImage = ButtonImage;
    args.NoButtonFontSize = 41;
    args.NoButtonCallback = std::move(no);
    SetContent(args, std::move(content), 52, kBrown, {0, -202}, "Normal");
    return args;
}

PopUpArgs PopUpTemplate::GachaPopUp(std::string title, std::string content, Callback callback) const {
    PopUpArgs args = OneButton({629, 597}, "召喚", 47, {0, -115}, std::move(callback));
    SetTitle(args, std::move(title), 60, kDark, {-1.5f, -125}, "Bold");
    SetContent(args, std::move(content), 44, kLeather, {3, -284}, "Bold");
    // Offers a way out that doesn't run the callback. A tap beside the box is no such way: PopUp
    // treats it as a click on the only button.
    args.CloseButton = true;
    args.BlackScreen = true;
    return args;
}

PopUpArgs PopUpTemplate::MessagePopUp(std::string content, Callback callback) const {
    // There is no close button, so both the OK button and a tap beside the box run the callback.
    // Message::ShowUnusableReply needs that to get the player home.
    PopUpArgs args = OneButton({750, 482}, "OK", 47, {0, -67}, std::move(callback));
    SetContent(args, std::move(content), 44, kBrown, {0, -171}, "Normal");
    return args;
}

PopUpArgs PopUpTemplate::Big_MessagePopUp(std::string title, std::string content, Callback callback) const {
    PopUpArgs args = OneButton({975, 834}, "OK", 47, {0, -232}, std::move(callback));
    SetTitle(args, std::move(title), 44, kBrown, {0, -209}, "Normal");
    SetContent(args, std::move(content), 44, kBrown, {0, -484}, "Normal");
    return args;
}

PopUpArgs PopUpTemplate::DruvanInfoPopUp(std::string title, std::string content) const {
    PopUpArgs args = OneButton({750, 1200}, "OK", 47, {0, -115}, {});
    // Overrides the 1 from OneButton. PopUp::Show then hides all three buttons and wires none, so
    // the label, font size and button position passed above have no effect.
    args.ButtonNum = 0;
    SetTitle(args, std::move(title), 60, kDark, {-1.5f, -125}, "Bold");
    SetContent(args, std::move(content), 44, kLeather, {3, -264}, "Bold");
    args.CloseButton = true;
    return args;
}

PopUpArgs PopUpTemplate::BattleScenePopUp(std::string title, std::string content, Callback callback) const {
    // Labelled like an answer, but still a box with one button: a tap beside it counts as "Yes"
    // and runs the callback.
    PopUpArgs args = OneButton({750, 887}, Terms::Find("Yes"), 44, {0, -222}, std::move(callback));
    SetTitle(args, std::move(title), 47, kDark, {-9.5f, -322}, "Normal");
    SetContent(args, std::move(content), 37, kDark, {-9.5f, -571}, "Normal");
    args.CloseButton = true;
    return args;
}

// A real question: PopUp ignores taps beside it, and no close button is asked for, so the player
// has to choose. "Yes" stands on the left, at -161, with larger letters than "No": 47 against 41.
PopUpArgs PopUpTemplate::MakeSurePopUp(std::string content, Callback yesCallBack, Callback noCallBack) const {
    PopUpArgs args = TwoButtons({750, 547.2f}, std::move(content), std::move(yesCallBack), std::move(noCallBack));
    args.YesButtonText = Terms::Find("Yes");
    args.YesButtonPosition = {-161, -82};
    args.NoButtonText = Terms::Find("No");
    args.NoButtonPosition = {161, -82};
    return args;
}

// Here the button that agrees stands on the right, at 161, the reverse of MakeSurePopUp. The two
// positions have to change together, or the buttons overlap.
PopUpArgs PopUpTemplate::RebornPopUp(std::string content, Callback yesCallBack, Callback noCallBack) const {
    PopUpArgs args = TwoButtons({997, 608.2f}, std::move(content), std::move(yesCallBack), std::move(noCallBack));
    args.PopUpPosition = {0, -93};
    // Has to come after TwoButtons, which has set brown.
    args.ContentFontColor = kBlack;
    args.YesButtonText = Terms::Find("ShopScene/ShopScene_BuyItemPopup_BuyBtn");
    args.YesButtonPosition = {161, -82};
    args.NoButtonText = Terms::Find("MonsterInfoScene/MonsterInfoScene_CancelDeleteMonsterBtn");
    // Lifts the 41 from TwoButtons to 47, so that both labels are equally large.
    args.NoButtonFontSize = args.YesButtonFontSize;
    args.NoButtonPosition = {-161, -82};
    return args;
}
