/*
 * Passes a tap on to the menu, which then calls SetIsSelectTab on every tab. The tab doesn't mark
 * itself, so the others are reset in the same pass.
 */
#include "screens/stages/choice/ChallengeStageTab.h"

#include "screens/stages/choice/ChallengeStageHandler.h"

SCENE_COMPONENT(ChallengeStageTab, ChallengeStageState, TabText, Btn_Selected)

namespace {

constexpr float kSelectedFont = 55;
constexpr float kOtherFont = 49;

}  // namespace

void ChallengeStageTab::SetIsSelectTab(bool selected) {
    isSelectTab = selected;
    TabText->fontSize = selected ? kSelectedFont : kOtherFont;
}

void ChallengeStageTab::Btn_Selected() {
    if (ChallengeStageHandler* menu = ChallengeStageHandler::Instance()) menu->SelectTab(ChallengeStageState);
}
