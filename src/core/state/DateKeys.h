#pragma once

#include <string_view>

#include "platform/text/Dates.h"

/// A moment under six keys: ".Year", ".Month", ".Day", ".Hour", ".Minute" and ".Second" after a common beginning.
namespace DateKeys {

Dates::Parts Read(std::string_view beginning);
void Write(std::string_view beginning, DateTime moment);
bool Has(std::string_view beginning);
void Delete(std::string_view beginning);

}  // namespace DateKeys
