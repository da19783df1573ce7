/*
 * Holds one list of products and one listener and sells through a dialog. SetUp replaces both, and
 * Buy refuses until the delayed call has made the store ready.
 */
#include "platform/services/Purchases.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "platform/Guid.h"
#include "platform/services/ServiceCard.h"

namespace {

constexpr const char* kCurrency = "TWD";

std::vector<std::string> products;
Purchases::Listener listener;
bool isReady = false;

Purchases::Purchase Complete(const std::string& productId) {
    const std::string transactionId = NewGuid();
    // Each level is dumped to text before it goes into the next, so a reader parses the receipt,
    // then its payload, then the order.
    const nlohmann::json order{{"orderId", transactionId}, {"productId", productId}};
    const nlohmann::json payload{{"json", order.dump()}, {"signature", ""}};
    const nlohmann::json receipt{{"TransactionID", transactionId}, {"Payload", payload.dump()}};
    return {productId, transactionId, kCurrency, 0, receipt.dump()};
}

}  // namespace

void Purchases::SetUp(std::vector<std::string> productIds, Listener newListener) {
    products = std::move(productIds);
    listener = std::move(newListener);
    isReady = false;
    ServiceCard::CallLater([] {
        isReady = true;
        if (listener.onReady) listener.onReady();
    });
}

bool Purchases::Buy(const std::string& productId) {
    // After false no callback follows; after true the answer goes to the listener that is set when
    // the player answers.
    if (!isReady || std::ranges::find(products, productId) == products.end()) return false;
    ServiceCard::Show("purchase-card", [productId](bool yes) {
        if (yes && listener.onCompleted) listener.onCompleted(Complete(productId));
        if (!yes && listener.onFailed) listener.onFailed(productId, "UserCancelled");
    });
    return true;
}
