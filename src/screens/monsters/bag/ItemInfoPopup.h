#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class GetItem;

/// Tells what an item is, with a button for what can be done with it.
class ItemInfoPopup : public Component {
public:
    Ref<SceneObject> Popup;
    Ref<Image> ItemImage;
    /// Shards are shown with their monster.
    Ref<GetItem> GetItemImage;
    Ref<Text> ItemName;
    Ref<Text> ItemDescript;
    Ref<SceneObject> BreakThoughBtn;
    Ref<SceneObject> MergeBtn;
    Ref<SceneObject> UseItemBtn;
    /// Which item it tells about.
    int item = 0;

    static ItemInfoPopup& Open(int item_no);

    void OnCreate() override;
    /// Drinks a life potion.
    void Btn_UserItem();
    // For shards: monsters that need them, and a new monster made of them.
    void Btn_BreakThough();
    void Btn_Merge();
    void Btn_ClosePopup();
};
