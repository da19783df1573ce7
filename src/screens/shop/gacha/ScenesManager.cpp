/*
 * Loads a fixed scene for each button; the methods share no state, and the scene names must match
 * those that Scenes knows.
 */
#include "screens/shop/gacha/ScenesManager.h"

#include "platform/object/Scenes.h"

SCENE_COMPONENT(ScenesManager, Btn_OneDiamondGacha, Btn_TenDiamondGacha, Btn_GachaMain, Btn_Shop)

void ScenesManager::Btn_OneDiamondGacha() {
    Scenes::Load("OneDiamondGachaResultScene");
}
void ScenesManager::Btn_TenDiamondGacha() {
    Scenes::Load("TenDiamondGachaResultScene");
}
void ScenesManager::Btn_GachaMain() {
    Scenes::Load("GachaScene_New");
}
void ScenesManager::Btn_Shop() {
    Scenes::Load("ShopScene");
}
