/*
 * Draws one treasure cell from a fresh copy of the player's data and opens the window that suits
 * its state. The copy is kept, so IsPlaced answers as of the last ShowTreasure.
 */
#include "screens/ruler/treasures/TreasureSlot.h"

#include "core/records/Treasure.h"
#include "platform/ui/Slider.h"
#include "ruler/OwnedTreasure.h"
#include "screens/ruler/treasures/PiecePopUp.h"
#include "screens/ruler/treasures/TreasureLevelUpPopUp.h"

namespace {

constexpr Colour kNotOwned{0.74f, 0.74f, 0.8f, 1};

}  // namespace

SCENE_COMPONENT(TreasureSlot, TreasureID, TreasureImage, Level, LevelText, PieceBar, PieceGround, TreasureQuantityText,
                CanRise, EquipingText, Btn_OpenSlot)

void TreasureSlot::ShowTreasure() {
    treasure = OwnedTreasure::Of(TreasureID);
    // A level below 0 means not yet merged; such a cell is still bright once it has pieces enough
    // to merge.
    const bool isBright = treasure.level >= 0 || treasure.CanRise();
    TreasureImage->picture = OwnedTreasure::Icon(TreasureID);
    TreasureImage->colour = isBright ? Colour() : kNotOwned;
    Get<Image>()->picture = isBright ? "ui/niche" : "ui/niche-dark";
    Level->SetShown(treasure.level > 0);
    LevelText->text = "+" + std::to_string(treasure.level);
    const int need = treasure.PiecesNeeded();
    // When no pieces are needed the bar is full, which also avoids dividing by zero. Otherwise 7
    // of 20 fills it to 0.35.
    PieceBar->SetValue(need == 0 ? 1 : static_cast<float>(treasure.pieces) / static_cast<float>(need));
    PieceGround->colour.a = isBright || treasure.pieces > 0 ? 1 : 0;
    TreasureQuantityText->text = treasure.PiecesText();
    CanRise->SetShown(treasure.CanRise());
    EquipingText->SetShown(treasure.isPlaced);
}

void TreasureSlot::Btn_OpenSlot() {
    if (treasure.level < 0)
        PiecePopUp::Open(TreasureID);
    else
        TreasureLevelUpPopUp::Open(TreasureID);
}
