/*
 * Declares a row for one step of star rewards, which PremiumPopup creates and fills, and the text
 * form of its quantities. The row keeps only whether its step is reached.
 */
#pragma once

#include <string>

#include "missions/records/Mission.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class GetItem;

/// A step of the day's star rewards.
class StarBonusItem : public Component {
public:
    Ref<Text> StarGoalText;
    Ref<Image> StarGoalImage;
    /// Leads here from the step before.
    Ref<SceneObject> Dot;
    Ref<SceneObject> SelectBonusItem;
    Ref<GetItem> Normal_RewardItem;
    Ref<SceneObject> Normal_RewardItemGetMask;
    Ref<GetItem> Premium_RewardItem;
    Ref<SceneObject> Premium_RewardItemGetMask;
    // Depends on the pass alone, whether or not the step is reached.
    Ref<SceneObject> Premium_Lock;
    Picture AchieveStarGoal;
    Picture UnachieveStarGoal;
    Picture RandomItem;

    void SetNormal(const Mission& step, bool isSelected);
    // Is not called when the step has no premium counterpart; that side then keeps its previous
    // look.
    void SetPremium(const Mission& step, bool hasPremiumPass);
    bool IsReached() const { return isReached; }

private:
    void SetRewardItemIcon(GetItem& icon, const MissionReward& reward) const;

    // Set by SetNormal, so IsReached tells nothing before that call.
    bool isReached = false;
};

/// "X500", "X1.5K", "X100K"
std::string StarQuantityText(int quantity);
