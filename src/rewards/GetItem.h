#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

struct BaseData;
class EnemyAvatar;
class MonsterAvatar;

/// One thing that the player gets or can get: an item, shards, a monster or a hero, with its quantity.
class GetItem : public Component {
public:
    /// 0 for what isn't an item, such as a monster.
    int ItemNo = 0;
    Ref<Image> ItemImage;
    Ref<Text> Quantity;
    Ref<SceneObject> MonsterShard;
    Ref<Image> ShardImage;
    Ref<::EnemyAvatar> EnemyAvatar;
    Ref<::MonsterAvatar> MonsterAvatar;

    /// Any item by its number.
    void SetItem(int itemNo, int quantity);
    /// What a mission or a letter promises, where the shards for a whole monster are that monster.
    void SetPresent(int itemNo, int quantity);
    void SetPicture(const Picture& picture, int quantity);
    void SetMonster(const BaseData& monster);
    void SetHero(const BaseData& hero, int quantity);
    /// The quantity in other words; a monster has none.
    void SetQuantityText(std::string text);
    /// "x30", "x20K": what a small card has room for.
    void SetTimes(int quantity);

    void ShowItem();
    void ShowMonsterShard();
    void ShowEnemyAvatar();
    void ShowMonsterAvatar();

private:
    void ShowOnly(const SceneObject& view);
};
