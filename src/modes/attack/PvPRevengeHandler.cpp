/*
 * Asks the server for the raids on the player as soon as its scene starts, and keeps them both as
 * raw records and, where there is a list, as rows. The same component serves two scenes, so the
 * parts that one of them lacks are tested before use. The main scene waits for the bag to close
 * before it reminds the player. The way to revenge leads through session flags, which the hub
 * reads after the scene has changed.
 */
#include "modes/attack/PvPRevengeHandler.h"

#include "core/popups/Message.h"
#include "core/state/Values.h"
#include "flow/HubReturn.h"
#include "modes/FillRows.h"
#include "modes/attack/PvPDetailPlayerLoadingHandler.h"
#include "modes/attack/PvPHistoryInfo.h"
#include "modes/attack/PvPTarget.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/object/Scenes.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Unlocks.h"
#include "protocol/replies/Battles.h"
#include "rewards/GetItemPopup.h"
#include "rewards/TakeRewards.h"
#include "screens/missions/MissionHandler.h"

SCENE_COMPONENT(PvPRevengeHandler, PvPRevengePopup, HistoryRow, InfoListConent, RewardItemBtn, PvPInfoPopup,
                Btn_GetRewardItem, Btn_GoToRevenge, Btn_CloseMainSceneRevangePopup, Btn_OpenInfoPopup,
                Btn_CloseInfoPopup)

using namespace DataStorageHandler;

void PvPRevengeHandler::OnStart() {
    ServerRequest(URLCommon::URL_GetPvPHistory)
        .Success([this](const ServerReply& reply) { GetPvPHistoryResult(reply); })
        .Send(*this);
    if (PvPRevengePopup) MissionHandler::BagClosed().Subscribe(*this, &PvPRevengeHandler::Remind);
}

/// Once a day, as long as there is something to avenge.
void PvPRevengeHandler::Remind() {
    // Before the history has arrived the list is empty, so this returns without using up the day's
    // reminder.
    if (GetBossBattleStageNo() <= Unlocks::kRaids.stage || GetHasShowTodayPvPRevengePopup() || PvPHistoryInfos.empty())
        return;
    SetHasShowTodayPvPRevengePopup(true);
    PvPRevengePopup->SetShown(true);
}

void PvPRevengeHandler::GetPvPHistoryResult(const ServerReply& reply) {
    // Kept even where no list is drawn, because Remind looks here to see whether there was a raid.
    PvPHistoryInfos = SplitFilled(std::string(reply[RaidHistory::Raids]), ";");
    if (InfoListConent)
        FillRows<PvPHistoryInfo>(*InfoListConent, HistoryRow, reply[RaidHistory::Raids],
                                 [](PvPHistoryInfo& row, std::string_view raid) { row.SetPVPHistoryList(raid); });
    if (RewardItemBtn) RewardItemBtn->interactable = Numbers::Int(reply[RaidHistory::IsPrizeTaken]) == 0;
    PvPDetailPlayerLoadingHandler* hub = PvPDetailPlayerLoadingHandler::Instance();
    // The hub is tested first, so where there is none the wish to open the history is left for the
    // scene that has one.
    if (hub && PvPTarget::OpenRevengePopup.Take()) hub->OpenPvPHistoryPopup();
}

void PvPRevengeHandler::Btn_GetRewardItem() {
    // Locked before the request goes out, so a second tap can't ask for the same prize meanwhile;
    // a failure unlocks it again.
    RewardItemBtn->interactable = false;
    ServerRequest(URLCommon::URL_GetPvPHistoryReward)
        .Keep([](const ServerReply& reply) { TakeRewards::Heroes(reply[RaidPrize::HeroTotals]); })
        .Success([](const ServerReply& reply) {
            Grant grant;
            grant.AddHeroes(reply[RaidPrize::Heroes]);
            GetItemPopup::Show(std::move(grant));
        })
        .Any(Message::ShowRefusal)
        .Failure([this] { RewardItemBtn->interactable = true; })
        .Send(*this);
}

void PvPRevengeHandler::Btn_GoToRevenge() {
    // The first flag makes the hub open its PvP content, the second opens the history there once
    // GetPvPHistoryResult has run.
    HubReturn::isPvpUIBackBtnPressed = true;
    PvPTarget::OpenRevengePopup = true;
    Scenes::Load("BattleScene");
}

void PvPRevengeHandler::Btn_CloseMainSceneRevangePopup() {
    PvPRevengePopup->SetShown(false);
}

void PvPRevengeHandler::Btn_OpenInfoPopup() {
    PvPInfoPopup->SetShown(true);
}

void PvPRevengeHandler::Btn_CloseInfoPopup() {
    PvPInfoPopup->SetShown(false);
}
