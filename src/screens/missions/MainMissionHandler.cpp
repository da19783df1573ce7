/*
 * Shows the first main mission that is unachieved or claimable. The reply to its own request and
 * the list from a claim both pass through SetList, which replaces the list and redraws the banner.
 * A tap claims the reward through MissionHandler or leads to the mission's place, depending on
 * GetCheck.
 */
#include "screens/missions/MainMissionHandler.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/state/Values.h"
#include "flow/Shown.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Numbers.h"
#include "platform/ui/Slider.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"
#include "screens/missions/MissionHandler.h"
#include "screens/missions/MissionPlaces.h"

SCENE_COMPONENT(MainMissionHandler, MainMissionButton, ProgressBar, Fill, MissionTitle, MissionProgressText, RewardItem,
                CanGetRewardFrame, DoingMissionColor, CompleteMissionColor, Btn_GetReward)

namespace {

bool IsCurrent(const MainMission& mission) {
    return mission.GetCheck == RewardGetCheck::Unachieved || mission.GetCheck == RewardGetCheck::Claimable;
}

}  // namespace

void MainMissionHandler::OnStart() {
    GetMainMissionInfo();
}

void MainMissionHandler::GetMainMissionInfo() {
    // Until the reply comes, CheackMainMissionAllComplete returns true because the list is empty;
    // the banner isn't redrawn before SetList.
    mainbonus_info_list.clear();
    ServerRequest(URLCommon::URL_GetMainMissionInfo)
        .Success([this](const ServerReply& reply) { SetList(reply.Only()); })
        .Send(*this);
}

void MainMissionHandler::SetList(std::string_view text) {
    mainbonus_info_list = text.empty() ? std::vector<::MainMission>() : ::MainMission::ReadList(text);
    SetMainMissionInfo();
}

bool MainMissionHandler::CheackMainMissionAllComplete() const {
    // The test for an empty list has to come first, as front() needs an entry. A first entry with
    // BonusID 0 counts as no mission.
    return mainbonus_info_list.empty() || mainbonus_info_list.front().BonusID == 0 ||
           std::ranges::none_of(mainbonus_info_list, IsCurrent);
}

void MainMissionHandler::SetMainMissionInfo() {
    Show(MainMissionButton, !CheackMainMissionAllComplete());
    if (CheackMainMissionAllComplete()) return;

    // The return above ensures that there is a match to dereference. The mission is copied, so the
    // banner and its button still have it while the list is cleared for a new request.
    MainMission = *std::ranges::find_if(mainbonus_info_list, IsCurrent);
    const bool isReached = MainMission.GetCheck == RewardGetCheck::Claimable;
    Show(CanGetRewardFrame, isReached);
    Fill->colour = isReached ? CompleteMissionColor : DoingMissionColor;
    MissionTitle->text = MainMission.Text;
    MissionProgressText->text = fmt::format("{}/{}", MainMission.NowValue, MainMission.BonusValue);
    // A BonusValue of 0 would make the range empty, so it ends at 1 or more.
    ProgressBar->SetRange(0, static_cast<float>(std::max(MainMission.BonusValue, 1)));
    ProgressBar->SetValue(static_cast<float>(MainMission.NowValue));

    const int item = Numbers::IntOr(MainMission.RewardID);
    RewardItem->SetPresent(item, MainMission.RewardQuantity);
    if (item == ItemNumbers::kSecondFloor || item == ItemNumbers::kThirdFloor) RewardItem->Quantity->text.clear();
}

void MainMissionHandler::Btn_GetReward() {
    if (MainMission.GetCheck == RewardGetCheck::Claimable)
        return MissionHandler::Instance()->PHP_SetMissionInfo(BonusType::MainMission,
                                                              std::to_string(MainMission.BonusID));
    // In the remaining states a tap does nothing.
    if (MainMission.GetCheck != RewardGetCheck::Unachieved) return;
    if (!DataStorageHandler::GetHasFirstClickMainMission()) DataStorageHandler::SetHasFirstClickMainMission();
    MissionPlaces::GoTo(MainMission.MoveSceneID);
}
