#pragma once

#include <span>
#include <string>
#include <vector>

#include "core/records/EventInfo.h"

/// The events that the server announced at the last start.
namespace DataStorageHandler {

std::string GetEventInfoString();
std::vector<EventInfo> GetEventInfoList();
void SetEventInfoList(std::span<const EventInfo> events);

}  // namespace DataStorageHandler
