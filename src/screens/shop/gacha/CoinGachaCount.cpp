/*
 * Shows the level and progress of the draws and hands out the rewards for completed levels one by
 * one. The server's counters are stored first, then ShowGachaCountInfo derives level, count, bar,
 * cost and dot from them. ClaimNextBonus asks for one reward, OpenTreasureBox plays its steps and
 * then calls ClaimNextBonus again, until nothing is claimable. isClaiming keeps two such chains
 * from running at once.
 */
#include "screens/shop/gacha/CoinGachaCount.h"

#include <algorithm>

#include "core/state/Reconciliation.h"
#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "platform/ui/Slider.h"
#include "protocol/DrawRules.h"
#include "protocol/ItemNumbers.h"
#include "protocol/ReadCoinGachaCSV.h"
#include "protocol/replies/Shop.h"
#include "rewards/GetItemPopup.h"
#include "screens/shop/gacha/GachaLevelUpPopup.h"
#include "screens/shop/gacha/GachaRate.h"
#include "shop/gacha/GachaCounters.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(CoinGachaCount, GachaLevelText, GachaLevelBar, GachaCountBarImage, GachaCountBarText,
                GuaranteedGachaButtomBG, GuaranteedGachaCountText, RewardDot, BlackScreen, LevelUpTreasureBox,
                LevelUpPopup, Btn_OpenGachaRarePopup)

namespace {

constexpr float kFirstClaimSeconds = 0.2f;
constexpr float kChestSeconds = 3;

Grant TakeBonus(const ServerReply& reply) {
    Grant grant;
    grant.AddRewards(reply[DrawBonus::Rewards]);
    ServerDataCheck_SetRewardItemQuantity(reply[DrawBonus::Rewards], reply[DrawBonus::RewardTotals], true);
    const auto level = Split(std::string_view(reply[DrawBonus::Level]), ",");
    // The text holds a flag and a level: "1,4" sets level 4, while another flag leaves the level
    // as it is.
    if (level.front() == "1") SetGachaLevel(Numbers::Int(level.at(1)));
    return grant;
}

}  // namespace

void CoinGachaCount::OnStart() {
    // Closing the book starts the claims that had to wait for the player's first look into it.
    GachaRate::Instance()->Closed.Subscribe(*this, [this] { ClaimNextBonus(); });
    PHP_GetGachaMissionInfo();
}

void CoinGachaCount::PHP_GetGachaMissionInfo() {
    // ShowGachaCountInfo reads the stored level and counts, so it relies on Learn having stored
    // them from the same reply.
    ServerRequest(URLCommon::URL_GetGachaMissionInfo_2)
        .Learn([](const ServerReply& reply) { GachaCounters::StoreWithLevel(reply[DrawBonuses::Counters]); })
        .Success([this](const ServerReply& reply) {
            gachabonus_info_list = MainMission::ReadList(reply[DrawBonuses::Bonuses]);
            ShowGachaCountInfo();
            After(kFirstClaimSeconds, [this] { ClaimNextBonus(); });
        })
        .Send(*this);
}

void CoinGachaCount::ShowGachaCountInfo() {
    GachaLevel = GetGachaLevel();
    // Past the last level there is no target any more, so the count comes from the guarantee
    // counter. Up to it, the count is the progress within the level, worked out from the total of
    // draws.
    if (GachaLevel > GachaCounters::kLastLevel) {
        GachaCount = GetGuaranteedGachaCount();
    } else {
        const auto progress = GachaCounters::ProgressOf(gachabonus_info_list, GachaLevel, GetTotalDiamondGachaCount());
        GachaCount = progress.count;
        NowLevelGachaTargetCount = progress.target;
        SetGachaCount(GachaCount);
    }
    SetGachaCountBar();
    SetGachaCost();
    ShowRewardDot();
}

void CoinGachaCount::ShowRewardDot() {
    const bool waits = std::ranges::find(gachabonus_info_list, RewardGetCheck::Claimable, &MainMission::GetCheck) !=
                       gachabonus_info_list.end();
    RewardDot->SetShown(waits && !GetHasCoinGachaLevelIntro());
}

