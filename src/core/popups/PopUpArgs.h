#pragma once

#include <functional>
#include <string>

#include "platform/Geometry.h"
#include "platform/draw/Picture.h"

/// What a message box shows. PopUpTemplate fills one for each kind of box.
struct PopUpArgs {
    Vec2 PopUpPosition;
    Vec2 PopUpSize;

    std::string Title;
    int TitleFontSize = 0;
    std::string TitleFontStyle;  // "Bold", "Normal", "Italic" or "BoldAndItalic"; anything else keeps the template's
    Colour TitleFontColor{0, 0, 0, 0};
    Vec2 TitlePosition;

    std::string Content;
    int ContentFontSize = 0;
    std::string ContentFontStyle;
    Colour ContentFontColor{0, 0, 0, 0};
    Vec2 ContentPosition;

    Picture OkButtonImage;
    std::string OkButtonText;
    int OkButtonFontSize = 0;
    Vec2 OkButtonPosition;

    Picture YesButtonImage;
    std::string YesButtonText;
    int YesButtonFontSize = 0;
    Vec2 YesButtonPosition;

    Picture NoButtonImage;
    std::string NoButtonText;
    int NoButtonFontSize = 0;
    Vec2 NoButtonPosition;

    int ButtonNum = 0;
    std::function<void()> OkButtonCallback;
    std::function<void()> YesButtonCallback;
    std::function<void()> NoButtonCallback;
    bool CloseButton = false;
    bool BlackScreen = false;
};
