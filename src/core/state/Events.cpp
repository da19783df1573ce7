/*
 * Keeps the announced events as one text, in which each event is followed by ";", and rebuilds
 * them from its pieces.
 */
#include "core/state/Events.h"

#include "core/state/Accessors.h"
#include "platform/text/Split.h"

namespace DataStorageHandler {

std::string GetEventInfoString() {
    return Store::Player().GetText("EventList");
}

std::vector<EventInfo> GetEventInfoList() {
    std::vector<EventInfo> events;
    for (const auto& part : SplitFilled(GetEventInfoString(), ";")) events.emplace_back(part);
    return events;
}

// Replaces the earlier list; no events store an empty text.
void SetEventInfoList(std::span<const EventInfo> events) {
    std::string text;
    for (const auto& event : events) text += event.Text() + ";";
    Store::Player().SetText("EventList", text);
}

}  // namespace DataStorageHandler
