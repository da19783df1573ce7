#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "core/SingletonTool.h"
#include "platform/object/Event.h"
#include "shop/catalogue/ShopInfo.h"

class ServerReply;
enum class RewardVideoType : std::int32_t;

/// What the shop sells now, and buying it. The server owns prices and stock; after every purchase it sends the list
/// anew.
class ShopHandler : public SingletonTool<ShopHandler> {
public:
    using Ended = std::function<void()>;

    std::vector<ShopInfo> shop_info_list;
    /// The offers of the day.
    std::vector<ShopInfo> shop_limit_info_list;
    std::vector<ShopLimitInfo> shop_limit_purchase_info_list;

    /// The first lists are there.
    Event<> Opened;
    /// Something was bought or refused: the lists are new.
    Event<> Changed;

    void OnCreate() override;
    void OnStart() override;

    /// Buys an offer in the way in which it is paid and shows what came. The player has been found able to pay. The
    /// platform's store takes over at once and counts as done; of a video that is broken off nobody hears.
    void Buy(const ShopInfo& offer, Ended done, Ended refused);

private:
    void HTTP_GetShopInfoCor(Event<>& loaded);
    void PHP_BuyItem(const ShopInfo& offer, Ended done, Ended failed);
    void PHP_BuyHero(const ShopInfo& offer, Ended done, Ended failed);
    void PHP_ExchangeCoin(const ShopInfo& offer, Ended done, Ended failed);
    void WatchVideo(const ShopInfo& offer, Ended done);
    void TakeVideoReward(RewardVideoType type, const ServerReply& reply);
};

namespace ShopRules {

/// An empty text leaves the list as it is.
template <class Offer>
void SetNewShopList(std::string_view shop_infos, std::vector<Offer>& list);

}  // namespace ShopRules
