#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/Component.h"

class Button;

/// One pedestal with the treasure on it.
class EquipmentSlot : public Component {
public:
    Ref<Image> TreasureImage;
    Ref<Text> TreasureName;
    Ref<Text> TreasureDescription;
    Ref<Text> Level;

    /// 0 for an empty pedestal.
    void ShowTreasure(int treasure);
    void Btn_OpenTreasurePopup();

private:
    int TreasureID = 0;
};
