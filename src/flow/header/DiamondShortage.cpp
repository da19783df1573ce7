/*
 * Asks whether the player wants to visit the shop for diamonds and takes him there if he agrees.
 * Both popup instances must exist by then.
 */
#include "flow/header/DiamondShortage.h"

#include "flow/popups/PopUpManager.h"
#include "flow/popups/PopUpTemplate.h"
#include "platform/text/Terms.h"
#include "shop/ShopScreen.h"

void AskToVisitShop() {
    PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->MakeSurePopUp(
        Terms::Fill("Popup/AddLife_DiamondNotEnough", "xx", Terms::Find("ShopScene/ShopScene_Diamond")),
        [] { ShopScreen::Visit("Diamonds"); }, {}));
}
