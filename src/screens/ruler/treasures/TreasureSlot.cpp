#include "screens/ruler/treasures/TreasureSlot.h"

#include <array>

#include "core/records/Treasure.h"
#include "platform/ui/Slider.h"
#include "ruler/OwnedTreasure.h"
#include "screens/ruler/treasures/PiecePopUp.h"
#include "screens/ruler/treasures/TreasureLevelUpPopUp.h"

SCENE_COMPONENT(TreasureSlot, TreasureID, TreasureImage, Level, LevelText, PieceBar, TreasureQuantityText, CanRise,
                EquipingText, Btn_OpenSlot)

namespace {

constexpr Colour kNotOwned{0.74f, 0.71f, 0.84f, 1};

/// The walls behind those that the ruler doesn't own, so that neighbours differ.
constexpr std::array kWalls = {Colour{0.55f, 0.75f, 0.88f, 1}, Colour{0.9f, 0.64f, 0.62f, 1},
                               Colour{0.64f, 0.78f, 0.6f, 1},  Colour{0.76f, 0.62f, 0.94f, 1},
                               Colour{0.92f, 0.75f, 0.56f, 1}, Colour{0.6f, 0.67f, 0.98f, 1},
                               Colour{0.92f, 0.62f, 0.78f, 1}};

}  // namespace

void TreasureSlot::ShowTreasure() {
    treasure = OwnedTreasure::Of(TreasureID);
    TreasureImage->picture = OwnedTreasure::Icon(TreasureID);
    const bool isBright = treasure.level >= 0 || treasure.CanRise();
    TreasureImage->colour = isBright ? Colour() : kNotOwned;
    Get<Image>()->picture = isBright ? "ui/niche" : "ui/niche-dark";
    Get<Image>()->colour = isBright ? Colour() : kWalls[static_cast<std::size_t>(TreasureID) % kWalls.size()];
    Level->SetShown(treasure.level > 0);
    LevelText->text = "+" + std::to_string(treasure.level);
    const int need = treasure.PiecesNeeded();
    PieceBar->SetValue(need == 0 ? 1 : static_cast<float>(treasure.pieces) / static_cast<float>(need));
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
