/*
 * Claims video rewards from the server and turns its clock into countdowns. A reward reply first
 * goes through TakeReward, which writes life, currencies and monsters to the shared state; then
 * Granted tells the listeners, and last the caller's done runs. The time request works alike: the
 * countdowns are stored before its done is called.
 */
#include "shop/ads/RewardVideoHandler.h"

#include "core/popups/Message.h"
#include "core/state/Reconciliation.h"
#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Dates.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/replies/Shop.h"
#include "shop/ads/RefreshTimes.h"
#include "shop/gacha/DrawnMonsters.h"
#include "shop/gacha/GachaCounters.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(RewardVideoHandler)

namespace {

/// Gives how many videos of the kind are left.
int TakeReward(RewardVideoType type, const ServerReply& reply) {
    // The second part of the field is the count; at() throws if there is none, before anything of
    // the reward is stored.
    const int left = Numbers::Int(Split(std::string_view(reply[VideoReward::Left]), ",").at(1));
    LifeCalculateHandler::SetLifeInfo(reply[VideoReward::Life]);
    ServerDataCheck_SetCurrency_Treasure(reply[VideoReward::Currencies], reply[VideoReward::CurrencyTotals]);
    if (type == RewardVideoType::LifeRecovery) SetLifeAdsQuantity(left);
    if (type == RewardVideoType::TrialChallenge) SetTodayTrialHasUseAdsChallenge(true);
    // Counters and monsters are read for draws alone; other kinds leave the last draw as it was.
    if (type == RewardVideoType::Gacha) {
        GachaCounters::Store(reply[VideoReward::DrawCounters]);
        DrawnMonsters::Take(reply[VideoReward::Monsters]);
    }
    return left;
}

}  // namespace

Event<RewardVideoType, const ServerReply&>& RewardVideoHandler::Granted() {
    // Created at the first call and shared by the whole program, so listeners can subscribe
    // without an instance of the handler.
    static Event<RewardVideoType, const ServerReply&> event;
    return event;
}

void RewardVideoHandler::PHP_SetRewardVideoInfoCor(RewardVideoType type, int monsterBagIndex,
                                                   std::function<void()> done, std::function<void()> failed) {
    ServerRequest(URLCommon::URL_SetRewardVideoInfo, {{"reward_type_id", std::to_string(static_cast<int>(type))},
                                                      {"monster_bag_index", std::to_string(monsterBagIndex)}})
        .Keep([type](const ServerReply& reply) { return TakeReward(type, reply); },
              [this, type, done = std::move(done)](int left, const ServerReply& reply) {
                  // Set before Granted is raised, so that listeners and done already see the new
                  // count.
                  if (type == RewardVideoType::Gacha) GachaAdsCount = left;
                  Granted().Raise(type, reply);
                  if (done) done();
              })
        .Any(Message::ShowRefusal)
        .Failure([failed = std::move(failed)] {
            if (failed) failed();
        })
        .ButtonWaits()  // with the pass there is no video in between
        .Send(*this);
}

void RewardVideoHandler::PHP_GetDateTime(std::function<void()> done) {
    ServerRequest(URLCommon::URL_GetGmt)
        .Success([this, done = std::move(done)](const ServerReply& reply) {
            GetServerTimeResult(reply);
            if (done) done();
        })
        .Send(*this);
}

void RewardVideoHandler::GetServerTimeResult(const ServerReply& reply) {
    const auto now = Dates::Read(reply.Only());
    // Thrown before anything is written: after an unreadable time, NowGMTTime and both countdowns
    // keep their old values.
    if (!now) throw Numbers::FormatError("the server's time can't be read");
    NowGMTTime = Dates::Text(*now);
    const RefreshTimes times = RefreshTimes::At(*now);
    SetGachaAdsRemainingTime(static_cast<float>(times.untilFreeDraw.count()));
    SetNextDayRemainingTime(static_cast<float>(times.untilNextDay.count()));
}
