#pragma once

#include <memory>

#include "core/ItemManager.h"
#include "platform/object/SceneObject.h"

class MonsterSheet;
class UpgradeMonsterSlot;

/// The details of one of the player's monsters, and the ways to everything that can be done with it.
class MonsterInfo : public Component {
public:
    Ref<SceneObject> Rireki;
    Ref<MonsterSheet> Sheet;
    /// For a monster without a place in the main battle, and for one that has one.
    Ref<SceneObject> DeployButton;
    Ref<SceneObject> DisbandButton;
    /// For a kind that can take up others; who defends a floor stays as it is.
    Ref<SceneObject> Merge;

    ItemManager::Monster MonsterItem;
    std::shared_ptr<::BaseData> BaseData;
    /// The card from which it was opened.
    Ref<UpgradeMonsterSlot> Slot;

    static void Open(UpgradeMonsterSlot& slot);

    void OnCreate() override;

    void Btn_InfoBtn();
    void Btn_ShowLevelingUpPopUp();
    void Btn_OpenDeletePopUp();
    void Btn_OpenMergePopUp();
    void Btn_DeployTeam();
    void Btn_DisbandTeam();
    void Btn_CloseMonsterInfo();
    void CloseMonsterInfo();

private:
    void ShowInfo();
};
