/*
 * Shows or hides a page together with its tab's background, and hands taps on to MissionHandler.
 */
#include "screens/missions/bag/MissionTab.h"

SCENE_COMPONENT(MissionTab, MissionTabState, TabContent, SelectBg, RedPoint, Btn_Selected)

void MissionTab::SetIsSelectTab(bool selected) {
    SelectBg->SetShown(selected);
    TabContent->SetShown(selected);
}

void MissionTab::Btn_Selected() {
    MissionHandler::Instance()->SelectTab(MissionTabState);
}
