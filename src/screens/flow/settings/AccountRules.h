#pragma once

#include <string>
#include <string_view>

/// Rules of moving an account to another device.
namespace AccountRules {

/// The term of what is wrong with a password for the backup; empty when it will do.
std::string_view PasswordFault(std::string_view password);

/// The user ID of an account by its number.
std::string UserIdOf(int accountNumber);

}  // namespace AccountRules
