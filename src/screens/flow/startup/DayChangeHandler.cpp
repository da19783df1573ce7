#include "screens/flow/startup/DayChangeHandler.h"

#include "core/state/DayCounters.h"
#include "core/state/ServerTime.h"
#include "core/state/Values.h"
#include "net/InternetLoadingHandler.h"
#include "net/ServerRequest.h"
#include "platform/Log.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(DayChangeHandler, Btn_TestMinusTime)

using namespace DataStorageHandler;

void DayChangeHandler::OnPause(bool paused) {
    Log::Debug("{}", paused ? "離開App_DayChange" : "回到App_DayChange");
    if (!paused && GetUserHasRegistered()) PHP_GetDateTime();
}

void DayChangeHandler::PHP_GetDateTime() {
    ServerRequest(URLCommon::URL_GetGmtDayChangeTest)
        .Success([this](const ServerReply& reply) { SetDateRemaining(reply); })
        .Send(*this);
}

void DayChangeHandler::SetDateRemaining(const ServerReply& reply) {
    SetDayChange(Dates::Read(reply.Only()).value_or(ServerTime::Now()));
}

void DayChangeHandler::SetDayChange(DateTime now) {
    const std::string stored = GetUserLastLoginTime();
    const auto last = Dates::ReadExact(stored);
    if (!last && !stored.empty()) Log::Error("The time of the last login can't be read: {}", stored);
    if (last && Dates::GameDay(now) > Dates::GameDay(*last))
        Run(BeginDay(now));
    else
        SetUserLastLoginTime(Dates::Text(now));
}

Routine DayChangeHandler::BeginDay(DateTime now) {
    // What the player has asked for comes first, such as a draw or a purchase.
    const Ref<InternetLoadingHandler> requests = InternetLoadingHandler::Instance();
    while (requests && !requests->requests.empty()) co_await NextFrame();
    SetUserLastLoginTime(Dates::Text(now));
    DataStorageHandler::BeginDay();
    Log::Info("已跨日，將重新載入標題畫面...");
    Scenes::Load("TitleScene");
}

void DayChangeHandler::Btn_TestMinusTime() {
    if (const auto last = Dates::ReadExact(GetUserLastLoginTime()))
        SetUserLastLoginTime(Dates::Text(*last - std::chrono::days(1)));
}
