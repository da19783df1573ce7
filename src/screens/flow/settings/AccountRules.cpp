/*
 * Checks a backup password and turns an account number into the user ID.
 */
#include "screens/flow/settings/AccountRules.h"

#include <fmt/format.h>

#include <cstdint>

#include "platform/text/Utf8.h"

namespace {

constexpr int kShortest = 8, kLongest = 16;
constexpr std::uint32_t kHighestNumber = 1'000'000'000;

}  // namespace

std::string_view AccountRules::PasswordFault(std::string_view password) {
    // Counted in UTF-16 units, not bytes: a kana counts one, most emoji two or more. Both 8 and 16
    // are allowed.
    const int length = Utf8::Utf16Length(password);
    if (length > kLongest) return "Popup/Popup_DataOption_PasswordError_OverLength";
    // Comes before the check for shortness, so that an empty password gets this term.
    if (password.empty() || password.find(' ') != std::string_view::npos)
        return "Popup/Popup_DataOption_PasswordError_Nowords";
    if (length < kShortest) return "Popup/Popup_DataOption_PasswordError_LowerLength";
    return {};
}

std::string AccountRules::UserIdOf(int accountNumber) {
    // Higher numbers give lower IDs: account 1 becomes 999,999,999, which is "3b9ac9ff".
    return fmt::format("{:x}", kHighestNumber - static_cast<std::uint32_t>(accountNumber));
}
