/*
 * A tap goes through the avatars under the same parent, marks the tapped one and unmarks the
 * others, then hands MonsterNo to the StarterTeam above them.
 */
#include "tutorials/TeamMemberAvatar.h"

#include "platform/animation/Tween.h"
#include "tutorials/StarterTeam.h"

SCENE_COMPONENT(TeamMemberAvatar, MonsterNo, SelectMask, UnSelectMask, Monster, Btn_Selected)

namespace {

constexpr float kSeconds = 0.5f;

}  // namespace

void TeamMemberAvatar::SetIsSelectTab(bool selected) {
    isSelectTab = selected;
    SelectMask->SetShown(selected);
    UnSelectMask->SetShown(!selected);
    Tween::Scale(Object(), selected ? 1 : 0.76f, kSeconds);
    Tween::AnchoredY(Object(), selected ? -60 : -92.5f, kSeconds);
}

void TeamMemberAvatar::Btn_Selected() {
    // This avatar is among the children too, so one pass both selects it and clears the former
    // choice.
    for (SceneObject* child : Object().Parent()->Children())
        if (auto* avatar = child->Get<TeamMemberAvatar>()) avatar->SetIsSelectTab(avatar == this);
    Monster->SetTrigger("attack");
    Object().GetInParents<StarterTeam>()->ShowMonster(MonsterNo);
}
