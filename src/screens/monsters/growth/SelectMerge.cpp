/*
 * Passes a tap on a recipe entry up to its MonsterMerge, which finds the recipe by the entry's
 * place among its siblings.
 */
#include "screens/monsters/growth/SelectMerge.h"

#include "cards/MonsterAvatar.h"
#include "core/SoundBase.h"
#include "screens/monsters/growth/MonsterMerge.h"

SCENE_COMPONENT(SelectMerge, NewMonsterAvatar, Chosen, Btn_SelectThisWay)

void SelectMerge::Btn_SelectThisWay() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    Object().GetInParents<MonsterMerge>()->SelectWay(Object());
}
