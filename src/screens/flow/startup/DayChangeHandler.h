#pragma once

#include <string_view>

#include "core/SingletonTool.h"
#include "platform/text/Dates.h"

class ServerReply;

/// Watches the game's day, which changes at 16:00 UTC: whenever its scene begins, the player comes back to the game or
/// the day should be over, it asks the server for the time. On a new day the game goes back to the title, which brings
/// everything up to date, but never out of a battle, a draw or a purchase. Scenes that only show something have none.
class DayChangeHandler : public SingletonTool<DayChangeHandler> {
public:
    void OnStart() override;
    void OnPause(bool paused) override;

    void PHP_GetDateTime();
    void SetDayChange(DateTime now);
    /// For developers: the last look at the clock was a day earlier.
    void Btn_TestMinusTime();

private:
    Routine Watch();
    void SetDateRemaining(const ServerReply& reply);
    Routine BeginDay(DateTime now);
};
