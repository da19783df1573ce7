#pragma once

#include <memory>

#include "core/ItemManager.h"
#include "platform/assets/Templates.h"

/// Asks whether a monster shall really leave, and shows what comes back for it.
class MonsterDelete : public Component {
public:
    Ref<SceneObject> DeletePopUp;
    Ref<SceneObject> GetItemContent;
    TemplateName ItemPrefab;

    static void Open(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData);

    void Btn_DeleteMonsters();
    void Btn_ClosePopUp();

private:
    void GetMonsterCostItemQuantity(const ::BaseData& baseData);
    void ShowItem(int item, int quantity);

    ItemManager::Monster MonsterItem;
};
