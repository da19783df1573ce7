#pragma once

#include <memory>

#include "core/ItemManager.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

/// The step beyond a level limit, paid with the monster's own shards and an item of its fighting style.
class MonsterBreakThough : public Component {
public:
    Ref<Text> BreakThoughText;
    Ref<SceneObject> BreakThoughButton;
    Ref<SceneObject> BreakThoughMaterialBG;
    Ref<SceneObject> MonsterShard_Obj;
    Ref<Image> MonsterShardImage;
    Ref<Text> MonsterShardQuantity;
    Ref<Image> BreakThoughItemImage;
    Ref<Text> BreakThoughItemQuantity;
    Ref<SceneObject> PlusImage_obj;

    void SetBreakThoughInfo(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData);

    void Btn_BreakThough();
    void Btn_ShardInfo();
    void Btn_ItemInfo();

private:
    ItemManager::Monster MonsterItem;
    std::shared_ptr<::BaseData> BaseData;
};
