#include "protocol/replies/Ruler.h"

#include <fmt/format.h>

#include "server/World.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/state/Amounts.h"
#include "server/state/Player.h"

namespace Server {

namespace {

/// "level,next total,experience,levelled,own total". At the highest level the bar ends where it begins.
std::string LevelText(const Call& call, bool hasLevelled) {
    const auto& levels = call.world.data.rulerLevels;
    const Account& account = call.player.account;
    const auto level = static_cast<std::size_t>(account.level);
    const int own = levels[level - 1].totalExperience;
    const int next = level < levels.size() ? levels[level].totalExperience : own;
    return fmt::format("{},{},{},{},{}", level, next, account.experience, hasLevelled ? 1 : 0, own);
}

Reply Header(const Call& call, bool hasLevelled, std::span<const ItemAmount> rewards) {
    return {{RulerHeader::Life, ReplyTexts::Life(call.player)},
            {RulerHeader::CurrencyTotals, ReplyTexts::CurrencyTotals(call.player)},
            {RulerHeader::Ruler, LevelText(call, hasLevelled)},
            {RulerHeader::Rewards, ReplyTexts::Items(rewards)},
            {RulerHeader::RewardTotals, ReplyTexts::ItemTotals(call.player, rewards)},
            {RulerHeader::Costume, std::to_string(call.player.account.costume)}};
}

Reply GetHeaderInfo(Call& call) {
    return Header(call, false, {});
}

/// Raises the ruler as far as its experience reaches. The game also asks when there is nothing to raise.
Reply GetKingLevelupInfo(Call& call) {
    const auto& levels = call.world.data.rulerLevels;
    Account& account = call.player.account;
    const int before = account.level;
    std::vector<ItemAmount> rewards;
    while (account.level < static_cast<int>(levels.size())) {
        const RulerLevel& next = levels[static_cast<std::size_t>(account.level)];
        if (account.experience < next.totalExperience) break;
        ++account.level;
        rewards.insert(rewards.end(), next.rewards.begin(), next.rewards.end());
    }
    rewards = Merged(rewards);
    call.player.Give(rewards);
    return Header(call, account.level > before, rewards);
}

}  // namespace

std::span<const Operation> RulerOperations() {
    static const Operation kOperations[] = {
        {"get_header_info", {}, GetHeaderInfo},
        {"get_kinglevelup_info", {}, GetKingLevelupInfo},
    };
    return kOperations;
}

}  // namespace Server
