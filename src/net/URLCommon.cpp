/*
 * Keeps the server's base address in one variable and puts it in front of paths at the moment of
 * each call, so SetBaseAddress has to come first.
 */
#include "net/URLCommon.h"

#include <cstdlib>

#include "protocol/Settings.h"

namespace {

std::string base;

std::string InRelease(std::string_view page) {
    return fmt::format("{}{}{}", base, Protocol::kReleasePath, page);
}

}  // namespace

void URLCommon::SetBaseAddress(std::string address) {
    base = std::move(address);
}
const std::string& URLCommon::BaseAddress() {
    return base;
}

std::string URLCommon::Address(const Operation& operation) {
    return base + Protocol::OperationPath(operation.name);
}

std::string URLCommon::URL_Support() {
    return InRelease("support/");
}
std::string URLCommon::URL_Rule() {
    return InRelease("support/rule.php");
}
std::string URLCommon::URL_Store() {
    return fmt::format("{}/{}/store.php", base, LanguageVersion);
}
std::string URLCommon::URL_Privacy_iOS() {
    return InRelease("support/privacy.php");
}
std::string URLCommon::URL_Privacy_Android() {
    return InRelease("support/privacy.php?os=1");
}

std::string URLCommon::URL_Privacy_KX() {
    const char* site = std::getenv("DRUVAN_SITE");
    // An unset variable falls back to the game server. One that is set but empty still counts as
    // set, and leaves a path without a host.
    return (site ? site : base) + "/policy/policy.php?l=en";
}
