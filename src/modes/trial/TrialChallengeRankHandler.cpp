/*
 * Shows two pages of rankings, the day's and one for each difficulty, from a single reply
 * requested at the start. The day's page is built as soon as the reply arrives, while the texts
 * for the difficulties are kept and turned into rows when one is chosen. The remaining time is
 * asked for separately, whenever the game resumes.
 */
#include "modes/trial/TrialChallengeRankHandler.h"

#include "core/state/Values.h"
#include "modes/FillRows.h"
#include "modes/trial/RankList.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Clock.h"
#include "platform/text/Split.h"
#include "protocol/replies/Battles.h"
#include "shop/ads/RewardVideoHandler.h"

SCENE_COMPONENT(TrialChallengeRankHandler, DailyRank, DailyContent, MixRank, MixContent, DailyRow, MixRow, MyDailyRank,
                RemainTimeText, DailyTab, NormalTab, Btn_DailyRank, Btn_MixRank, SetMixDifficultRank, Btn_BackBtn)

void TrialChallengeRankHandler::OnStart() {
    GetOrdealRanking();
}

/// Also called once after the start.
void TrialChallengeRankHandler::OnPause(bool paused) {
    if (!paused) RemainTime();
}

void TrialChallengeRankHandler::GetOrdealRanking() {
    ServerRequest(URLCommon::URL_GetOrdealRanking, [] {
        return ServerRequest::Fields{{"check_date", Clock::LocalDate()}};
    }).Success([this](const ServerReply& reply) {
          GetOrdealRankingResult(reply);
      }).Send(*this);
}

void TrialChallengeRankHandler::GetOrdealRankingResult(const ServerReply& reply) {
    // The reply holds the three difficulties in fields that follow one another, so changing the
    // difficulty later needs no request.
    for (std::size_t i = 0; i < mixRankings.size(); ++i) mixRankings[i] = reply[TrialRanking::Difficulties + i];
    const std::string& own = reply[TrialRanking::Own];
    const bool isRanked = !own.empty();
    const auto rewards = SplitFilled(std::string_view(reply[TrialRanking::Rewards]), ";");
    // A player without a row of their own gets an empty day's list, even if the reply has one.
    const std::string ranking = isRanked ? reply[TrialRanking::Day] : "";
    FillRows<RankList>(*DailyContent, DailyRow, ranking, [&](RankList& row, std::string_view ruler) {
        row.SetRankList(ruler);
        row.SetRewardItem(rewards);
        row.OwnBackground->SetShown(false);  // the player's own row stands below
    });
    MyDailyRank->Object().SetShown(isRanked);
    if (!isRanked) return;
    MyDailyRank->SetRankList(own);
    MyDailyRank->SetRewardItem(rewards);
}

// Takes 0 to 2; any other number makes the lookup throw. Before the reply arrives the text is
// still empty.
void TrialChallengeRankHandler::SetMixDifficultRank(int difficulty) {
    FillRows<RankList>(*MixContent, MixRow, mixRankings.at(static_cast<std::size_t>(difficulty)),
                       [](RankList& row, std::string_view ruler) { row.SetRankList(ruler); });
}

void TrialChallengeRankHandler::ShowDailyRank() {
    DailyTab->SetOn(true);
}

void TrialChallengeRankHandler::Btn_DailyRank() {
    DailyRank->SetShown(true);
    MixRank->SetShown(false);
}

void TrialChallengeRankHandler::Btn_MixRank() {
    DailyRank->SetShown(false);
    MixRank->SetShown(true);
    // Turning on a tab that is already on changes nothing, so in that case the first difficulty is
    // filled in directly.
    NormalTab->IsOn() ? SetMixDifficultRank(0) : NormalTab->SetOn(true);
}

void TrialChallengeRankHandler::Btn_BackBtn() {
    Object().SetShown(false);
}

void TrialChallengeRankHandler::RemainTime() {
    RewardVideoHandler* clock = RewardVideoHandler::Instance();
    if (!clock) return;
    // The answer may come after this object is gone, so the callback holds a reference it can test
    // instead of a bare pointer.
    clock->PHP_GetDateTime([self = Ref<TrialChallengeRankHandler>(this)] {
        if (!self) return;
        // Seconds are cut down to whole minutes: 5459 become 90, shown as 1 hour and 30 minutes.
        const int minutes = static_cast<int>(DataStorageHandler::GetNextDayRemainingTime()) / 60;
        self->RemainTimeText->text =
            Terms::Fill("BattleScene/BattleScene_TrialRemainTime",
                        {{"xx", std::to_string(minutes / 60)}, {"aa", std::to_string(minutes % 60)}});
    });
}
