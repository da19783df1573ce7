/*
 * Shows the treasures on the two pedestals of the chosen floor and changes what stands there. All
 * floors share one Pedestals list, of which FloorState picks a pair. The slots are drawn from the
 * stored list, while changes start from the asked list and go through Send to KingStatus. The page
 * redraws whenever ServerRequest reports that something was stored.
 */
#include "screens/ruler/treasures/EquipTreasure.h"

#include <algorithm>
#include <span>

#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "core/state/Items.h"
#include "net/ServerRequest.h"
#include "platform/ui/Toggle.h"
#include "rooms/FloorLabel.h"
#include "ruler/KingStatus.h"
#include "screens/ruler/RulerSteps.h"
#include "screens/ruler/treasures/EquipmentSlot.h"
#include "screens/ruler/treasures/InfoDetail.h"

SCENE_COMPONENT(EquipTreasure, equipmentSlots, FloorTabs, Btn_Selected, Btn_OpenInfoDetail)

void EquipTreasure::OnStart() {
    LoadMaxFloor();
    ShowFloor();
    ServerRequest::Stored().Subscribe(*this, &EquipTreasure::ShowFloor);
}

void EquipTreasure::LoadMaxFloor() {
    const int floors = DataStorageHandler::GetMaxFloor();
    for (int floor = 0; floor < static_cast<int>(FloorTabs.size()); ++floor) {
        SceneObject& tab = *FloorTabs[static_cast<std::size_t>(floor)];
        // With 2 floors, tabs 0 and 1 are shown. Tab 0 keeps the label it has in the scene.
        tab.SetShown(floor < floors);
        if (floor == 0) continue;
        for (Text* label : tab.GetAllBelow<Text>()) label->text = FloorLabel(floor, floors);
    }
}

void EquipTreasure::Btn_Selected(::FloorState floor) {
    FloorState = floor;
    ShowFloor();
}

std::array<int, 2> EquipTreasure::OnThisFloor(const Pedestals& treasures) const {
    // Two entries for each floor, left before right: Floor_1 has value 1 and owns entries 2 and 3.
    const auto left = 2 * static_cast<std::size_t>(FloorState);
    return {treasures[left], treasures[left + 1]};
}

void EquipTreasure::ShowFloor() {
    const auto treasures = OnThisFloor(KingStatus::StoredTreasures());
    for (std::size_t i = 0; i < equipmentSlots.size(); ++i) equipmentSlots[i]->ShowTreasure(treasures.at(i));
}

bool EquipTreasure::Equip(int treasure) {
    Pedestals treasures = KingStatus::Instance()->AskedTreasures();
    // The span looks into the local copy, so writing through the found position changes the list
    // that is sent. When both entries are taken, nothing is sent.
    const auto here = std::span(treasures).subspan(2 * static_cast<std::size_t>(FloorState), 2);
    const auto empty = std::ranges::find(here, 0);
    if (empty == here.end()) return false;
    *empty = treasure;
    Send(treasures);
    return true;
}

void EquipTreasure::Replace(int old, int treasure) {
    Pedestals treasures = KingStatus::Instance()->AskedTreasures();
    // Searches all floors, not just the chosen one. The old number must be that of a placed
    // treasure, since 0 would match every empty pedestal.
    std::ranges::replace(treasures, old, treasure);
    Send(treasures);
}

void EquipTreasure::RemoveTreasure(int treasure) {
    Replace(treasure, 0);
}

void EquipTreasure::Send(const Pedestals& treasures) {
    // The costume is passed along as last asked, because treasures and costume are set in one
    // call. The callback is empty, as redrawing hangs on the subscription in OnStart.
    KingStatus::Instance()->SetKingStatus(*this, treasures, KingStatus::Instance()->AskedCostume(), [] {});
}

void EquipTreasure::Btn_OpenInfoDetail() {
    InfoDetail::Open();
}
