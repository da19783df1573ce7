/*
 * Sends the player to the shop with an errand that names the coins or the diamonds, and leaves
 * lives to LifeCalculateHandler if there is one.
 */
#include "flow/header/FrontUIPlus.h"

#include "core/LifeCalculateHandler.h"
#include "flow/Errand.h"
#include "platform/object/ClassInfo.h"

SCENE_COMPONENT(FrontUIPlus, Btn_PlusCoin, Btn_PlusDiamond, Btn_PlusLife)

void FrontUIPlus::Btn_PlusCoin() {
    Errand::Go("ShopScene", "Coins");
}
void FrontUIPlus::Btn_PlusDiamond() {
    Errand::Go("ShopScene", "Diamonds");
}

void FrontUIPlus::Btn_PlusLife() {
    if (auto* life = LifeCalculateHandler::Instance()) life->PlusLife();
}
