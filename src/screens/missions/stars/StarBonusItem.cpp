/*
 * Fills one row of the star rewards: the goal with its ordinary reward, and the premium reward
 * beside it. Both sides share SetRewardItemIcon, which picks the picture and writes a shortened
 * quantity.
 */
#include "screens/missions/stars/StarBonusItem.h"

#include <fmt/format.h>

#include "platform/text/Numbers.h"
#include "rewards/GetItem.h"

SCENE_COMPONENT(StarBonusItem, StarGoalText, StarGoalImage, Dot, SelectBonusItem, Normal_RewardItem,
                Normal_RewardItemGetMask, Premium_RewardItem, Premium_RewardItemGetMask, Premium_Lock, AchieveStarGoal,
                UnachieveStarGoal, RandomItem)

namespace {

constexpr std::string_view kAnyCrystal = "14-15-16";

}  // namespace

void StarBonusItem::SetNormal(const Mission& step, bool isSelected) {
    // Claimable and claimed steps both count as reached; PremiumPopup scrolls by this.
    isReached = step.GetCheck != RewardGetCheck::Unachieved;
    StarGoalText->text = std::to_string(step.BonusValue);
    StarGoalImage->picture = isReached ? AchieveStarGoal : UnachieveStarGoal;
    SelectBonusItem->SetShown(isSelected);
    Normal_RewardItemGetMask->SetShown(step.GetCheck == RewardGetCheck::Claimed);
    SetRewardItemIcon(*Normal_RewardItem, step.Reward);
}

void StarBonusItem::SetPremium(const Mission& step, bool hasPremiumPass) {
    Premium_RewardItemGetMask->SetShown(step.GetCheck == RewardGetCheck::Claimed);
    Premium_Lock->SetShown(!hasPremiumPass);
    SetRewardItemIcon(*Premium_RewardItem, step.Reward);
}

void StarBonusItem::SetRewardItemIcon(GetItem& icon, const MissionReward& reward) const {
    // This id names several items and is no single number, so it is compared as text and gets a
    // picture of its own.
    if (reward.ID == kAnyCrystal)
        icon.SetPicture(RandomItem, reward.Quantity);
    else
        icon.SetItem(Numbers::IntOr(reward.ID), reward.Quantity);
    // Comes after the icon is set, so that the shortened text is the one that stays.
    icon.SetQuantityText(StarQuantityText(reward.Quantity));
}

std::string StarQuantityText(int quantity) {
    if (quantity < 1000) return fmt::format("X{}", quantity);
    if (quantity >= 100'000) return fmt::format("X{}K", quantity / 1000);
    // Rounds to the nearest tenth of a thousand: 1449 gives 14 and "X1.4K", 1450 gives 15 and
    // "X1.5K". From 100,000 on, the rest is cut off instead.
    const int tenths = (quantity + 50) / 100;
    return fmt::format("X{}.{}K", tenths / 10, tenths % 10);
}
