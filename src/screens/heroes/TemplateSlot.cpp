/*
 * Passes the template stored in the pressed button to the hero bag's manager.
 */
#include "screens/heroes/TemplateSlot.h"

#include "screens/heroes/EnemyBagManager.h"

SCENE_COMPONENT(TemplateSlot, TemplateState, BG, SelectBGSprite, UnSelectBGSprite, Btn_Selected)

void TemplateSlot::Btn_Selected() {
    EnemyBagManager::Instance()->ApplyTemplate(TemplateState);
}
