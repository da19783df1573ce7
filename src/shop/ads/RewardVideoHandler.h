#pragma once

#include <functional>
#include <string>

#include "core/SingletonTool.h"
#include "platform/object/Event.h"
#include "protocol/RewardVideoType.h"

class ServerReply;

/// Asks the server for the reward of a watched video. The server decides what it is and how often a day. It also knows
/// the server's time.
class RewardVideoHandler : public SingletonTool<RewardVideoHandler> {
public:
    /// Videos for a draw that are left today.
    int GachaAdsCount = 0;
    /// The last server time.
    std::string NowGMTTime;

    /// A reward has come and is stored; the reply holds the shop's new list, too.
    static Event<RewardVideoType, const ServerReply&>& Granted();

    void PHP_SetRewardVideoInfoCor(RewardVideoType type, int monsterBagIndex, std::function<void()> done = {},
                                   std::function<void()> failed = {});
    void PHP_GetDateTime(std::function<void()> done = {});

private:
    void GetServerTimeResult(const ServerReply& reply);
};
