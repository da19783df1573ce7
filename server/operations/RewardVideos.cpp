#include "server/operations/RewardVideos.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "protocol/ItemNumbers.h"
#include "protocol/replies/Shop.h"
#include "server/World.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/operations/ShopTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Draws.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr int kLives = 10;
constexpr int kDiamonds = 30;
constexpr int kCoins = 1000, kCoinsPerLevel = 100;

/// More than a day has time for.
constexpr int kAnyNumber = 9999;

struct DailyLimit {
    RewardVideoType reward;
    int perDay;
};
constexpr std::array<DailyLimit, 7> kLimits{{
    {RewardVideoType::DruvanReborn, 10},
    {RewardVideoType::BuyDiamond, 3},
    {RewardVideoType::BuyCoin, 3},
    {RewardVideoType::PlayPVP, kAnyNumber},
    {RewardVideoType::Gacha, 3},
    {RewardVideoType::LifeRecovery, 3},
    {RewardVideoType::TrialChallenge, 1},
}};

std::string CounterName(RewardVideoType reward) {
    return fmt::format("video {}", static_cast<int>(reward));
}

/// The server can't see whether a video ran; it only counts what a day allows.
Reply SetRewardVideoInfo(Call& call) {
    Player& player = call.player;
    const auto reward = static_cast<RewardVideoType>(call.form.Number("reward_type_id"));
    if (std::ranges::find(kLimits, reward, &DailyLimit::reward) == kLimits.end()) throw Refusal("no such reward");
    if (VideosLeft(player, reward) > 0)
        player.AddToday(CounterName(reward));
    else if (reward != RewardVideoType::TrialChallenge)  // whose attempt stays open until it is begun
        throw Refusal(Text{"There are no more videos today.", "今天已經沒有影片可看了。"});

    Gains gains;
    std::string monsters, draws;
    if (reward == RewardVideoType::LifeRecovery) player.account.life.Change(kLives, player.now);
    const int worth = WorthOf(player, reward);
    if (reward == RewardVideoType::BuyDiamond)
        gains = player.Give(std::array{ItemAmount{ItemNumbers::kDiamonds, worth}});
    if (reward == RewardVideoType::BuyCoin) gains = player.Give(std::array{ItemAmount{ItemNumbers::kCoins, worth}});
    if (reward == RewardVideoType::Gacha) {
        monsters = ReplyTexts::Monsters(player, Draws::Take(player, call.world.data, 1));
        draws = Draws::Counters(call.world.data, player);
    }
    return {{VideoReward::Left, fmt::format("{},{}", static_cast<int>(reward), VideosLeft(player, reward))},
            {VideoReward::Life, ReplyTexts::Life(player)},
            {VideoReward::Currencies, ReplyTexts::Currencies(gains)},
            {VideoReward::CurrencyTotals, ReplyTexts::CurrencyTotals(player)},
            {VideoReward::Monsters, monsters},
            {VideoReward::ShopList, reward == RewardVideoType::BuyCoin      ? ShopTexts::Normal(call)
                                    : reward == RewardVideoType::BuyDiamond ? ShopTexts::Daily(call)
                                                                            : ""},
            {VideoReward::DrawCounters, draws}};
}

}  // namespace

int VideosLeft(const Player& player, RewardVideoType reward) {
    const auto limit = std::ranges::find(kLimits, reward, &DailyLimit::reward);
    return limit == kLimits.end() ? 0 : std::max(0, limit->perDay - player.CountToday(CounterName(reward)));
}

int WorthOf(const Player& player, RewardVideoType reward) {
    if (reward == RewardVideoType::BuyDiamond) return kDiamonds;
    return reward == RewardVideoType::BuyCoin ? kCoins + kCoinsPerLevel * player.account.level : 0;
}

std::span<const Operation> RewardVideoOperations() {
    static const Operation kOperations[] = {
        {"set_reward_video_info",
         {NumberField("reward_type_id", 1, 11), NumberField("monster_bag_index", 0, 0)},
         SetRewardVideoInfo},
    };
    return kOperations;
}

}  // namespace Server
