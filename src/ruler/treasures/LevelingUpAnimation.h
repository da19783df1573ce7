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

    static void Show(int treasure);

    void Btn_ClosePopUp();

private:
    Routine SetTreasureLevelup(std::string text);
};