void CoinGachaCount::SetGachaCountBar() {
    const bool isRising = GachaLevel <= GachaCounters::kLastLevel;
    GachaLevelText->text = std::to_string(GachaLevel);
    GachaLevelBar->SetShown(isRising);
    GuaranteedGachaButtomBG->SetShown(!isRising);
    GuaranteedGachaCountText->text = fmt::format("{} / {}", GachaCount, DrawRules::kGuaranteeEvery);
    // Leaves before the division, since no target is set past the last level and it may still be
    // 0. Otherwise 30 of 120 draws fill a quarter of the bar.
    if (!isRising) return;
    GachaCountBarText->text = fmt::format("{}/{}", GachaCount, NowLevelGachaTargetCount);
    GachaCountBarImage->SetValue(static_cast<float>(GachaCount) / static_cast<float>(NowLevelGachaTargetCount));
}

void CoinGachaCount::SetGachaCost() {
    if (GachaLevel > GachaCounters::kLastLevel) {
        GachaCost = ReadCoinGachaCSV::kFullPrice;
        return;
    }
    // If no row matches the level, the cost keeps its former value.
    for (const CoinGachaCountData& level : ReadCoinGachaCSV::CoinGachaCountDataList())
        if (level.Level == GachaLevel) GachaCost = level.GachaCost;
}

void CoinGachaCount::Btn_OpenGachaRarePopup() {
    // Only the first opening sets the marker and gives the step. The dot is refreshed after the
    // marker is set, because it hides on account of it.
    if (!GetHasCoinGachaLevelIntro()) {
        SetHasCoinGachaLevelIntro();
        GetItemHandler::GiveMarker(ItemNumbers::kSummoningStep);
        ShowRewardDot();
    }
    GachaRate::Instance()->Open(GachaLevel, GachaCost);
}

void CoinGachaCount::ClaimNextBonus() {
    const auto bonus = std::ranges::find(gachabonus_info_list, RewardGetCheck::Claimable, &MainMission::GetCheck);
    // Nothing is asked for while a claim is running, before the player has seen the book, or when
    // no level is claimable.
    if (isClaiming || !GetHasCoinGachaLevelIntro() || bonus == gachabonus_info_list.end()) return;
    SetClaiming(true);
    // The new level is worked out now, BonusID 3 giving level 4, because the reply may replace the
    // list and leave the iterator invalid.
    ServerRequest(URLCommon::URL_SetGachaMissionInfo_2,
                  {{"bonus_type", "1"}, {"bonus_id", std::to_string(bonus->BonusID)}})
        .Keep(TakeBonus,
              [this, level = bonus->BonusID + 1](const Grant& grant, const ServerReply& reply) {
                  // An empty text means no new list, so the known one is kept.
                  if (!reply[DrawBonus::Bonuses].empty())
                      gachabonus_info_list = MainMission::ReadList(reply[DrawBonus::Bonuses]);
                  ShowGachaCountInfo();
                  Run(OpenTreasureBox(grant, level));
              })
        .Failure([this] { SetClaiming(false); })
        .Send(*this);
}

void CoinGachaCount::SetClaiming(bool claiming) {
    isClaiming = claiming;
    BlackScreen->SetShown(claiming);
}

Routine CoinGachaCount::OpenTreasureBox(Grant grant, int newLevel) {
    LevelUpTreasureBox->SetShown(true);
    co_await Seconds(kChestSeconds);
    LevelUpTreasureBox->SetShown(false);
    // The Ref turns false once the popup is destroyed, which ends the wait.
    co_await Until([popup = Ref<GetItemPopup>(&GetItemPopup::Show(grant))] { return !popup; });
    LevelUpPopup->Open(newLevel);
    co_await Until([this] { return !LevelUpPopup->Object().IsShown(); });
    // Has to come before the next claim, which would otherwise return at once because isClaiming
    // is still set.
    SetClaiming(false);
    ClaimNextBonus();
}
