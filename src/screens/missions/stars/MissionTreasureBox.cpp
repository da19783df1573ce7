/*
 * Shows one reward box on a bar of stars and handles the tap on it. SetDaily and SetBeginner share
 * SetLook for the picture, the goal, the red dot and the shaking; the beginner's id they leave
 * behind decides what a tap does.
 */
#include "screens/missions/stars/MissionTreasureBox.h"

#include "core/state/Values.h"
#include "platform/animation/Tween.h"
#include "screens/missions/MissionHandler.h"
#include "screens/missions/stars/PremiumPopup.h"

SCENE_COMPONENT(MissionTreasureBox, TreasureBoxImage, TreasureGoalText, RedPoint, Close_SmallTreasure,
                Open_SmallTreasure, Close_BigTreasure, Open_BigTreasure, Btn_GetTreasure)

namespace {

constexpr float kBigScale = 1.3f;

}  // namespace

void MissionTreasureBox::SetDaily(const Mission& step, RewardGetCheck premium, bool isLast) {
    SetLook(step.BonusValue, step.GetCheck, isLast);
    // Has to follow SetLook, whose red dot it replaces. The shaking still goes by the ordinary
    // reward.
    if (DataStorageHandler::GetPremiumPass()) RedPoint->SetShown(premium == RewardGetCheck::Claimable);
}

void MissionTreasureBox::SetBeginner(const BeginnerMission& step, bool isLast) {
    beginnerBonusId = step.BonusID;
    SetLook(step.BonusValue, step.GetCheck, isLast);
}

void MissionTreasureBox::SetLook(int goal, RewardGetCheck newCheck, bool isLast) {
    check = newCheck;
    TreasureGoalText->text = std::to_string(goal);
    if (check == RewardGetCheck::Claimed)
        TreasureBoxImage->picture = isLast ? Open_BigTreasure : Open_SmallTreasure;
    else
        TreasureBoxImage->picture = isLast ? Close_BigTreasure : Close_SmallTreasure;
    // The scale is never set back, so a box should not be reused for a step that is not the last.
    if (isLast) TreasureBoxImage->Object().SetScale(kBigScale);
    RedPoint->SetShown(check == RewardGetCheck::Claimable);
    if (check == RewardGetCheck::Claimable) Shake();
}

void MissionTreasureBox::Shake() {
    SceneObject& box = TreasureBoxImage->Object();
    // Starts at one end of the swing, so that it goes from -7 to 7 and back instead of from
    // upright to one side.
    box.SetRotation(-7);
    Tween::Rotation(box, 7, 0.18f).Ease(Ease::InOutSine).BackAndForth().OnRealTime();
}

void MissionTreasureBox::Btn_GetTreasure() {
    // Only SetBeginner sets the id, so 0 marks a daily box, which opens the list whatever its
    // state.
    if (beginnerBonusId == 0)
        PremiumPopup::Open();
    else if (check == RewardGetCheck::Claimable)
        MissionHandler::Instance()->PHP_SetMissionInfo(BonusType::Mission, std::to_string(beginnerBonusId));
}
