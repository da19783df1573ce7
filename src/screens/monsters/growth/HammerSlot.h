#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// One hammer of the list: how many there are, and whether the monster has its personality already.
class HammerSlot : public Component {
public:
    int ItemID = 0;
    Ref<Image> ItemIcon;
    Ref<Text> ItemName;
    Ref<Text> ItemQuantity;
    Ref<SceneObject> SelectMask;
    Ref<SceneObject> NowPersonality;

    void SetHammer(int item, bool isNowPersonality);
    void SetIsSelectTab(bool selected) { SelectMask->SetShown(selected); }

    void Btn_Selected();
};
