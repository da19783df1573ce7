/*
 * Fills one message box from PopUpArgs, opens it and closes it again. Show sets panel, texts and
 * buttons, and Wire gives each button in use a handler that closes the box and then runs the
 * caller's callback. The handlers and the tap beside the box share isClicked, so a box that is
 * already closing takes no second answer. The object outlives its closing by kCloseSeconds, which
 * leaves time for the motion.
 */
#include "core/popups/PopUp.h"

#include "core/SoundBase.h"
#include "core/popups/PopupMotion.h"
#include "core/popups/Veil.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"

SCENE_COMPONENT(PopUp, Panel, Title, Content, CloseButton, OkButton, YesButton, NoButton, Btn_CloseButton, Btn_Beside)

namespace {

constexpr float kTintedBackdrop = 150.0f / 255;

// Only the spellings in the list count: "bold" works, "BOLD" changes nothing.
void SetStyle(Text& text, std::string_view keyword) {
    constexpr std::pair<std::string_view, FontStyle> kStyles[] = {
        {"Bold", FontStyle::Bold},
        {"bold", FontStyle::Bold},
        {"Normal", FontStyle::Normal},
        {"normal", FontStyle::Normal},
        {"Italic", FontStyle::Italic},
        {"italic", FontStyle::Italic},
        {"BoldAndItalic", FontStyle::BoldItalic},
        {"boldAndItalic", FontStyle::BoldItalic},
    };
    for (const auto& [name, style] : kStyles)
        if (name == keyword) text.style = style;
}

}  // namespace

void PopUp::Show(const PopUpArgs& args) {
    Panel->SetSize(args.PopUpSize);
    Panel->SetAnchoredPosition(args.PopUpPosition);
    SetContent(args.Title, args.Content, args.TitleFontSize, args.ContentFontSize, args.TitlePosition,
               args.ContentPosition);
    // Any other number leaves the three buttons shown or hidden as the prefab has them, and none
    // of them is wired below.
    if (args.ButtonNum >= 0 && args.ButtonNum <= 2) {
        OkButton->SetShown(args.ButtonNum == 1);
        YesButton->SetShown(args.ButtonNum == 2);
        NoButton->SetShown(args.ButtonNum == 2);
    }
    if (args.ButtonNum == 1)
        SetOneButton(args.OkButtonImage, args.OkButtonText, args.OkButtonFontSize, args.OkButtonPosition,
                     args.OkButtonCallback);
    if (args.ButtonNum == 2)
        SetTwoButton(args.YesButtonImage, args.YesButtonText, args.YesButtonFontSize, args.YesButtonPosition,
                     args.YesButtonCallback, args.NoButtonImage, args.NoButtonText, args.NoButtonFontSize,
                     args.NoButtonPosition, args.NoButtonCallback);
    SetStyle(*Title, args.TitleFontStyle);
    Title->colour = args.TitleFontColor;
    SetStyle(*Content, args.ContentFontStyle);
    Content->colour = args.ContentFontColor;
    CloseButton->SetShown(args.CloseButton);
    // Without BlackScreen the veil keeps the darkness it has; with it, the value is about 0.59.
    if (args.BlackScreen) Get<Veil>()->darkness = kTintedBackdrop;
    // Comes last, so that the box opens with its final size, place and contents.
    PopupMotion::Open(*Panel);
}

void PopUp::SetContent(const std::string& TitleText, const std::string& ContentText, int TitleFontSize,
                       int ContentFontSize, Vec2 TitlePosition, Vec2 ContentPosition) {
    Title->text = TitleText;
    Title->fontSize = static_cast<float>(TitleFontSize);
    Title->Object().SetAnchoredPosition(TitlePosition);
    Content->text = ContentText;
    Content->fontSize = static_cast<float>(ContentFontSize);
    Content->Object().SetAnchoredPosition(ContentPosition);
}

void PopUp::SetOneButton(const Picture& OkButtonImage, const std::string& OkButtonText, int OkButtonFontSize,
                         Vec2 OkButtonPosition, std::function<void()> OkButtoncallback) {
    Wire(*OkButton, OkButtonImage, OkButtonText, OkButtonFontSize, OkButtonPosition, std::move(OkButtoncallback));
}

void PopUp::SetTwoButton(const Picture& YesButtonImage, const std::string& YesButtonText, int YesButtonFontSize,
                         Vec2 YesButtonPosition, std::function<void()> YesButtoncallback, const Picture& NoButtonImage,
                         const std::string& NoButtonText, int NoButtonFontSize, Vec2 NoButtonPosition,
                         std::function<void()> NoButtoncallback) {
    Wire(*YesButton, YesButtonImage, YesButtonText, YesButtonFontSize, YesButtonPosition, std::move(YesButtoncallback));
    Wire(*NoButton, NoButtonImage, NoButtonText, NoButtonFontSize, NoButtonPosition, std::move(NoButtoncallback));
}

void PopUp::Wire(SceneObject& button, const Picture& image, const std::string& label, int fontSize, Vec2 position,
                 std::function<void()> callback) {
    button.Get<Image>()->picture = image;
    Text& text = *button.GetBelow<Text>();
    text.text = label;
    text.fontSize = static_cast<float>(fontSize);
    button.SetAnchoredPosition(position);
    // The handler holds the callback itself, so the PopUpArgs needn't live longer than the call of
    // Show.
    button.Get<Button>()->clicked.Subscribe(*this, [this, run = std::move(callback)] {
        if (isClicked) return;
        // Closing first sets isClicked, so a click that the callback causes on this box is
        // ignored. The box and the callback still exist on the next line, because the destruction
        // is only scheduled. An empty callback is allowed: the box then just closes.
        Btn_CloseButton();
        if (run) run();
    });
}

// Runs no callback. A box closed by this call alone, and not by one of its wired buttons, leaves
// its caller without an answer.
void PopUp::Btn_CloseButton() {
    isClicked = true;
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    // Hidden buttons are included, so it doesn't matter here which kind of box this is.
    for (const Ref<SceneObject>& button : {OkButton, YesButton, NoButton}) button->Get<Button>()->interactable = false;
    PopupMotion::Close(*Panel);
    // Counted in real time, so the box also goes away while the game's time stands still.
    Object().Destroy(PopupMotion::kCloseSeconds, TimeKind::Real);
}

void PopUp::Btn_Beside() {
    if (isClicked || YesButton->IsShown()) return;  // a question wants its answer
    // Click goes through the handler from Wire, so the callback runs as if the button had been
    // tapped. A box without any of these buttons is merely closed.
    if (OkButton->IsShown()) return OkButton->Get<Button>()->Click();
    Btn_CloseButton();
}
