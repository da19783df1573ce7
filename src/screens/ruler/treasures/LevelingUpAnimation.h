#pragma once

#include <string>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// The feast of a treasure's new level: when the light fades, its new effect is written letter by letter.
class LevelingUpAnimation : public Component {
public:
    Ref<Image> TreasureImage;
    Ref<Text> Level_Bef;
    Ref<Text> Level_Aft;
    /// The first level comes from nothing.
    Ref<SceneObject> Arrow;
    Ref<Text> Description;
    Ref<SceneObject> OkBtn;

    /// The window of the treasure, if it is still open, comes back when the feast is over.
    static void Show(int treasure, Ref<SceneObject> window);

    void Btn_ClosePopUp();

private:
    Routine SetTreasureLevelup(std::string text);

    Ref<SceneObject> LevelingUpPopup;
};
