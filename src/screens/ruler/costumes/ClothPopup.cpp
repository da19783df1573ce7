#include "screens/ruler/costumes/ClothPopup.h"

#include <fmt/format.h>

#include "core/DataStorageHandler.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "platform/ui/Button.h"
#include "screens/ruler/costumes/DruvanClothHandler.h"

SCENE_COMPONENT(ClothPopup, Panel, ClothImage_Popup, ClothName_popup, ClothInfoText_Popup, EquipBtn, EquipBtnText,
                Btn_EquipCloth, Btn_ClosePopup)

void ClothPopup::Open(int costume) {
    auto* popup = Templates::Create("costume-info", *PopUpManager::Instance()->TargetCanvas).Get<ClothPopup>();
    popup->SetClothPopup(costume);
    PopupMotion::Open(*popup->Panel);
}

void ClothPopup::SetClothPopup(int costume) {
    constexpr Colour kGrey{200 / 255.0f, 200 / 255.0f, 200 / 255.0f, 1};
    ClothID = costume;
    const Inventory item = DataStorageHandler::GetItemInfo(costume);
    ClothImage_Popup->picture = fmt::format("portrait/ruler/{}", costume);
    ClothName_popup->text = item.InventoryName;
    ClothInfoText_Popup->text = item.ItemDescript;
    const bool isWorn = DataStorageHandler::GetKingCostumeId() == costume;
    EquipBtn->interactable = !isWorn;
    EquipBtnText->term = isWorn ? "DruvanInfoScene/DruvanInfoScene_Cloth_IsWearThisCloth"
                                : "DruvanInfoScene/DruvanInfoScene_Cloth_WearCloth";
    if (isWorn) EquipBtnText->colour = kGrey;
}

void ClothPopup::Btn_EquipCloth() {
    EquipBtn->interactable = false;
    DruvanClothHandler::Instance()->Wear(
        ClothID,
        [popup = Ref<ClothPopup>(this)] {
            if (popup) popup->Btn_ClosePopup();
        },
        [button = EquipBtn] {
            if (button) button->interactable = true;
        });
}

void ClothPopup::Btn_ClosePopup() {
    PopupMotion::Close(*Panel, [this] { Object().Destroy(); });
}
