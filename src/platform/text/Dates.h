#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

/// A moment in UTC.
using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

/// Moments as parts and as texts.
namespace Dates {

/// The calendar's first moment; stands for "never".
inline constexpr DateTime kMinimum = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);

struct Parts {
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
};

int DaysInMonth(int year, int month);

/// None when the parts name no moment of the calendar (years 1 to 9999).
std::optional<DateTime> FromParts(const Parts& parts);
/// Whole seconds; what is below is dropped.
Parts ToParts(DateTime moment);

/// "2025-02-13 07:05:00"
std::string Text(DateTime moment);
/// Exactly that form.
std::optional<DateTime> ReadExact(std::string_view text);
/// Also with "/" or "T", one-digit parts, fractions, "Z" or an offset, without seconds or without a time of day.
std::optional<DateTime> Read(std::string_view text);

/// The game's calendar day: the date in UTC+8, which changes at 16:00 UTC.
std::chrono::sys_days GameDay(DateTime moment);

}  // namespace Dates
