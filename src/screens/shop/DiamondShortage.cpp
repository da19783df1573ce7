/*
 * Asks through a confirmation popup whether to go for diamonds. Whether a battle is running is
 * tested when the player agrees, not when the question appears.
 */
#include "screens/shop/DiamondShortage.h"

#include "combat/BattleRoster.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "platform/text/Terms.h"
#include "screens/shop/DiamondOffers.h"
#include "screens/shop/ShopScreen.h"

void AskToVisitShop() {
    PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->MakeSurePopUp(
        Terms::Fill("Popup/AddLife_DiamondNotEnough", "xx", Terms::Find("ShopScene/ShopScene_Diamond")),
        [] { BattleRoster::Current() ? DiamondOffers::Open() : ShopScreen::Visit("Diamonds"); }, {}));
}
