/*
 * Draws one chest in its state and passes a press on to the trial's screen, which makes the claim
 * and then builds the chests anew.
 */
#include "modes/trial/TrialDamageTreasureBox.h"

#include <fmt/format.h>

#include "modes/trial/TrialChallengeInfoHandler.h"
#include "platform/text/Thousands.h"

SCENE_COMPONENT(TrialDamageTreasureBox, TreasureBoxImage, TreasureGoalText, TreasureBoxAnimation, RedPoint,
                Btn_GetReward)

void TrialDamageTreasureBox::SetTrialTreasureBoxInfo(const TrialDamageRewardInfo& info, bool isReached, bool isOpened,
                                                     int rank) {
    CanOpen = isReached && !isOpened;
    TreasureGoalText->text = WithThousands(info.RewardDamage);
    // An opened chest of rank 3 gives "thing/open-gift-chest-3".
    TreasureBoxImage->picture = fmt::format("thing/{}gift-chest-{}", isOpened ? "open-" : "", rank);
    TreasureBoxAnimation->SetShown(CanOpen);
    RedPoint->SetShown(CanOpen);
}

void TrialDamageTreasureBox::Btn_GetReward() {
    // The claim names no chest, so one press is for all that are ready.
    if (CanOpen) TrialChallengeInfoHandler::Instance()->SetOrdealReward();
}
