#pragma once

#include <string_view>
#include <vector>

#include "rewards/Grant.h"

/// The rewards of the first victory, up to three, as a stage's clear record lists them: type, number, whether it is
/// won, then item and quantity for each. The list ends with the first item 0.
std::vector<Grant::Item> ReadFirstRewards(std::string_view clearInfo);
