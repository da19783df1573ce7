/*
 * The banner that is tapped goes through the banners under TabContent, and each of them sets its
 * own picture, size, arrow and page by whether it is the chosen one.
 */
#include "tutorials/TutorialChooseTeamTab.h"

#include "platform/animation/Tween.h"

SCENE_COMPONENT(TutorialChooseTeamTab, TeamTabState, TabContent, TeamBG, DownArrow, TeamText, SelectImage,
                UnSelectImage, TeamPage, startSelected, Btn_Selected)

namespace {

constexpr float kScaleSeconds = 0.5f;

}  // namespace

void TutorialChooseTeamTab::OnStart() {
    // Set this on one banner only: each banner that has it deselects the others when it starts.
    if (startSelected) Btn_Selected();
}

void TutorialChooseTeamTab::SetIsSelectTab(bool selected) {
    isSelectTab = selected;
    TeamBG->picture = selected ? SelectImage : UnSelectImage;
    Tween::Scale(TeamBG->Object(), selected ? 1.0f : 0.9f, kScaleSeconds);
    TeamText->fontSize = selected ? 66.0f : 57.0f;
    DownArrow->SetShown(selected);
    TeamPage->SetShown(selected);
}

void TutorialChooseTeamTab::Btn_Selected() {
    SetOthersBool();
}

void TutorialChooseTeamTab::SetOthersBool() {
    for (SceneObject* child : TabContent->Children())
        if (auto* tab = child->Get<TutorialChooseTeamTab>()) tab->SetIsSelectTab(tab == this);
}
