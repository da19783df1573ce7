#pragma once

#include <map>
#include <string_view>
#include <vector>

namespace Server {

/// Reads "4,7,12". Refuses anything else.
std::vector<int> ReadNumbers(std::string_view text);

/// Reads "number,count;number,count", the form in which games report fallen heroes and used traps.
/// Refuses anything else and counts that no battle reaches.
std::map<int, int> ReadQuantities(std::string_view text);

}  // namespace Server
