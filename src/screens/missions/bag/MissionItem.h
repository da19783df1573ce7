/*
 * Declares a line of the mission bag that serves ordinary and beginner missions alike and
 * remembers enough of its record to act on a tap.
 */
#pragma once

#include "missions/records/Mission.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class GetItem;
class Slider;

/// A line of the mission bag. Its button claims the reward, or leads to where the mission is done.
class MissionItem : public Component {
public:
    Ref<Text> MissionInfo;
    Ref<Slider> MissionBarProgress;
    Ref<Text> BarProgressText;
    // The "::" is needed because the member has the same name as the class.
    Ref<::GetItem> GetItem;
    Picture StarImage;
    Ref<SceneObject> ClaimBtn;
    Ref<SceneObject> GoBtn;
    Ref<SceneObject> DoneMask;
    Ref<Image> ProgressFill;
    Colour DoingMissionColor;
    Colour CompleteMissionColor;

    void SetInfo(const Mission& mission);
    void SetInfo(const BeginnerMission& mission);

    void Btn_GetItem();

private:
    // Its body is in the .cpp, so it can only be used from there.
    template <class Record>
    void Fill(const Record& mission, BonusType newType, const MissionReward& reward);
    void SetProgress(int now, int goal);
    void SetMissionBG(RewardGetCheck check);
    void SetMissionReward(const MissionReward& reward);

    BonusType type{};
    int bonusId = 0;
    RewardGetCheck check{};
    SceneID place{};
};
