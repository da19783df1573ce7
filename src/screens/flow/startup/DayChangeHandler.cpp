/*
 * Compares the stored time of the last login with the current time and sends the player back to
 * the title when a game day has passed. The watch and the return to the app only ask the server;
 * its answer goes through SetDateRemaining to SetDayChange, which either notes the time or runs
 * BeginDay. BeginDay then waits until the player is free.
 */
#include "screens/flow/startup/DayChangeHandler.h"

#include "core/popups/PopUpManager.h"
#include "core/state/DayCounters.h"
#include "core/state/ServerTime.h"
#include "core/state/Values.h"
#include "flow/PlayState.h"
#include "net/InternetLoadingHandler.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Log.h"
#include "platform/object/Scenes.h"
#include "rewards/GetItemPopup.h"
#include "shop/ads/AdManager.h"

SCENE_COMPONENT(DayChangeHandler, Btn_TestMinusTime)

using namespace DataStorageHandler;

namespace {

constexpr float kSecondsBetweenLooks = 1;
/// The device's clock may be a little fast.
constexpr float kSecondsBetweenQuestions = 10;

bool IsFighting() {
    const PlayState* game = PlayState::Instance();
    return game && (game->State() == GameState::IdleMode_Battle || PlayState::Allows(Play::Slow));
}

/// What the player is in the middle of comes first: a fight, what he has asked for or bought, a video, something to
/// read.
bool IsBusy() {
    const InternetLoadingHandler* requests = InternetLoadingHandler::Instance();
    const PopUpManager* messages = PopUpManager::Instance();
    return IsFighting() || (requests && !requests->requests.empty()) || (messages && messages->popup) ||
           AdManager::IsPlaying() || !Scenes::FindShown<GetItemPopup>().empty();
}

// A stored time that is empty or can't be read gives false, so SetDayChange replaces it with the
// current time and no day begins.
bool IsNewDay(DateTime now) {
    const auto last = Dates::ReadExact(GetUserLastLoginTime());
    return last && Dates::GameDay(now) > Dates::GameDay(*last);
}

}  // namespace

void DayChangeHandler::OnStart() {
    Run(Watch());
}

Routine DayChangeHandler::Watch() {
    for (;;) {
        co_await RealSeconds(kSecondsBetweenLooks);
        if (!IsNewDay(ServerTime::Now()) || IsBusy()) continue;
        PHP_GetDateTime();
        // If the local time runs ahead, the server's answer starts no new day and the test above
        // stays true. Without this pause the loop would ask again every second.
        co_await RealSeconds(kSecondsBetweenQuestions);
    }
}

void DayChangeHandler::OnPause(bool paused) {
    Log::Debug("{}", paused ? "離開App_DayChange" : "回到App_DayChange");
    // Only a fight prevents the question here, since BeginDay itself waits for everything else in
    // IsBusy.
    if (!paused && GetUserHasRegistered() && !IsFighting()) PHP_GetDateTime();
}

void DayChangeHandler::PHP_GetDateTime() {
    ServerRequest(URLCommon::URL_GetGmtDayChangeTest)
        .WithoutProof()  // the title asks before it knows which server this is
        .Success([this](const ServerReply& reply) { SetDateRemaining(reply); })
        .Send(*this);
}

void DayChangeHandler::SetDateRemaining(const ServerReply& reply) {
    SetDayChange(Dates::Read(reply.Only()).value_or(ServerTime::Now()));
}

void DayChangeHandler::SetDayChange(DateTime now) {
    const std::string stored = GetUserLastLoginTime();
    if (!stored.empty() && !Dates::ReadExact(stored))
        Log::Error("The time of the last login can't be read: {}", stored);
    if (IsNewDay(now))
        Run(BeginDay(now));
    else
        SetUserLastLoginTime(Dates::Text(now));
}

Routine DayChangeHandler::BeginDay(DateTime now) {
    // Looks again after the extra frame, because something new may have begun in it.
    while (IsBusy()) {
        co_await Until([] { return !IsBusy(); });
        co_await NextFrame();  // an answer may lead to another scene, which has its own look at the day
    }
    // From here on IsNewDay is false for this day, so the title doesn't find the same change
    // again.
    SetUserLastLoginTime(Dates::Text(now));
    DataStorageHandler::BeginDay();
    Log::Info("已跨日，將重新載入標題畫面...");
    Scenes::Load("TitleScene");
}

void DayChangeHandler::Btn_TestMinusTime() {
    if (const auto last = Dates::ReadExact(GetUserLastLoginTime()))
        SetUserLastLoginTime(Dates::Text(*last - std::chrono::days(1)));
}
