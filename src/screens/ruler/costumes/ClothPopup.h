#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class Button;

/// Tells about a costume and puts it on.
class ClothPopup : public Component {
public:
    Ref<SceneObject> Panel;
    Ref<Image> ClothImage_Popup;
    Ref<Text> ClothName_popup;
    Ref<Text> ClothInfoText_Popup;
    Ref<Button> EquipBtn;
    Ref<Text> EquipBtnText;

    static void Open(int costume);

    void Btn_EquipCloth();
    void Btn_ClosePopup();

private:
    void SetClothPopup();

    int ClothID = 0;
    Colour usualColour;  ///< of the button's text
};
