/*
 * Loads the scene GachaScene_New when the area's button is tapped.
 */
#include "screens/shop/GachaAreaSlot.h"

#include "platform/object/ClassInfo.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(GachaAreaSlot, Btn_DiamondGachaMain)

void GachaAreaSlot::Btn_DiamondGachaMain() {
    Scenes::Load("GachaScene_New");
}
