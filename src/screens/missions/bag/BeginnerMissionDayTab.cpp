/*
 * Draws one day of the beginner's week as a tab and leaves the selecting to MissionHandler.
 */
#include "screens/missions/bag/BeginnerMissionDayTab.h"

#include "platform/ui/Button.h"
#include "screens/missions/MissionHandler.h"

SCENE_COMPONENT(BeginnerMissionDayTab, Day, SelectTab, LockUI, RedPoint, DayText, Btn_Selected)

void BeginnerMissionDayTab::OnCreate() {
    DayText->text = std::to_string(Day);
}

void BeginnerMissionDayTab::SetIsSelectTab(bool selected) {
    constexpr float kSelected = 48, kOther = 37;
    SelectTab->SetShown(selected);
    DayText->fontSize = selected ? kSelected : kOther;
}

void BeginnerMissionDayTab::LockDayTab(int currentDay) {
    // The current day itself is open: on day 3 the tabs 1 to 3 can be tapped, and 4 shows its lock
    // instead of its number.
    const bool isLocked = currentDay < Day;
    Get<Button>()->interactable = !isLocked;
    LockUI->SetShown(isLocked);
    DayText->Object().SetShown(!isLocked);
}

void BeginnerMissionDayTab::Btn_Selected() {
    MissionHandler::Instance()->SelectBeginnerMissionDayTab(Day);
}
