/*
 * Sends the coin and diamond buttons to their shop areas, and the life button to
 * LifeCalculateHandler, doing nothing when that has no instance.
 */
#include "screens/shop/FrontUIPlus.h"

#include "platform/object/ClassInfo.h"
#include "screens/shop/ShopScreen.h"
#include "wallet/LifeCalculateHandler.h"

SCENE_COMPONENT(FrontUIPlus, Btn_PlusCoin, Btn_PlusDiamond, Btn_PlusLife)

void FrontUIPlus::Btn_PlusCoin() {
    ShopScreen::Visit("Coins");
}
void FrontUIPlus::Btn_PlusDiamond() {
    ShopScreen::Visit("Diamonds");
}

void FrontUIPlus::Btn_PlusLife() {
    if (auto* life = LifeCalculateHandler::Instance()) life->PlusLife();
}
