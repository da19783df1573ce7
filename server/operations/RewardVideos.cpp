#include "server/operations/RewardVideos.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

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
    RewardVideo reward;
    int perDay;
};
constexpr std::array<DailyLimit, 7> kLimits{{
    {RewardVideo::RulerRevival, 10},
    {RewardVideo::Diamonds, 3},
    {RewardVideo::Coins, 3},
    {RewardVideo::Continuation, kAnyNumber},
    {RewardVideo::Draw, 3},
    {RewardVideo::Lives, 3},
    {RewardVideo::TrialChallenge, 1},
}};

std::string CounterName(RewardVideo reward) {
    return fmt::format("video {}", static_cast<int>(reward));
}

/// The server can't see whether a video ran; it only counts what a day allows.
Reply SetRewardVideoInfo(Call& call) {
    Player& player = call.player;
    const auto reward = static_cast<RewardVideo>(call.form.Number("reward_type_id"));
    if (std::ranges::find(kLimits, reward, &DailyLimit::reward) == kLimits.end()) throw Refusal("no such reward");
    if (VideosLeft(player, reward) == 0) throw Refusal("no video is left today");
    player.AddToday(CounterName(reward));

    Gains gains;
    std::string monsters, draws;
    if (reward == RewardVideo::Lives) player.account.life.Change(kLives, player.now);
    const int worth = WorthOf(player, reward);
    if (reward == RewardVideo::Diamonds) gains = player.Give(std::array{ItemAmount{ItemAmount::kDiamonds, worth}});
    if (reward == RewardVideo::Coins) gains = player.Give(std::array{ItemAmount{ItemAmount::kCoins, worth}});
    if (reward == RewardVideo::Draw) {
        monsters = ReplyTexts::Monsters(player, Draws::Take(player, call.world.data, 1));
        draws = Draws::Counters(call.world.data, player);
    }
    return {fmt::format("{},{}", static_cast<int>(reward), VideosLeft(player, reward)),
            ReplyTexts::Life(player),
            ReplyTexts::Currencies(gains),
            ReplyTexts::CurrencyTotals(player),
            monsters,
            reward == RewardVideo::Coins      ? ShopTexts::Normal(call)
            : reward == RewardVideo::Diamonds ? ShopTexts::Daily(call)
                                              : "",
            draws};
}

}  // namespace

int VideosLeft(const Player& player, RewardVideo reward) {
    const auto limit = std::ranges::find(kLimits, reward, &DailyLimit::reward);
    return limit == kLimits.end() ? 0 : std::max(0, limit->perDay - player.CountToday(CounterName(reward)));
}

int WorthOf(const Player& player, RewardVideo reward) {
    if (reward == RewardVideo::Diamonds) return kDiamonds;
    return reward == RewardVideo::Coins ? kCoins + kCoinsPerLevel * player.account.level : 0;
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
