/*
 * Fills a row of the rulers' list from one text record and hands itself over when tapped, so that
 * the detail view can copy its fields. A missing field or a bad number throws, and the fields
 * before it are already set by then.
 */
#include "modes/attack/PlayerInfoList.h"

#include "flow/RulerIcon.h"
#include "flow/UserName.h"
#include "modes/attack/PvPDetailPlayerLoadingHandler.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "rooms/FloorLabel.h"

SCENE_COMPONENT(PlayerInfoList, DruvanName, TotalAttack, DruvanIcon, DruvanFloorImage, FloorNoText, ClearMark,
                SelectBtn, Btn_ChooseThisPlayer)

void PlayerInfoList::SetPlayerInfoList(std::string_view row) {
    const auto fields = Split(row, ",");
    UserID = fields.at(0);
    UserName::Show(*DruvanName, std::string(fields.at(1)));
    FloorNo = Numbers::Int(fields.at(2));
    TotalFloor = Numbers::Int(fields.at(3));
    TotalAttack->text = std::to_string(Numbers::Int(fields.at(4)));
    AttackFlag = Numbers::Int(fields.at(5));
    DruvanIcon->picture = RivalIcon(Numbers::Int(fields.at(6)));
    // Needs the floor, the number of floors and the attack flag, so it comes after all three.
    SetFloorText();
    SelectBtn->interactable = AttackFlag != Cleared;
}

// Shows one of three things: the mark if the ruler is cleared, the picture for floor 0, or the
// label for a floor above 0.
void PlayerInfoList::SetFloorText() {
    const bool isCleared = AttackFlag == Cleared;
    ClearMark->SetShown(isCleared);
    DruvanFloorImage->SetShown(!isCleared && FloorNo == 0);
    FloorNoText->Object().SetShown(!isCleared && FloorNo > 0);
    FloorNoText->text = FloorLabel(FloorNo, TotalFloor);
}

void PlayerInfoList::Btn_ChooseThisPlayer() {
    PvPDetailPlayerLoadingHandler::Instance()->ChoosePlayer(*this);
}
