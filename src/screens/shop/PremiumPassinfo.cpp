/*
 * Shows the premium pass as either for sale or already owned, and starts its purchase.
 * SetPopupInfo derives the whole state from the stored pass, so it serves both the first display
 * and the refresh after a purchase is granted.
 */
#include "screens/shop/PremiumPassinfo.h"

#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Values.h"
#include "platform/ui/Button.h"
#include "shop/services/InAppPurchaseController.h"
#include "shop/services/Products.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(PremiumPassinfo, Panel, BuyBtn, BtnTitleText, BtnSecondText, Btn_BuyPremiumPass, Btn_ClosePopup)

namespace {

constexpr std::string_view kPrice = "250";

}  // namespace

void PremiumPassinfo::Open() {
    // While one window exists another call does nothing, so quick taps don't stack windows.
    if (!isInitialized()) Templates::Create("premium-pass", *PopUpManager::Instance()->TargetCanvas);
}

void PremiumPassinfo::OnStart() {
    SetPopupInfo();
    PopupMotion::Open(*Panel);
    // The product isn't looked at: a grant of something else merely redraws the same state.
    InAppPurchaseController::Granted().Subscribe(*this, [this](int, const ServerReply&) { SetPopupInfo(); });
}

void PremiumPassinfo::SetPopupInfo() {
    const bool isOwned = GetPremiumPass();
    // An owned pass can't be bought again from here; its button shows the remaining days instead
    // of the price.
    BuyBtn->interactable = !isOwned;
    if (isOwned) {
        BtnTitleText->text = Terms::Fill("MainScene/MainScene_PremiumPassPopup_RemainDay", "xx",
                                         std::to_string(GetPremiumPassLimitDate()));
        BtnSecondText->text = Terms::Find("MainScene/MainScene_FrontUI_AlreadyBuyPremiumPass");
    } else {
        BtnTitleText->text = Terms::Find("ShopScene/ShopScene_PriceIcon") + std::string(kPrice);
        BtnSecondText->text = Terms::Find("MainScene/MainScene_PremiumPassPopup_BuyBtn");
    }
}

void PremiumPassinfo::Btn_BuyPremiumPass() {
    if (auto* store = InAppPurchaseController::Instance()) store->PurchaseStart(Products::kPremiumPass);
}

void PremiumPassinfo::Btn_ClosePopup() {
    PopupMotion::Close(*Panel, [this] { Object().Destroy(); });
}
