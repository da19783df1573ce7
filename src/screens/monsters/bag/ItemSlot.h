#pragma once

#include "screens/monsters/bag/ItemBagManager.h"

class GetItem;

/// A cell of the item bag; without an item it only fills the place.
class ItemSlot : public Component {
public:
    int ItemID = 0;
    Ref<GetItem> Item;
    Ref<SceneObject> RedPoint;

    void SetItem(int item, int quantity, bool isNew);
    void Btn_OpenItemInfoPopup();
};
