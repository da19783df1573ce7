#pragma once

#include <string>
#include <utility>
#include <vector>

/// Names and values as a form sends them: URL-encoded UTF-8, in their order.
std::string FormText(const std::vector<std::pair<std::string, std::string>>& fields);
