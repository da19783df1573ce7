/*
 * Runs the button for the daily draws paid with videos. The stored draw count decides nearly
 * everything: whether the draw is free, needs a video, has to wait or is over for today. AskTime
 * fetches the server's time, CheckCoolDown then releases the button or starts the countdown, and a
 * press leads through AskMonster to TakeMonster or EndDay, which write the new count.
 */
#include "screens/shop/gacha/AdsGacha.h"

#include <algorithm>

#include "core/state/Values.h"
#include "platform/ui/Button.h"
#include "screens/shop/gacha/GachaHandler.h"
#include "shop/ads/AdManager.h"
#include "shop/ads/RewardVideoHandler.h"
#include "shop/gacha/DrawCoolDown.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(AdsGacha, AdsGachaBtn, AdsGachaBtnText, AdsGachaTimeRemainingText, RedPoint, Btn_AdsGacha)

namespace {

constexpr Colour kWhite{1, 1, 1, 1};
constexpr Colour kGrey{0.79607844f, 0.79607844f, 0.79607844f, 1};
constexpr float kAlmostOver = 0.1f;
constexpr float kReleaseSeconds = 0.5f;

bool IsOverForToday() {
    return GetDailyGachaCount() >= DrawCoolDown::kDrawsPerDay;
}

}  // namespace

void AdsGacha::OnStart() {
    AdsGachaBtnText->sprites = {"icon/video", "icon/lock"};
    AdsGachaTimeRemainingText->Object().SetShown(false);
    Lock(GetDailyGachaCount() >= DrawCoolDown::kDrawsPerDay - 1);  // until it is known how long the last one waits
    AskTime();
}

void AdsGacha::OnPause(bool paused) {
    // Time spent in the background isn't counted reliably by the routine, so a running countdown
    // is set anew from the server's time.
    if (!paused && countdown.IsRunning()) AskTime();
}

void AdsGacha::AskTime() {
    RewardVideoHandler::Instance()->PHP_GetDateTime([this] {
        time_remaining = IsOverForToday() ? GetNextDayRemainingTime() : GetGachaAdsRemainingTime();
        CheckCoolDown();
    });
}

void AdsGacha::CheckCoolDown() {
    const auto now = Dates::Read(RewardVideoHandler::Instance()->NowGMTTime);
    const auto begun = Dates::Read(GetFirstGachaTime());
    const bool isLast = GetDailyGachaCount() == DrawCoolDown::kDrawsPerDay - 1;
    // Without a readable first time, now stands in for it. If the server's time can't be read
    // either, only the stored flag counts.
    const bool isOver = GetGachaIsCoolDown() || (now && DrawCoolDown::IsOver(begun.value_or(*now), *now));
    countdown.Stop();  // the game may have slept past its end
    if (isLast && isOver) return Release();
    SetGachaIsCoolDown(false);
    countdown = Run(TimeAddCounterCor());
}

Routine AdsGacha::TimeAddCounterCor() {
    // Ends at once while more than one draw is left, so the button stays as it was.
    while (time_remaining > 0 && GetDailyGachaCount() >= DrawCoolDown::kDrawsPerDay - 1) {
        AdsGachaTimeRemainingText->Object().SetShown(true);
        AdsGachaTimeRemainingText->text = DrawCoolDown::Clock(time_remaining);
        Lock(true);
        co_await RealSeconds(1);
        time_remaining = std::max(0.0f, time_remaining - 1);
        // With 2 seconds left, the first pass leaves 1 and goes on; the second leaves 0 and
        // releases the button.
        if (time_remaining >= kAlmostOver) continue;
        AdsGachaTimeRemainingText->text = "--:--:--";
        co_await RealSeconds(kReleaseSeconds);
        // The count has to be reset before Release, because Lock reads it to show the draw as
        // free.
        if (IsOverForToday()) SetDailyGachaCount(0);  // the next day has begun
        Release();
    }
}

void AdsGacha::Release() {
    AdsGachaTimeRemainingText->Object().SetShown(false);
    Lock(false);
    // True means that the wait is over, which is how CheckCoolDown reads it.
    SetGachaIsCoolDown(true);
}

void AdsGacha::Lock(bool locked) {
    const bool isFree = GetDailyGachaCount() == 0;
    RedPoint->SetShown(isFree);
    AdsGachaBtn->interactable = !locked;
    AdsGachaBtnText->colour = locked ? kGrey : kWhite;
    // The sprite numbers follow the order set in OnStart: 0 is the video, 1 the lock. A free draw
    // has no sign.
    AdsGachaBtnText->text = (locked ? "<sprite=1> " : isFree ? "" : "<sprite=0> ") + Terms::Find("Free");
}

void AdsGacha::Btn_AdsGacha() {
    // Room is checked first, so nobody watches a video for a monster he can't take.
    if (IsOverForToday() || !GachaHandler::Instance()->HasRoomFor(1)) return;
    if (GetDailyGachaCount() == 0)
        AskMonster();
    else
        AdManager::WatchFor(*this, [this] { AskMonster(); });
}

void AdsGacha::AskMonster() {
    GachaHandler::Instance()->AvoidToTouch->SetShown(true);
    RewardVideoHandler::Instance()->PHP_SetRewardVideoInfoCor(
        RewardVideoType::Gacha, 0, [this] { TakeMonster(); },
        [present = Ref<AdsGacha>(this)] {
            if (present) present->EndDay();
        });
}

void AdsGacha::EndDay() {
    GachaHandler::Instance()->AvoidToTouch->SetShown(false);
    // Set before AskTime, which then takes the time to the next day instead of the shorter wait.
    SetDailyGachaCount(DrawCoolDown::kDrawsPerDay);
    Lock(true);
    AskTime();
}

void AdsGacha::TakeMonster() {
    const auto* rewards = RewardVideoHandler::Instance();
    // Looks at the count from before this draw, so it must precede the update below. The day's
    // first draw starts no wait.
    if (GetDailyGachaCount() > 0) {
        SetGachaIsCoolDown(false);
        SetFirstGachaTime(rewards->NowGMTTime);
    }
    // GachaAdsCount is what is left: with three draws a day and 1 left, 2 are counted.
    SetDailyGachaCount(DrawCoolDown::kDrawsPerDay - rewards->GachaAdsCount);
    GachaHandler::Instance()->ShowMonsters();
}
