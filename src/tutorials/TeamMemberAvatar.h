#pragma once

#include "platform/object/SceneObject.h"

/// A member of a starter team. The tapped one stands in front.
class TeamMemberAvatar : public Component {
public:
    int MonsterNo = 0;
    Ref<SceneObject> SelectMask;
    Ref<SceneObject> UnSelectMask;

    bool IsSelectTab() const { return isSelectTab; }
    void SetIsSelectTab(bool selected);
    void Btn_Selected();

private:
    bool isSelectTab = false;
};
