/*
 * Shows one costume in a popup and asks the wardrobe to put it on. SetClothPopup draws everything
 * from the current state, so it can run again whenever stored data changes, a request is sent or
 * one fails. Only success closes the popup by itself.
 */
#include "screens/ruler/costumes/ClothPopup.h"

#include <fmt/format.h>

#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Items.h"
#include "net/ServerRequest.h"
#include "platform/ui/Button.h"
#include "ruler/KingStatus.h"
#include "screens/ruler/costumes/DruvanClothHandler.h"

SCENE_COMPONENT(ClothPopup, Panel, ClothImage_Popup, ClothName_popup, ClothInfoText_Popup, EquipBtn, EquipBtnText,
                Btn_EquipCloth, Btn_ClosePopup)

void ClothPopup::Open(int costume) {
    auto* popup = Templates::Create("costume-info", *PopUpManager::Instance()->TargetCanvas).Get<ClothPopup>();
    popup->ClothID = costume;
    // Must be read before SetClothPopup, which may turn the text grey; otherwise grey would be
    // kept as the usual colour.
    popup->usualColour = popup->EquipBtnText->colour;
    popup->SetClothPopup();
    ServerRequest::Stored().Subscribe(*popup, &ClothPopup::SetClothPopup);
    PopupMotion::Open(*popup->Panel);
}

void ClothPopup::SetClothPopup() {
    constexpr Colour kGrey{200 / 255.0f, 200 / 255.0f, 200 / 255.0f, 1};
    const Inventory item = DataStorageHandler::GetItemInfo(ClothID);
    ClothImage_Popup->picture = fmt::format("likeness/{}", ClothID);
    ClothName_popup->text = item.InventoryName;
    ClothInfoText_Popup->text = item.ItemDescript;
    // Goes by the costume asked for, whereas ClothSlot goes by the stored one.
    const bool isWorn = KingStatus::Instance()->AskedCostume() == ClothID;
    EquipBtn->interactable = !isWorn;
    EquipBtnText->term = isWorn ? "DruvanInfoScene/DruvanInfoScene_Cloth_IsWearThisCloth"
                                : "DruvanInfoScene/DruvanInfoScene_Cloth_WearCloth";
    EquipBtnText->colour = isWorn ? kGrey : usualColour;
}

void ClothPopup::Btn_EquipCloth() {
    // The player may close the popup before the answer comes, so both callbacks check that it
    // still exists.
    const Ref<ClothPopup> popup(this);
    DruvanClothHandler::Instance()->Wear(
        ClothID,
        [popup] {
            if (popup) popup->Btn_ClosePopup();
        },
        [popup] {
            if (popup) popup->SetClothPopup();
        });
    SetClothPopup();
}

void ClothPopup::Btn_ClosePopup() {
    // Destroyed in the callback, since the panel is still needed for the motion.
    PopupMotion::Close(*Panel, [this] { Object().Destroy(); });
}
