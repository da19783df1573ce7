#pragma once

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// A day of the beginner's week. Days to come are locked.
class BeginnerMissionDayTab : public Component {
public:
    int Day = 1;
    Ref<SceneObject> SelectTab;
    Ref<SceneObject> LockUI;
    Ref<SceneObject> RedPoint;
    Ref<Text> DayText;

    void OnCreate() override;
    void SetIsSelectTab(bool selected);
    void LockDayTab(int currentDay);
    void Btn_Selected();
};
