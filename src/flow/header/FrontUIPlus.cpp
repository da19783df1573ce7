#include "flow/header/FrontUIPlus.h"

#include "core/LifeCalculateHandler.h"
#include "core/SoundBase.h"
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

void FrontUIPlus::VisitDiamonds() {
    GoToShop(isPlusDiamondBtnPressed);
}

void FrontUIPlus::Btn_PlusCoin() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    GoToShop(isPlusCoinBtnPressed);
}
void FrontUIPlus::Btn_PlusDiamond() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    VisitDiamonds();
}

void FrontUIPlus::Btn_PlusLife() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    if (auto* life = LifeCalculateHandler::Instance()) life->PlusLife();
}
