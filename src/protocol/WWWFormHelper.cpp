#include "protocol/WWWFormHelper.h"

#include <algorithm>
#include <array>

#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

// Whoever knows one of these can act for the account.
constexpr std::array<std::string_view, 2> kSecretFields = {"check_id", "uuid"};
constexpr std::string_view kPasswordField = "pw";

}  // namespace

void WWWFormHelper::PrintFields(const std::vector<std::pair<std::string, std::string>>& form) {
    if (!Log::IsOn(Log::Level::Debug)) return;
    for (const auto& [name, value] : form)
        if (name == kPasswordField) return;
    for (const auto& [name, value] : form)
        if (std::ranges::find(kSecretFields, name) == kSecretFields.end())
            Log::Debug("Field Name: {} | Value: {}", name, value);
}

std::string WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(const std::vector<int>& list) {
    std::vector<std::pair<int, int>> counts;  // in the order of first appearance
    for (const int id : list) {
        const auto known = std::ranges::find(counts, id, &std::pair<int, int>::first);
        if (known == counts.end())
            counts.emplace_back(id, 1);
        else
            ++known->second;
    }
    std::string text;
    for (const auto& [id, count] : counts) text += fmt::format("{}{},{}", text.empty() ? "" : ";", id, count);
    return text;
}

std::vector<int> WWWFormHelper::SetDefeatedEnemiesIDListPHPStringToINTList(std::string_view text) {
    std::vector<int> list;
    for (const std::string_view part : SplitFilled(text, ";")) {
        const auto values = Split(part, ",");
        const auto id = Numbers::TryInt(values[0]);
        const auto count = values.size() == 2 ? Numbers::TryInt(values[1]) : std::nullopt;
        if (!id || !count) return {};
        list.insert(list.end(), static_cast<std::size_t>(std::max(*count, 0)), *id);
    }
    return list;
}
