#include "modes/attack/PlayerInfoFloorTab.h"

#include "modes/attack/PlayerInfoList.h"
#include "modes/attack/PvPDetailPlayerLoadingHandler.h"

SCENE_COMPONENT(PlayerInfoFloorTab, FloorNo, BG, SelectMask, DruvanFloorImage, FloorNoText, Btn_Selected)

namespace {

constexpr Colour kOpen{1, 1, 1, 1};
constexpr Colour kBehind{0.5f, 0.5f, 0.55f, 1};

}  // namespace

void PlayerInfoFloorTab::SetFloor(int floors, bool canBeAttacked) {
    BG->colour = canBeAttacked ? kOpen : kBehind;
    DruvanFloorImage->SetShown(FloorNo == 0);
    FloorNoText->text = FloorNo == 0 ? "" : PvPFloorLabel(FloorNo, floors);
}

void PlayerInfoFloorTab::IsSelectTab(bool selected) {
    SelectMask->SetShown(selected);
}

void PlayerInfoFloorTab::Btn_Selected() {
    PvPDetailPlayerLoadingHandler::Instance()->ChooseFloor(FloorNo);
}
