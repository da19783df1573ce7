/*
 * Writes the fields of a form to the debug log and packs lists of ids into counted text.
 */
#include "protocol/WWWFormHelper.h"

#include <algorithm>
#include <array>

#include "platform/Log.h"

namespace {

// Whoever knows one of these can act for the account.
constexpr std::array<std::string_view, 2> kSecretFields = {"check_id", "uuid"};
constexpr std::string_view kPasswordField = "pw";

}  // namespace

void WWWFormHelper::PrintFields(const std::vector<std::pair<std::string, std::string>>& form) {
    if (!Log::IsOn(Log::Level::Debug)) return;
    // The whole form is searched before anything is written, since the password may come after
    // other fields; a form that has it isn't logged at all.
    for (const auto& [name, value] : form)
        if (name == kPasswordField) return;
    for (const auto& [name, value] : form)
        if (std::ranges::find(kSecretFields, name) == kSecretFields.end())
            Log::Debug("Field Name: {} | Value: {}", name, value);
}

std::string WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(std::span<const int> list) {
    std::vector<std::pair<int, int>> counts;  // in the order of first appearance
    for (const int id : list) {
        // Searching a plain list keeps the order of first appearance, which a sorted map would
        // lose: 7, 5, 7 gives "7,2;5,1".
        const auto known = std::ranges::find(counts, id, &std::pair<int, int>::first);
        if (known == counts.end())
            counts.emplace_back(id, 1);
        else
            ++known->second;
    }
    std::string text;
    // The text is empty only before the first pair, so no semicolon leads; an empty list gives
    // empty text.
    for (const auto& [id, count] : counts) text += fmt::format("{}{},{}", text.empty() ? "" : ";", id, count);
    return text;
}
