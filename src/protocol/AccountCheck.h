#pragma once

#include <string>
#include <string_view>

namespace Protocol {

/// The `check_id` that every request of an account carries.
std::string AccountCheck(std::string_view uuid, std::string_view userId);

}  // namespace Protocol
