#pragma once

#include "missions/records/Mission.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// A reward along a bar of stars. The last one is the biggest.
class MissionTreasureBox : public Component {
public:
    Ref<Image> TreasureBoxImage;
    Ref<Text> TreasureGoalText;
    Ref<SceneObject> RedPoint;
    Picture Close_SmallTreasure;
    Picture Open_SmallTreasure;
    Picture Close_BigTreasure;
    Picture Open_BigTreasure;

    /// Opens the list of the day's rewards. With the premium pass its own reward decides about the red dot.
    void SetDaily(const Mission& step, RewardGetCheck premium, bool isLast);
    /// Is claimed by a tap.
    void SetBeginner(const BeginnerMission& step, bool isLast);

    void Btn_GetTreasure();

private:
    void SetLook(int goal, RewardGetCheck newCheck, bool isLast);
    void Shake();

    int beginnerBonusId = 0;
    RewardGetCheck check{};
};
