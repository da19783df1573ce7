#include "flow/header/FrontUIPlus.h"

#include "core/LifeCalculateHandler.h"
#include "flow/ClosedPlaces.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(FrontUIPlus, Btn_PlusCoin, Btn_PlusDiamond, Btn_PlusLife)

namespace {

void GoToShop(bool& wish) {
    if (ClosedPlaces::Refuse("ShopScene")) return;
    wish = true;
    if (Scenes::ActiveName() != "ShopScene") Scenes::Load("ShopScene");
}

}  // namespace

void FrontUIPlus::Btn_PlusCoin() {
    GoToShop(isPlusCoinBtnPressed);
}
void FrontUIPlus::Btn_PlusDiamond() {
    GoToShop(isPlusDiamondBtnPressed);
}

void FrontUIPlus::Btn_PlusLife() {
    if (auto* life = LifeCalculateHandler::Instance()) life->PlusLife();
}
