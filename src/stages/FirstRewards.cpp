/*
 * Collects the items of clear records as grants, pair by pair, until an item 0 or a record that is
 * too short.
 */
#include "stages/FirstRewards.h"

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

constexpr std::size_t kFirstReward = 3;
constexpr std::size_t kShortestRecord = 7;

}  // namespace

std::vector<Grant::Item> ReadFirstRewards(std::string_view clearInfo) {
    std::vector<Grant::Item> rewards;
    for (const auto record : Split(clearInfo, ";")) {
        const auto fields = Split(record, ",");
        if (fields.size() < kShortestRecord) break;
        // Nine fields give pairs at 3, 5 and 7; with eight, the last has no quantity and is left
        // out.
        for (std::size_t i = kFirstReward; i + 1 < fields.size(); i += 2) {
            const int item = Numbers::IntOr(fields[i]);
            if (item == 0) return rewards;
            rewards.push_back({MissionRewardType::Item, item, Numbers::IntOr(fields[i + 1])});
        }
    }
    return rewards;
}
