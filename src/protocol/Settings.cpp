/*
 * Builds the connection settings from defaults and environment variables, and the paths of
 * operations. A malformed code or table is logged and leaves its default in place, so reading goes
 * on. SharedSettings keeps its first result; later changes to the environment don't reach it.
 */
#include "protocol/Settings.h"

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <optional>

#include "platform/Log.h"

namespace {

constexpr std::array<std::int32_t, 30> kDefaultDigestTable = {
    58211,  -7340, 912,    40417, -66,   183290, 7,     -25519, 3301,  99874, -1208, 645,   -730021, 17,    28856,
    -41993, 506,   122047, -9,    70318, -3654,  81500, 264,    -1777, 39,    -5082, 61429, 8813,    -9104, 2750};

std::string Environment(const char* name) {
    const char* value = std::getenv(name);
    // A std::string can't be made from null, so an unset variable comes back like an empty one.
    return value ? value : "";
}

bool IsCode(std::string_view text) {
    return text.size() == 3 && std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; });
}

// Takes exactly 30 numbers. from_chars skips no blanks and accepts no plus sign, so "1, 2" fails
// at the blank; a number beyond 32 bits fails too.
std::optional<std::array<std::int32_t, 30>> ReadTable(std::string_view text) {
    std::array<std::int32_t, 30> table{};
    const char* at = text.data();
    const char* const end = at + text.size();
    for (std::size_t i = 0; i < table.size(); ++i) {
        // The end is tested first, so nothing is read past the text when it has too few numbers.
        if (i > 0 && (at == end || *at++ != ',')) return std::nullopt;
        const auto [next, error] = std::from_chars(at, end, table[i]);
        if (error != std::errc()) return std::nullopt;
        at = next;
    }
    // Text left over, such as a 31st number or a closing comma, refuses the whole table.
    return at == end ? std::optional(table) : std::nullopt;
}

}  // namespace

Protocol::Settings Protocol::ReadSettings() {
    Settings settings{Environment("DRUVAN_SERVER"), std::string(Protocol::kDefaultCode), kDefaultDigestTable};
    while (settings.address.ends_with('/')) settings.address.pop_back();
    if (!settings.address.empty() && settings.address.find("://") == std::string::npos)
        settings.address.insert(0, "http://");

    if (const std::string code = Environment("DRUVAN_PROTOCOL_CODE"); IsCode(code)) {
        settings.code = code;
    } else if (!code.empty()) {
        Log::Error("DRUVAN_PROTOCOL_CODE must be three digits; the default is used");
    }
    if (const std::string text = Environment("DRUVAN_DIGEST_TABLE"); !text.empty()) {
        if (const auto table = ReadTable(text)) {
            settings.digestTable = *table;
        } else {
            Log::Error("DRUVAN_DIGEST_TABLE must be 30 whole numbers with commas between; the default is used");
        }
    }
    return settings;
}

const Protocol::Settings& Protocol::SharedSettings() {
    static const Settings settings = ReadSettings();
    return settings;
}

std::string Protocol::OperationPath(std::string_view operation) {
    std::string path(kReleasePath);
    return path.append(operation).append(kSuffix);
}
