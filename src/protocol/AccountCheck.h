#pragma once

#include <string>
#include <string_view>

#include "protocol/Settings.h"

namespace Protocol {

/// The `check_id` that every request of an account carries.
std::string AccountCheck(std::string_view uuid, std::string_view userId, std::string_view code = SharedSettings().code);

}  // namespace Protocol
