#pragma once

#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace WWWFormHelper {

/// Writes the form to the log, without what would let a reader act for the account.
void PrintFields(const std::vector<std::pair<std::string, std::string>>& form);

/// Defeated heroes, or whatever else is counted, as text: 5, 5, 7 is "5,2;7,1".
std::string SetDefeatedEnemiesIDListToPHPString(std::span<const int> list);

}  // namespace WWWFormHelper
