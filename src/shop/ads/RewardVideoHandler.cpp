#include "shop/ads/RewardVideoHandler.h"

#include "core/DataStorageHandler.h"
#include "core/LifeCalculateHandler.h"
#include "net/ServerRequest.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

SCENE_COMPONENT(RewardVideoHandler)

void RewardVideoHandler::PHP_SetRewardVideoInfoCor(RewardVideoType type, int monsterBagIndex,
                                                   std::function<void()> ended) {
    const auto end = [ended = std::move(ended)] {
        if (ended) ended();
    };
    ServerRequest(URLCommon::URL_SetRewardVideoInfo, {{"reward_type_id", std::to_string(static_cast<int>(type))},
                                                      {"monster_bag_index", std::to_string(monsterBagIndex)}})
        .Success([type, end](const ServerReply& reply) {
            // [3] kind and what is left of it today, [4] life
            const auto reward = Split(reply[3], ",");
            if (type == RewardVideoType::LifeRecovery && reward.size() >= 2)
                DataStorageHandler::SetLifeAdsQuantity(Numbers::Int(reward[1]));
            LifeCalculateHandler::SetLifeInfo(reply[4]);
            end();
        })
        .Failure(end)
        .Send(*this);
}
