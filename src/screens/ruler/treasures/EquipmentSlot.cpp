/*
 * Draws one pedestal, either with its treasure or with the texts for an empty one. ShowTreasure
 * may be called again and again on the same slot, and it keeps the number for the tap that opens
 * the treasure's window.
 */
#include "screens/ruler/treasures/EquipmentSlot.h"

#include "core/records/Treasure.h"
#include "platform/ui/Button.h"
#include "ruler/OwnedTreasure.h"
#include "ruler/TreasureStaticInfo.h"
#include "screens/ruler/treasures/TreasureLevelUpPopUp.h"
#include "skills/SkillText.h"

SCENE_COMPONENT(EquipmentSlot, TreasureImage, TreasureName, TreasureDescription, Level, Btn_OpenTreasurePopup)

void EquipmentSlot::ShowTreasure(int treasure) {
    TreasureID = treasure;
    const bool isEmpty = treasure == 0;
    // An empty pedestal cannot be tapped, which keeps 0 from reaching TreasureLevelUpPopUp.
    Get<Button>()->interactable = !isEmpty;
    TreasureImage->Object().SetShown(!isEmpty);
    // Cleared up front, because neither an empty pedestal nor a treasure at level 0 writes a new
    // text below, and the previous treasure's level would remain.
    Level->text.clear();
    if (isEmpty) {
        TreasureName->text = Terms::Find("DruvanInfoScene/DruvanInfoScene_Treasure_NoSetTreasureName");
        TreasureDescription->text = Terms::Find("DruvanInfoScene/DruvanInfoScene_Treasure_NoSetTreasureInfo");
        return;
    }
    const int level = OwnedTreasure::Of(treasure).level;
    const auto& texts = TreasureStaticInfo::GetInstance();
    TreasureImage->picture = OwnedTreasure::Icon(treasure);
    TreasureName->text = texts.GetTreasureName(treasure);
    TreasureDescription->text = SkillText::Plain(texts.GetTreasureDescription(treasure, level));
    if (level > 0) Level->text = "+" + std::to_string(level);
}

void EquipmentSlot::Btn_OpenTreasurePopup() {
    TreasureLevelUpPopUp::Open(TreasureID);
}
