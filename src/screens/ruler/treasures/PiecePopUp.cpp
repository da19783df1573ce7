/*
 * Shows a treasure that is still in pieces, with the count of pieces and one of two buttons: merge
 * it, or go and get more. Open creates the window and redraws it whenever something is stored,
 * until the treasure is whole. Btn_Merge hands the request to TreasureAccessHandler and then
 * welcomes the new treasure. The TreasurePieces helpers hold the count text and the way to more
 * pieces.
 */
#include "screens/ruler/treasures/PiecePopUp.h"

#include <fmt/format.h>

#include "core/SoundBase.h"
#include "core/art/TextColours.h"
#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Values.h"
#include "flow/Errand.h"
#include "net/ServerRequest.h"
#include "platform/ui/Button.h"
#include "ruler/OwnedTreasure.h"
#include "ruler/TreasureStaticInfo.h"
#include "screens/ruler/RulerSteps.h"
#include "screens/ruler/treasures/TreasureAccessHandler.h"
#include "screens/ruler/treasures/TreasureLevelUpPopUp.h"
#include "skills/SkillText.h"

SCENE_COMPONENT(PiecePopUp, Panel, TreasureImage, TreasureName, TreasureContent, PieceTreasureImage, PieceQuantityText,
                GetButton, OkButton, Btn_Merge, Btn_GetPieceButton, Btn_ClosePopup)

namespace {

constexpr Colour kInPieces{55 / 255.0f, 55 / 255.0f, 55 / 255.0f, 179 / 255.0f};

}  // namespace

// Leads to the robbery in the battle scene once that is unlocked; before that, a message tells why
// not.
void TreasurePieces::GoAndGetSome() {
    if (DataStorageHandler::GetHasUnlockRobbery())
        Errand::Go("BattleScene", "Robbery");
    else
        Message::Show(Terms::Find("Popup/Popup_Treasrue_HavenotOpenRobbery"));
}

// Red while pieces are lacking, brown from the needed number on: 3 of 5 is red, 5 of 5 is brown.
std::string TreasurePieces::Count(int pieces, int need) {
    return fmt::format("<color={}>({}/{})</color>", pieces < need ? TextColours::kRed : TextColours::kBrown, pieces,
                       need);
}

void PiecePopUp::Open(int treasure) {
    auto* popup = Templates::Create("treasure-merge", *PopUpManager::Instance()->TargetCanvas).Get<PiecePopUp>();
    popup->Show(treasure);
    ServerRequest::Stored().Subscribe(*popup, [popup, treasure] {
        // A level below 0 means still in pieces, so the window is filled anew. From level 0 on the
        // treasure is merged and the window has no more use.
        OwnedTreasure::Of(treasure).level < 0 ? popup->Show(treasure) : popup->Object().Destroy();
    });
    PopupMotion::Open(*popup->Panel);
    RulerSteps::Taken().Raise(RulerStep::TreasureOpened);
}

void PiecePopUp::Show(int number) {
    TreasureID = number;
    const auto treasure = OwnedTreasure::Of(number);
    const auto& texts = TreasureStaticInfo::GetInstance();
    TreasureImage->picture = PieceTreasureImage->picture = OwnedTreasure::Icon(number);
    // Darkens the large picture alone; the small picture beside the count keeps its colour.
    TreasureImage->colour = kInPieces;
    TreasureName->text = texts.GetTreasureName(number);
    // The treasure's own level is still negative here, so the effect is described at level 0.
    TreasureContent->text = SkillText::Plain(texts.GetTreasureDescription(number, 0));
    PieceQuantityText->text = TreasurePieces::Count(treasure.pieces, treasure.PiecesNeeded());
    // Both buttons hang on CanRise, so exactly one of them is shown after each call.
    GetButton->SetShown(!treasure.CanRise());
    OkButton->Object().SetShown(treasure.CanRise());
}

void PiecePopUp::Btn_Merge() {
    SoundBase::PlaySound(SoundBase::MonsterLevelingUp);
    // The callback holds a copy of the number instead of this window, because the subscription in
    // Open may destroy the window once the merge is stored.
    TreasureAccessHandler::Instance()->SetTreasureCor(TreasureID, [treasure = TreasureID] {
        RulerSteps::Taken().Raise(RulerStep::TreasureMerged);
        TreasureLevelUpPopUp::Welcome(treasure);
    });
}

void PiecePopUp::Btn_GetPieceButton() {
    TreasurePieces::GoAndGetSome();
}

void PiecePopUp::Btn_ClosePopup() {
    // Destruction is left to the callback of the closing motion, which still needs the panel.
    PopupMotion::Close(*Panel, [this] { Object().Destroy(); });
}
