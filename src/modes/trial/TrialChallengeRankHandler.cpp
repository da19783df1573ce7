#include "modes/trial/TrialChallengeRankHandler.h"

#include "core/DataStorageHandler.h"
#include "modes/trial/RankList.h"
#include "net/ServerRequest.h"
#include "platform/Clock.h"
#include "platform/text/Split.h"
#include "shop/ads/RewardVideoHandler.h"

SCENE_COMPONENT(TrialChallengeRankHandler, DailyRank, DailyContent, MixRank, MixContent, DailyRow, MixRow, MyDailyRank,
                RemainTimeText, Btn_DailyRank, Btn_MixRank, SetMixDifficultRank, Btn_BackBtn)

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
    for (std::size_t i = 0; i < mixRankings.size(); ++i) mixRankings[i] = reply[3 + i];
    DailyContent->DestroyChildren();
    MyDailyRank->Object().SetShown(!reply[7].empty());
    if (reply[7].empty()) return;
    const auto rewards = SplitFilled(std::string_view(reply[8]), ";");
    for (const auto row : SplitFilled(std::string_view(reply[6]), ";")) {
        auto* shown = DailyRow.Create(*DailyContent).GetBelow<RankList>();
        shown->SetRankList(row);
        shown->SetRewardItem(rewards);
    }
    MyDailyRank->SetRankList(reply[7]);
    MyDailyRank->SetRewardItem(rewards);
}

void TrialChallengeRankHandler::SetMixDifficultRank(int difficulty) {
    MixContent->DestroyChildren();
    const std::string& ranking = mixRankings.at(static_cast<std::size_t>(difficulty));
    for (const auto row : SplitFilled(std::string_view(ranking), ";"))
        MixRow.Create(*MixContent).GetBelow<RankList>()->SetRankList(row);
}

void TrialChallengeRankHandler::ShowDailyRank() {
    DailyRank->SetShown(true);
    MixRank->SetShown(false);
}

void TrialChallengeRankHandler::ShowMixRank() {
    DailyRank->SetShown(false);
    MixRank->SetShown(true);
    SetMixDifficultRank(0);
}

void TrialChallengeRankHandler::Btn_BackBtn() {
    Object().SetShown(false);
}

void TrialChallengeRankHandler::RemainTime() {
    RewardVideoHandler* clock = RewardVideoHandler::Instance();
    if (!clock) return;
    clock->PHP_GetDateTime([self = Ref<TrialChallengeRankHandler>(this)] {
        if (!self) return;
        const int minutes = static_cast<int>(DataStorageHandler::GetNextDayRemainingTime()) / 60;
        self->RemainTimeText->text =
            Terms::Fill("BattleScene/BattleScene_TrialRemainTime",
                        {{"xx", std::to_string(minutes / 60)}, {"aa", std::to_string(minutes % 60)}});
    });
}
