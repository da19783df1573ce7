#pragma once

#include <vector>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"

/// The player's monsters of one kind that stand before a break-through, found from the shards that they need.
class BreakThoughPopup : public SingletonTool<BreakThoughPopup> {
public:
    Ref<SceneObject> Popup;
    TemplateName Slot;
    Ref<SceneObject> SlotContent;
    Ref<SceneObject> NoMonster;

    static void Open(int shard);

    void Btn_ClosePopup();

private:
    void SetPopup(int shard);

    int item = 0;
};
