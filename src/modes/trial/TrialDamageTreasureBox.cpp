#include "modes/trial/TrialDamageTreasureBox.h"

#include "modes/trial/TrialChallengeInfoHandler.h"
#include "platform/text/Thousands.h"

SCENE_COMPONENT(TrialDamageTreasureBox, TreasureBoxImage, TreasureGoalText, TreasureBoxAnimation, RedPoint,
                Btn_GetReward)

namespace {

constexpr float kLastScale = 1.3f;

}  // namespace

void TrialDamageTreasureBox::SetTrialTreasureBoxInfo(const TrialDamageRewardInfo& info, bool isReached, bool isOpened,
                                                     bool isLast) {
    CanOpen = isReached && !isOpened;
    TreasureGoalText->text = WithThousands(info.RewardDamage);
    TreasureBoxImage->picture = isOpened ? "thing/open-chest" : "thing/chest";
    if (isLast) TreasureBoxImage->Object().SetScale(kLastScale);
    TreasureBoxAnimation->SetShown(CanOpen);
    RedPoint->SetShown(CanOpen);
}

void TrialDamageTreasureBox::Btn_GetReward() {
    if (CanOpen) TrialChallengeInfoHandler::Instance()->SetOrdealReward();
}
