#pragma once

#include "screens/missions/MissionHandler.h"

/// One of the mission bag's pages.
class MissionTab : public Component {
public:
    ::MissionTabState MissionTabState{};
    /// The page.
    Ref<SceneObject> TabContent;
    Ref<SceneObject> SelectBg;
    Ref<SceneObject> RedPoint;

    void SetIsSelectTab(bool selected);
    void Btn_Selected();
};
