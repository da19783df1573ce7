#pragma once

#include <string>

#include "core/SingletonTool.h"
#include "net/InternetLoadingHandler.h"
#include "platform/object/Event.h"
#include "platform/services/Purchases.h"
#include "shop/services/OpenOrders.h"

class ServerReply;

/// Buys products of the platform's store and fetches what they bring from the game server. A paid order is reported
/// until the server has answered it, whatever happens to the program meanwhile. Lives as long as the program.
class InAppPurchaseController : public SingletonTool<InAppPurchaseController> {
public:
    /// The goods of a product have come and are stored; the player sees them. The shop's new packs stand in [8].
    static Event<int, const ServerReply&>& Granted();

    void OnCreate() override;
    void OnStart() override;

    /// One purchase at a time. The number is the product's in the shop.
    void PurchaseStart(int product);

private:
    void SetUp();
    void ProcessPurchase(const Purchases::Purchase& purchase);
    void ReportToAttribution(const Purchases::Purchase& purchase);
    void End();
    void PHP_SetPurchaseInfo(const OpenOrders::Order& order, std::function<void()> refused);

    bool mNowPurchase = false;
    InternetLoadingHandler::Waiting waiting;
};
