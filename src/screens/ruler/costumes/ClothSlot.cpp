/*
 * Draws one costume of the wardrobe as locked, owned or worn, and opens its popup on a tap if it
 * is owned. ShowCloth reads the stored values only when called, so it must be called again after a
 * change.
 */
#include "screens/ruler/costumes/ClothSlot.h"

#include <fmt/format.h>

#include "core/art/FigureTable.h"
#include "core/popups/Message.h"
#include "core/state/Items.h"
#include "core/state/Values.h"
#include "platform/text/Terms.h"
#include "screens/ruler/costumes/ClothPopup.h"

SCENE_COMPONENT(ClothSlot, ClothID, ClothIcon, Frame, Lock, EquipingText, PutOn, Btn_OpenPopup)

namespace {

constexpr Colour kNotOwned{55 / 255.0f, 55 / 255.0f, 55 / 255.0f, 179 / 255.0f};

}  // namespace

bool ClothSlot::IsEquip() const {
    return DataStorageHandler::GetKingCostumeId() == ClothID;
}

void ClothSlot::ShowCloth() {
    const bool isOwned = DataStorageHandler::GetItemValue(ClothID) > 0;
    // The entry is used without a check, so FigureTable needs one for every costume that gets a
    // slot.
    ClothIcon->picture = FigureTable::Find(fmt::format("ruler/{}", ClothID))->standing;
    ClothIcon->colour = isOwned ? Colour() : kNotOwned;
    Get<Image>()->picture = isOwned ? fmt::format("ui/wardrobe-{}", ClothID) : "ui/wardrobe-empty";
    Frame->picture = isOwned ? "ui/dressing" : "ui/dressing-shadow";
    Lock->SetShown(!isOwned);
    EquipingText->SetShown(IsEquip());
    // An owned costume shows either this or EquipingText, never both.
    PutOn->SetShown(isOwned && !IsEquip());
}

void ClothSlot::Btn_OpenPopup() {
    if (DataStorageHandler::GetItemValue(ClothID) > 0)
        ClothPopup::Open(ClothID);
    else
        Message::Show(Terms::Find("Popup/Popup_DruvanInfoScene_NoThisCloth"));
}
