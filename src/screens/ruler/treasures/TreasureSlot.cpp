#include "screens/ruler/treasures/TreasureSlot.h"

#include <array>

#include "core/records/Treasure.h"
#include "platform/ui/Slider.h"
#include "ruler/OwnedTreasure.h"
#include "screens/ruler/treasures/PiecePopUp.h"
#include "screens/ruler/treasures/TreasureLevelUpPopUp.h"

SCENE_COMPONENT(TreasureSlot, TreasureID, TreasureImage, Rim, Level, LevelText, PieceBar, TreasureQuantityText, CanRise,
                EquipingText, Btn_OpenSlot)

namespace {

constexpr Colour kNotOwned{0.2f, 0.17f, 0.28f, 1};

/// The walls behind those that the ruler doesn't own, so that neighbours differ.
constexpr std::array kWalls = {Colour{0.45f, 0.72f, 0.95f, 1}, Colour{0.98f, 0.56f, 0.54f, 1},
                               Colour{0.54f, 0.8f, 0.52f, 1},  Colour{0.74f, 0.55f, 1, 1},
                               Colour{1, 0.74f, 0.46f, 1},     Colour{0.5f, 0.6f, 1, 1},
                               Colour{1, 0.53f, 0.76f, 1}};

}  // namespace

void TreasureSlot::ShowTreasure() {
    treasure = OwnedTreasure::Of(TreasureID);
    const bool isBright = treasure.level >= 0 || treasure.CanRise();
    TreasureImage->picture = OwnedTreasure::Icon(TreasureID);
    TreasureImage->colour = isBright ? Colour() : kNotOwned;
    Rim->picture = TreasureImage->picture.Variant("thin-outline");
    Rim->Object().SetShown(!isBright);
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
