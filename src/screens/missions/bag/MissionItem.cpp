/*
 * Fills one line of the mission bag from either kind of mission record and answers its button.
 * Both SetInfo overloads meet in Fill, which keeps what a later tap needs. Btn_GetItem then claims
 * through MissionHandler or leads away through MissionPlaces.
 */
#include "screens/missions/bag/MissionItem.h"

#include <fmt/format.h>

#include "platform/text/Numbers.h"
#include "platform/ui/Slider.h"
#include "rewards/GetItem.h"
#include "screens/missions/MissionHandler.h"
#include "screens/missions/MissionPlaces.h"

SCENE_COMPONENT(MissionItem, MissionInfo, MissionBarProgress, BarProgressText, GetItem, StarImage, ClaimBtn, GoBtn,
                DoneMask, ProgressFill, DoingMissionColor, CompleteMissionColor, Btn_GetItem)

void MissionItem::SetInfo(const Mission& mission) {
    Fill(mission, mission.BonusType, mission.Reward);
}

void MissionItem::SetInfo(const BeginnerMission& mission) {
    Fill(mission, mission.Type, mission.Reward2);
}

// The fields that the two records name differently come in as arguments. `place` must be set
// before SetMissionBG, which reads it for GoBtn.
template <class Record>
void MissionItem::Fill(const Record& mission, BonusType newType, const MissionReward& reward) {
    type = newType;
    bonusId = mission.BonusID;
    place = mission.MoveSceneID;
    MissionInfo->text = mission.Text;
    SetProgress(mission.NowValue, mission.BonusValue);
    SetMissionBG(mission.GetCheck);
    SetMissionReward(reward);
}

void MissionItem::SetProgress(int now, int goal) {
    BarProgressText->text = fmt::format("{}/{}", now, goal);
    // A goal of 0 shows a full bar instead of dividing by zero. Without the casts 3 of 4 would
    // give 0, not 0.75.
    MissionBarProgress->SetValue(goal > 0 ? static_cast<float>(now) / static_cast<float>(goal) : 1);
}

void MissionItem::SetMissionBG(RewardGetCheck newCheck) {
    check = newCheck;
    // Claimable and Claimed both count as done and share a colour.
    const bool isDone = check != RewardGetCheck::Unachieved;
    ProgressFill->colour = isDone ? CompleteMissionColor : DoingMissionColor;
    ClaimBtn->SetShown(check == RewardGetCheck::Claimable);
    GoBtn->SetShown(!isDone && place != SceneID::_0_None);
    DoneMask->SetShown(check == RewardGetCheck::Claimed);
}

void MissionItem::SetMissionReward(const MissionReward& reward) {
    GetItem->Object().SetShown(reward.Type != MissionRewardType::None);
    if (reward.Type == MissionRewardType::Star) GetItem->SetPicture(StarImage, reward.Quantity);
    if (reward.Type == MissionRewardType::Item) GetItem->SetPresent(Numbers::IntOr(reward.ID), reward.Quantity);
    GetItem->SetTimes(reward.Quantity);
}

void MissionItem::Btn_GetItem() {
    MissionHandler* missions = MissionHandler::Instance();
    // A claimed line does nothing. The bag closes only if GoTo succeeded, so a locked place leaves
    // it open.
    if (check == RewardGetCheck::Claimable)
        missions->PHP_SetMissionInfo(type, std::to_string(bonusId));
    else if (check == RewardGetCheck::Unachieved && MissionPlaces::GoTo(place))
        missions->MissionBag->SetShown(false);
}
