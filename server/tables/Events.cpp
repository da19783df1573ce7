/*
 * Works out when a weekly event starts, from the weekday of the game's calendar, and writes its
 * record with moments of the clock. IsRunning and Text share FirstDayOf, so they agree on which
 * week's event is meant.
 */
#include "server/tables/Events.h"

#include <fmt/format.h>

namespace Server {

namespace {

/// The game's day begins eight hours before that of the clock.
constexpr std::chrono::hours kDayBegins{-8};

std::chrono::sys_days FirstDayOf(const WeeklyEvent& event, DateTime now) {
    const std::chrono::sys_days today = Dates::GameDay(now);
    // Weekdays subtract in a circle, so this is 0 to 6, with 6 on a Sunday.
    const std::chrono::days sinceMonday = std::chrono::weekday(today) - std::chrono::Monday;
    std::chrono::sys_days first = today - sinceMonday + std::chrono::days(event.firstDay - 1);
    // Over for this week: one of two days from Monday ends as Wednesday begins, so on Wednesday
    // the next Monday counts.
    if (first + std::chrono::days(event.days) <= today) first += std::chrono::days(7);
    return first;
}

}  // namespace

bool WeeklyEvent::IsRunning(DateTime now) const {
    return FirstDayOf(*this, now) <= Dates::GameDay(now);
}

std::string WeeklyEvent::Text(DateTime now) const {
    const DateTime start = FirstDayOf(*this, now) + kDayBegins;
    const DateTime end = start + std::chrono::days(days);
    return fmt::format("{},{},{},{},{},{},{},{}", number, type, Dates::Text(start), Dates::Text(start),
                       Dates::Text(end), Dates::Text(end), banner, marker);
}

}  // namespace Server
