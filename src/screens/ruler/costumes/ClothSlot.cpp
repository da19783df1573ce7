#include "screens/ruler/costumes/ClothSlot.h"

#include <fmt/format.h>

#include "core/popups/Message.h"
#include "core/state/Items.h"
#include "core/state/Values.h"
#include "platform/text/Terms.h"
#include "screens/ruler/costumes/ClothPopup.h"

SCENE_COMPONENT(ClothSlot, ClothID, Silhouette, ClothIcon, EquipingText, Btn_OpenPopup)

namespace {

constexpr Colour kNotOwned{55 / 255.0f, 55 / 255.0f, 55 / 255.0f, 179 / 255.0f};

}  // namespace

bool ClothSlot::IsEquip() const {
    return DataStorageHandler::GetKingCostumeId() == ClothID;
}

void ClothSlot::ShowCloth() {
    ClothIcon->picture = fmt::format("portrait/ruler/{}", ClothID);
    const bool isOwned = DataStorageHandler::GetItemValue(ClothID) > 0;
    Silhouette->picture = ClothIcon->picture;
    ClothIcon->colour = isOwned ? Colour() : kNotOwned;
    Silhouette->Object().SetShown(!isOwned);
    Get<Image>()->picture = isOwned ? "ui/dressing" : "ui/dressing-shadow";
    EquipingText->SetShown(IsEquip());
}

void ClothSlot::Btn_OpenPopup() {
    if (DataStorageHandler::GetItemValue(ClothID) > 0)
        ClothPopup::Open(ClothID);
    else
        Message::Show(Terms::Find("Popup/Popup_DruvanInfoScene_NoThisCloth"));
}
