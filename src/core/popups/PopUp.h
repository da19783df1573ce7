#pragma once

#include "core/popups/PopUpArgs.h"
#include "platform/object/SceneObject.h"

class Button;
class Image;
class Text;

/// One message box. Its buttons act on the first click only: the box closes, then the caller's callback runs.
class PopUp : public Component {
public:
    Ref<SceneObject> Panel;
    Ref<Text> Title;
    Ref<Text> Content;
    Ref<SceneObject> CloseButton;
    Ref<SceneObject> OkButton;
    Ref<SceneObject> YesButton;
    Ref<SceneObject> NoButton;
    bool isClicked = false;

    /// Lays the box out and wires its buttons.
    void Show(const PopUpArgs& args);
    void SetContent(const std::string& TitleText, const std::string& ContentText, int TitleFontSize,
                    int ContentFontSize, Vec2 TitlePosition, Vec2 ContentPosition);
    void SetOneButton(const Picture& OkButtonImage, const std::string& OkButtonText, int OkButtonFontSize,
                      Vec2 OkButtonPosition, std::function<void()> OkButtoncallback);
    void SetTwoButton(const Picture& YesButtonImage, const std::string& YesButtonText, int YesButtonFontSize,
                      Vec2 YesButtonPosition, std::function<void()> YesButtoncallback, const Picture& NoButtonImage,
                      const std::string& NoButtonText, int NoButtonFontSize, Vec2 NoButtonPosition,
                      std::function<void()> NoButtoncallback);
    void Btn_CloseButton();
    /// A tap beside a box without a choice is as good as one on its only button.
    void Btn_Beside();

private:
    void Wire(SceneObject& button, const Picture& image, const std::string& label, int fontSize, Vec2 position,
              std::function<void()> callback);
};
