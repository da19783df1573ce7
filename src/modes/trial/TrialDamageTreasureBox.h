#pragma once

#include "modes/trial/TrialRecords.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// A chest of the daily trial: closed, ready to be opened, or empty. The last one of the row is bigger.
class TrialDamageTreasureBox : public Component {
public:
    Ref<Image> TreasureBoxImage;
    Ref<Text> TreasureGoalText;
    /// Shines behind a chest that can be opened.
    Ref<SceneObject> TreasureBoxAnimation;
    Ref<SceneObject> RedPoint;

    void SetTrialTreasureBoxInfo(const TrialDamageRewardInfo& info, bool isReached, bool isOpened, bool isLast);

    void Btn_GetReward();

private:
    bool CanOpen = false;
};
