#pragma once

#include <string_view>

#include "core/SingletonTool.h"
#include "platform/text/Dates.h"

class ServerReply;

/// Watches the game's day, which changes at 16:00 UTC: whenever its scene begins or the player comes back to the game,
/// it asks the server for the time. On a new day the game goes back to the title, which brings everything up to date.
/// Scenes that a player wants to see to their end, such as battles, have none.
class DayChangeHandler : public SingletonTool<DayChangeHandler> {
public:
    void OnPause(bool paused) override;

    void PHP_GetDateTime();
    void SetDayChange(DateTime now);
    /// For developers: the last look at the clock was a day earlier.
    void Btn_TestMinusTime();

private:
    void SetDateRemaining(const ServerReply& reply);
    Routine BeginDay(DateTime now);
};
