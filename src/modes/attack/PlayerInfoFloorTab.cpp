/*
 * Draws one floor's tab and passes a tap on to the detail view. The tab doesn't mark itself:
 * ChooseFloor calls SetIsSelectTab on all tabs, which keeps a single one selected.
 */
#include "modes/attack/PlayerInfoFloorTab.h"

#include "modes/attack/PvPDetailPlayerLoadingHandler.h"
#include "rooms/FloorLabel.h"

SCENE_COMPONENT(PlayerInfoFloorTab, FloorNo, BG, SelectMask, DruvanFloorImage, FloorNoText, Btn_Selected)

namespace {

constexpr Colour kOpen{1, 1, 1, 1};
constexpr Colour kBehind{0.5f, 0.5f, 0.55f, 1};

}  // namespace

void PlayerInfoFloorTab::SetFloor(int floors, bool canBeAttacked) {
    BG->colour = canBeAttacked ? kOpen : kBehind;
    // Floor 0 is the ruler's own and has a picture.
    DruvanFloorImage->SetShown(FloorNo == 0);
    FloorNoText->text = FloorLabel(FloorNo, floors);
}

void PlayerInfoFloorTab::SetIsSelectTab(bool selected) {
    SelectMask->SetShown(selected);
}

void PlayerInfoFloorTab::Btn_Selected() {
    PvPDetailPlayerLoadingHandler::Instance()->ChooseFloor(FloorNo);
}
