/*
 * Takes a purchase from the store's dialogue to the goods in the player's account. PurchaseStart
 * locks out further purchases until the store's callbacks lead to End. ProcessPurchase writes a
 * paid order to OpenOrders, reports it for attribution and sends it to the game server; the reply
 * stores the goods, strikes the order off and raises Granted. Orders still on the list are sent
 * again at the next start.
 */
#include "shop/services/InAppPurchaseController.h"

#include <nlohmann/json.hpp>

#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "net/InternetLoadingHandler.h"
#include "net/LoginResults.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Log.h"
#include "platform/services/Attribution.h"
#include "platform/text/Terms.h"
#include "protocol/replies/Shop.h"
#include "rewards/GetItemPopup.h"
#include "rewards/TakeRewards.h"
#include "shop/services/Products.h"

SCENE_COMPONENT(InAppPurchaseController)

Event<int, const ServerReply&>& InAppPurchaseController::Granted() {
    static Event<int, const ServerReply&> event;
    return event;
}

void InAppPurchaseController::OnCreate() {
    SingletonTool::OnCreate();
    if (IsInstance()) Object().Persist();
}

void InAppPurchaseController::OnStart() {
    SetUp();
    // All gives a list of its own, so replies that remove orders don't disturb the loop. The empty
    // callback keeps failures at the start silent.
    for (const auto& order : OpenOrders::All()) PHP_SetPurchaseInfo(order, {});
}

void InAppPurchaseController::SetUp() {
    Purchases::SetUp(
        Products::Identifiers(),
        {.onReady = [] { Log::Debug("the store is ready"); },
         .onSetUpFailed = [](const std::string& reason) { Log::Warning("the store isn't there: {}", reason); },
         .onCompleted = [this](const Purchases::Purchase& purchase) { ProcessPurchase(purchase); },
         .onFailed =
             [this](const std::string& product, const std::string& reason) {
                 Log::Info("{} was not bought: {}", product, reason);
                 End();
             }});
}

void InAppPurchaseController::PurchaseStart(int product) {
    // A second call while a purchase runs ends here, before it could begin another wait.
    if (std::exchange(mNowPurchase, true)) return;
    waiting = InternetLoadingHandler::Begin();
    // On true the wait goes on until onCompleted or onFailed calls End; on false it has to end
    // right here.
    if (Purchases::Buy(std::string(Products::Identifier(product)))) return;
    Log::Warning("The store can't sell product {}", product);
    End();
}

void InAppPurchaseController::End() {
    mNowPurchase = false;
    waiting.End();
}

void InAppPurchaseController::ProcessPurchase(const Purchases::Purchase& purchase) {
    End();
    const OpenOrders::Order order{Products::Number(purchase.productId), purchase.transactionId};
    // Stored before the report and the request, so that a paid order is still known if the program
    // stops during either.
    OpenOrders::Add(order);
    ReportToAttribution(purchase);
    PHP_SetPurchaseInfo(order, [] { Message::Show(Terms::Find("Shop/PurchaseWaits")); });
}

void InAppPurchaseController::ReportToAttribution(const Purchases::Purchase& purchase) {
    Attribution::PurchaseReport report{
        .productId = purchase.productId, .currencyCode = purchase.currencyCode, .unitPrice = purchase.price};
    try {
        const auto payload =
            nlohmann::json::parse(nlohmann::json::parse(purchase.receipt).at("Payload").get<std::string>());
        report.receipt = payload.at("json").get<std::string>();
        report.signature = payload.at("signature").get<std::string>();
        Attribution::ReportPurchase(report);
    } catch (const nlohmann::json::exception& fault) {
        Log::Error("A purchase could not be reported: {}", fault.what());
    }
}

namespace {

Grant TakePurchase(int product, const ServerReply& reply) {
    Grant grant;
    TakeRewards::Currencies(grant, reply[Purchase::Currencies], reply[Purchase::CurrencyTotals]);
    TakeRewards::Items(grant, reply[Purchase::Items], reply[Purchase::ItemTotals]);
    if (product == Products::kPremiumPass) LoginResults::SetPremiumPassEnd(reply[Purchase::PremiumPass]);
    return grant;
}

}  // namespace

// The callbacks take a copy of the order, because the reply comes after the caller's reference may
// be gone.
void InAppPurchaseController::PHP_SetPurchaseInfo(const OpenOrders::Order& order, std::function<void()> refused) {
    ServerRequest(URLCommon::URL_SetPurchaseInfo,
                  {{"purchase_id", std::to_string(order.product)}, {"order_number", order.number}})
        .Keep(
            [order](const ServerReply& reply) {
                const Grant grant = TakePurchase(order.product, reply);
                // Comes after the goods are stored: if TakePurchase throws, the order stays on the
                // list and is sent again at the next start.
                OpenOrders::Remove(order.number);
                return grant;
            },
            [order](Grant& grant, const ServerReply& reply) {
                Granted().Raise(order.product, reply);
                // A purchase that brings no coins, diamonds or items, or a time without a
                // PopUpManager, shows no popup; Granted is raised all the same.
                if (PopUpManager::isInitialized() && (grant.coins != 0 || grant.diamonds != 0 || !grant.items.empty()))
                    GetItemPopup::Show(std::move(grant));
            })
        .Failure(std::move(refused))
        .Send(*this);
}
