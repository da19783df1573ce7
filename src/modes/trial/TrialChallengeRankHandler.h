#pragma once

#include <array>
#include <string>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"
#include "platform/ui/Toggle.h"

class RankList;
class ServerReply;

/// The rankings of the daily trial: today's, with what each rank brings, and the best days at each difficulty.
class TrialChallengeRankHandler : public SingletonTool<TrialChallengeRankHandler> {
public:
    Ref<SceneObject> DailyRank;
    Ref<SceneObject> DailyContent;
    Ref<SceneObject> MixRank;
    Ref<SceneObject> MixContent;
    TemplateName DailyRow;
    TemplateName MixRow;
    Ref<RankList> MyDailyRank;
    Ref<Text> RemainTimeText;
    // Where the ranking, and its second page, always open.
    Ref<Toggle> DailyTab;
    Ref<Toggle> NormalTab;

    void OnStart() override;
    void OnPause(bool paused) override;

    void ShowDailyRank();

    void Btn_DailyRank();
    void Btn_MixRank();
    /// 0 to 2.
    void SetMixDifficultRank(int difficulty);
    void Btn_BackBtn();

private:
    void GetOrdealRanking();
    void GetOrdealRankingResult(const ServerReply& reply);
    /// How long today's ranking stays open.
    void RemainTime();

    std::array<std::string, 3> mixRankings;
};
