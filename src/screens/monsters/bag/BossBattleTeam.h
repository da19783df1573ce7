#pragma once

#include <string_view>
#include <vector>

#include "core/ItemManager.h"
#include "platform/assets/Templates.h"

class UpgradeMonsterSlot;

/// One floor's monsters of the main battle, each on its place.
class BossBattleTeam : public Component {
public:
    /// 0 is the ruler's floor.
    int FloorIndex = 0;
    TemplateName Card;
    /// The places in the order of the stand bases. Their child "Closed" marks what the room doesn't have.
    Ref<SceneObject> SlotsPosition;

    /// The monsters that the layout names, with none for an empty place.
    std::vector<ItemManager::Monster> MonsterItems;
    std::vector<Ref<UpgradeMonsterSlot>> UpgradeMonsterSlots;

    /// From a floor's stored layout: "kind,place in the bag" for each stand base.
    void SetSlotsInfo(std::string_view room_monster_data, int room_index);
    int GetTotalCombatPower() const;
    /// How many places the room has. The ruler's floor always has all of them.
    int Places() const;

private:
    void SpiltRoomMonsterInfo(std::string_view room_monster_data);
    void SetSlot();
    void ShowPlacesOfRoom();
};
