/*
 * Converts an event between its record and a line of eight fields. Constructor and Text() use the
 * same order of fields, so a change to one needs the same change in the other.
 */
#include "core/records/EventInfo.h"

#include <fmt/format.h>

#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

EventInfo::EventInfo(std::string_view text) {
    if (text.empty()) {
        Log::Error("Event string is null or empty.");
        return;
    }
    const auto fields = Split(text, ",");
    // Checked before any field is assigned, so a short text leaves no half-filled record. Fields
    // after the eighth are ignored.
    if (fields.size() < 8) {
        Log::Error("event_string string is not in the correct format.");
        return;
    }
    EventID = Numbers::IntOr(fields[0]);
    EventType = Numbers::IntOr(fields[1]);
    ReleaseDate = fields[2];
    StartDate = fields[3];
    EndDate = fields[4];
    RewardDate = fields[5];
    UIBannerString = fields[6];
    HeadHuntEventUIString = fields[7];
}

// Nothing is escaped: a comma inside a banner or date text would shift the fields behind it on
// reading. An empty record gives "0,0,,,,,,".
std::string EventInfo::Text() const {
    return fmt::format("{},{},{},{},{},{},{},{}", EventID, EventType, ReleaseDate, StartDate, EndDate, RewardDate,
                       UIBannerString, HeadHuntEventUIString);
}
