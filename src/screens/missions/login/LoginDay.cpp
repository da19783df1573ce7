/*
 * Draws one day of the login calendar from its mission: the gift, its name, a figure if it is a
 * monster, and how far the claim is. The day keeps the mission because LoginBonus gathers the
 * claimable numbers from it.
 */
#include "screens/missions/login/LoginDay.h"

#include "core/BaseDataLoadingHandler.h"
#include "core/art/ScreenFigure.h"
#include "core/records/BaseData.h"
#include "core/state/Items.h"
#include "platform/text/Numbers.h"
#include "platform/text/Terms.h"
#include "platform/ui/Button.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"

SCENE_COMPONENT(LoginDay, RewardItem, DayText, Name, Figure, GetMask, FrameEffect)

namespace {

constexpr float kLargestZoom = 260;

/// None when the gift is something else.
std::shared_ptr<BaseData> MonsterIn(const MissionReward& gift) {
    // WholeMonster gives 0 for a gift that isn't a whole monster. Then, or without the base data,
    // there is no monster to show.
    const auto* kinds = BaseDataLoadingHandler::Instance();
    const int monster = ItemNumbers::WholeMonster(Numbers::IntOr(gift.ID), gift.Quantity);
    return monster != 0 && kinds ? kinds->GetMonsterBaseData(monster) : nullptr;
}

}  // namespace

void LoginDay::SetLoginDaysInfo(const ::Mission& mission) {
    Mission = mission;
    const int item = Numbers::IntOr(mission.Reward.ID);
    DayText->text = Terms::Fill("LoginBonus/Day", "xx", std::to_string(mission.BonusValue));
    RewardItem->SetPresent(item, mission.Reward.Quantity);
    RewardItem->SetTimes(mission.Reward.Quantity);
    const auto monster = MonsterIn(mission.Reward);
    Name->text = monster ? monster->Name : DataStorageHandler::GetItemInfo(item).InventoryName;
    // The days are drawn anew after a claim, so the former figure has to go before another is
    // made.
    Figure->DestroyChildren();
    if (monster && Figure->Size().x > 0)
        ScreenFigure::CreateFitting(*Figure, monster->PrefabAddress, Figure->Size(), kLargestZoom);
    GetMask->SetShown(mission.GetCheck == RewardGetCheck::Claimed);
    FrameEffect->SetShown(mission.GetCheck == RewardGetCheck::Claimable);
    Get<Button>()->interactable = mission.GetCheck == RewardGetCheck::Claimable;
}
