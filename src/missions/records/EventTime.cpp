/*
 * Compares an event's dates, kept as text, with a given moment; they are parsed anew on each call,
 * and an unreadable one throws Numbers::FormatError.
 */
#include "missions/records/EventTime.h"

#include "platform/text/Numbers.h"
#include "platform/text/Terms.h"

namespace {

DateTime Moment(const std::string& text) {
    const auto moment = Dates::Read(text);
    if (!moment) throw Numbers::FormatError("malformed date: " + text);
    return *moment;
}

}  // namespace

bool EventTime::IsRunning(const EventInfo& event, DateTime now) {
    return Moment(event.StartDate) <= now && now < Moment(event.EndDate);
}

std::string EventTime::Remaining(const EventInfo& event, DateTime now) {
    using namespace std::chrono;
    const auto minutesLeft = duration_cast<minutes>(Moment(event.EndDate) - now).count();
    // 1625 minutes are 1 day and 27 % 24 = 3 hours; 307 minutes are no day, 5 hours and 7 minutes.
    const auto days = minutesLeft / (24 * 60), hours = minutesLeft / 60 % 24;
    if (days > 0) return Terms::Fill("Events/DaysLeft", {{"xx", std::to_string(days)}, {"aa", std::to_string(hours)}});
    return Terms::Fill("Events/HoursLeft", {{"xx", std::to_string(hours)}, {"aa", std::to_string(minutesLeft % 60)}});
}
