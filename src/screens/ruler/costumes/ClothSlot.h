#pragma once

#include "platform/draw/Image.h"
#include "platform/object/SceneObject.h"

/// A costume in the wardrobe; one that the ruler doesn't own is dark.
class ClothSlot : public Component {
public:
    int ClothID = 0;
    /// Lies under the icon of what the ruler doesn't own.
    Ref<Image> Silhouette;
    Ref<Image> ClothIcon;
    Ref<SceneObject> EquipingText;

    bool IsEquip() const;
    void ShowCloth();
    void Btn_OpenPopup();
};
