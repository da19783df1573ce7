#include "core/state/DayCounters.h"

#include "core/state/Battles.h"
#include "core/state/Values.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Lives.h"
#include "protocol/QuickPatrols.h"

namespace DataStorageHandler {

namespace {

constexpr int kLifeVideos = 3;
constexpr int kTrials = 2;

/// Entries: user,floor.
void ForgetOpponents() {
    for (const std::string& entry : GetPvPUserIDList()) {
        const auto values = Split(std::string_view(entry), ",");
        if (values.size() < 2) continue;
        const int floor = Numbers::IntOr(values[1]);
        SetPvPThisUserHasUseDiamond(values[0], floor, false);
        SetPvPThisUserHasWatchAds(values[0], floor, false);
    }
    SetPvPUserIDList({});
}

}  // namespace

void BeginDay() {
    SetLifeAdsQuantity(kLifeVideos);
    SetLifeDiamondQuantity(Lives::OffersPerDay(GetDruvanLevel()));
    SetDailyGachaCount(0);
    SetGachaIsCoolDown(true);
    SetDailyFreeDiamondCount(0);
    SetDailyFreeCoinCount(0);
    SetHasDailyQuickPatrol(QuickPatrols::kForVideos);
    SetUseLifeToQuickPatrolQuantity(QuickPatrols::kForLives);
    SetHasShowExtraTutorial(false);
    SetMainBattleLoseCount(0);
    SetHasShowExtraMonsterDeleteTutorial(false);
    SetPvPFreeRefreshCount(0);
    SetHasShowTodayPvPRevengePopup(false);
    SetTodayHasCallSetTrialStagePHP(false);
    SetTrialChallengeCount(kTrials);
    SetTodayTrialHasUseAdsChallenge(false);
    ForgetOpponents();
}

}  // namespace DataStorageHandler
