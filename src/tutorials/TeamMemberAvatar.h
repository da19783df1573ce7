#pragma once

#include "platform/animation/Animator.h"
#include "platform/object/SceneObject.h"

/// A member of a starter team. The tapped one stands in front.
class TeamMemberAvatar : public Component {
public:
    int MonsterNo = 0;
    Ref<SceneObject> SelectMask;
    Ref<SceneObject> UnSelectMask;
    Ref<Animator> Monster;

    bool IsSelectTab() const { return isSelectTab; }
    void SetIsSelectTab(bool selected);
    /// The monster shows how it strikes.
    void Btn_Selected();

private:
    bool isSelectTab = false;
};
