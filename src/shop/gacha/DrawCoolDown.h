#pragma once

#include <string>

#include "platform/text/Dates.h"

/// When the third draw of a day comes free.
namespace DrawCoolDown {

inline constexpr int kDrawsPerDay = 3;

/// The wait has ended while the player was away: it began before today's 04:00, and that has passed.
bool IsOver(DateTime begun, DateTime now);
/// "01:02:03"
std::string Clock(float seconds);

}  // namespace DrawCoolDown
