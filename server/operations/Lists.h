#pragma once

#include <map>
#include <string_view>
#include <vector>

namespace Server {

/// Reads "4,7,12". Refuses anything else.
std::vector<int> ReadNumbers(std::string_view text);

/// Reads "number,count;number,count", the form in which games report fallen heroes and used traps.
/// Refuses anything else and higher counts; the usual limit is more than any battle reaches.
std::map<int, int> ReadQuantities(std::string_view text, int most = 1000);

}  // namespace Server
