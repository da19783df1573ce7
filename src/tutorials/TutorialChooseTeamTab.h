#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

enum class TeamTabState { TeamA, TeamB, TeamC };

/// The banner of one of the starter teams. The chosen one is larger and shows its members below.
class TutorialChooseTeamTab : public Component {
public:
    ::TeamTabState TeamTabState{};
    /// Its children are the banners.
    Ref<SceneObject> TabContent;
    Ref<Image> TeamBG;
    Ref<SceneObject> DownArrow;
    Ref<Text> TeamText;
    Picture SelectImage;
    Picture UnSelectImage;
    /// Everything about the team, shown while it is chosen.
    Ref<SceneObject> TeamPage;
    bool startSelected = false;

    void OnStart() override;

    bool IsSelectTab() const { return isSelectTab; }
    void SetIsSelectTab(bool selected);
    void Btn_Selected();

private:
    void SetOthersBool();

    bool isSelectTab = false;
};
