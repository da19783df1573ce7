#pragma once

#include "platform/text/Dates.h"

/// What time it is for the game. The device's clock may be wrong, so the server's counts: each of its answers tells it.
namespace ServerTime {

DateTime Now();
void Learn(DateTime told);

}  // namespace ServerTime
