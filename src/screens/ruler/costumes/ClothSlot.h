#pragma once

#include "platform/draw/Image.h"
#include "platform/object/SceneObject.h"

/// A costume in the wardrobe; one that the ruler doesn't own is locked.
class ClothSlot : public Component {
public:
    int ClothID = 0;
    Ref<Image> ClothIcon;
    Ref<Image> Frame;
    Ref<SceneObject> Lock;
    Ref<SceneObject> EquipingText;
    Ref<SceneObject> PutOn;

    bool IsEquip() const;
    void ShowCloth();
    void Btn_OpenPopup();
};
