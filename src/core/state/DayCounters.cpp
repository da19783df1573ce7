/*
 * Sets the day's limits back to their starting values: some begin at an allowance, such as 3 for
 * videos that give lives, others at 0 or off. It doesn't look at the date, so each call refills
 * everything and the caller must decide when a day begins.
 */
#include "core/state/DayCounters.h"

#include "core/state/Battles.h"
#include "core/state/RulerLevels.h"
#include "core/state/Values.h"
#include "protocol/Lives.h"
#include "protocol/QuickPatrols.h"
#include "protocol/TrialStageType.h"

namespace DataStorageHandler {

namespace {

constexpr int kLifeVideos = 3;

}  // namespace

void BeginDay() {
    SetLifeAdsQuantity(kLifeVideos);
    AddLifeOfferForLevel(GetDruvanLevel());  // is in the number of a whole day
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
    SetTrialChallengeCount(kFreeTrials);
    SetTodayTrialHasUseAdsChallenge(false);
    // Needs the list of opponents as the last day left it.
    ForgetOpponents();
}

}  // namespace DataStorageHandler
