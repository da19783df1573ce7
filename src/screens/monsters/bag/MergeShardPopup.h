#pragma once

#include <memory>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

struct BaseData;

/// Calls a new monster out of twenty shards of its kind.
class MergeShardPopup : public Component {
public:
    Ref<SceneObject> Popup;
    Ref<Image> MonsterImage;
    Ref<Text> Quantity;

    static void Open(int shard);

    void Btn_MergeShard();
    void Btn_Close();

private:
    void SetPopup(int shard);

    int item = 0;
    std::shared_ptr<::BaseData> BaseData;
};
