#pragma once

#include <memory>

#include "core/ItemManager.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

class MonsterSheet;

/// Calls a new monster out of twenty shards of its kind.
class MergeShardPopup : public Component {
public:
    static constexpr int kShards = 20;

    Ref<SceneObject> Popup;
    Ref<Image> MonsterImage;
    Ref<Text> Quantity;
    /// The circle in which it appears.
    Ref<SceneObject> AnimationContent;
    Ref<SceneObject> RirekiContent;
    Ref<MonsterSheet> Rireki;

    static void Open(int shard);

    void Btn_MergeShard();
    void Btn_Close();
    /// After the new monster has been looked at.
    void Btn_CloseRireki();

private:
    void SetPopup(int shard);
    void SetMonsterItemCompositionResult(const class ServerReply& reply);
    Routine SpawnMonster();
    void SpawnRireki();

    int item = 0;
    ItemManager::Monster MonsterItem;
    std::shared_ptr<::BaseData> BaseData;
    bool isWaiting = false;
};
