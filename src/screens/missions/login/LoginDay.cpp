#include "screens/missions/login/LoginDay.h"

#include "core/BaseDataLoadingHandler.h"
#include "core/state/Items.h"
#include "platform/text/Numbers.h"
#include "platform/text/Terms.h"
#include "platform/ui/Button.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"

SCENE_COMPONENT(LoginDay, RewardItem, DayText, Name, GetMask, FrameEffect)

namespace {

std::string NameOf(int item, int quantity) {
    const auto* kinds = BaseDataLoadingHandler::Instance();
    const int monster = ItemNumbers::WholeMonster(item, quantity);
    if (monster != 0 && kinds) return kinds->GetMonsterBaseData(monster)->Name;
    return DataStorageHandler::GetItemInfo(item).InventoryName;
}

}  // namespace

void LoginDay::SetLoginDaysInfo(const ::Mission& mission) {
    Mission = mission;
    const int item = Numbers::IntOr(mission.Reward.ID);
    DayText->text = Terms::Fill("LoginBonus/Day", "xx", std::to_string(mission.BonusValue));
    RewardItem->SetPresent(item, mission.Reward.Quantity);
    RewardItem->SetTimes(mission.Reward.Quantity);
    Name->text = NameOf(item, mission.Reward.Quantity);
    GetMask->SetShown(mission.GetCheck == RewardGetCheck::Claimed);
    FrameEffect->SetShown(mission.GetCheck == RewardGetCheck::Claimable);
    Get<Button>()->interactable = mission.GetCheck == RewardGetCheck::Claimable;
}
