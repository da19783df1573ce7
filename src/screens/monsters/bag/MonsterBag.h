#pragma once

#include <vector>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"
#include "platform/object/Event.h"

class UpgradeMonsterSlot;

/// The monsters that have no place in the main battle, a card for each.
class MonsterBag : public SingletonTool<MonsterBag> {
public:
    TemplateName Card;
    Ref<SceneObject> BagContent;
    Ref<Text> NowBagNum;
    Ref<Text> MaxBagNum;
    /// Tells where monsters come from, below a short list.
    Ref<SceneObject> Hint;

    std::vector<Ref<UpgradeMonsterSlot>> upgradeMonsterSlot;
    Event<UpgradeMonsterSlot&> CardTapped;

    /// Makes all cards anew from the player's monsters.
    void SetSlots();
    void HideSummoningMasks();

private:
    void UpdateBagNum();
};
