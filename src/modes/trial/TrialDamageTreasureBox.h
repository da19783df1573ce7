#pragma once

#include "modes/trial/TrialRecords.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// A chest of the daily trial: closed, ready to be opened, or empty.
class TrialDamageTreasureBox : public Component {
public:
    /// The highest rank of a chest; the plainest has 1.
    static constexpr int kRichest = 5;

    Ref<Image> TreasureBoxImage;
    Ref<Text> TreasureGoalText;
    /// Shines behind a chest that can be opened.
    Ref<SceneObject> TreasureBoxAnimation;
    Ref<SceneObject> RedPoint;

    void SetTrialTreasureBoxInfo(const TrialDamageRewardInfo& info, bool isReached, bool isOpened, int rank);

    void Btn_GetReward();

private:
    bool CanOpen = false;
};
