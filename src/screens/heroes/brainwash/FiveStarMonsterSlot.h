#pragma once

#include "platform/draw/AlphaGroup.h"
#include "platform/object/SceneObject.h"

class MonsterAvatar;
struct BrainWasherInfo;

/// One brain-washer of the carousel; a question mark hides those that the player doesn't have.
class FiveStarMonsterSlot : public Component {
public:
    /// Its place in the list of all brain-washers.
    int SlotIndex = 0;
    Ref<::MonsterAvatar> MonsterAvatar;
    Ref<SceneObject> UnknowMonsterImage;
    Ref<SceneObject> SelectBG;
    Ref<AlphaGroup> Fade;

    void SetInfo(int index, const BrainWasherInfo& washer, bool isOwned);
    /// 0 stands in the middle.
    void SetDistance(int placesFromMiddle);

    void Btn_Select();
};
