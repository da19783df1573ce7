#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// A floor of the dungeon that is being looked at. Only one can be attacked; what lies behind it can be seen already.
class PlayerInfoFloorTab : public Component {
public:
    int FloorNo = 0;
    Ref<Image> BG;
    Ref<SceneObject> SelectMask;
    Ref<SceneObject> DruvanFloorImage;
    Ref<Text> FloorNoText;

    void SetFloor(int floors, bool canBeAttacked);
    void SetIsSelectTab(bool selected);

    void Btn_Selected();
};
