#pragma once

#include <functional>
#include <string>
#include <vector>

/// The platform's store. Here a dialog asks whether to buy; nothing is charged.
namespace Purchases {

struct Product {
    std::string id;
    std::string currencyCode = "TWD";
    double price = 0;
};

struct Purchase {
    Product product;
    std::string transactionId;
    /// JSON with "Payload", a JSON text that holds "json" and "signature".
    std::string receipt;
};

struct Listener {
    std::function<void()> onReady;
    std::function<void(const std::string& reason)> onSetUpFailed;
    std::function<void(const Purchase&)> onCompleted;
    std::function<void(const std::string& productId, const std::string& reason)> onFailed;
};

/// Registers the products; the listener hears the outcome on a later frame, and of every purchase from then on.
void SetUp(std::vector<Product> products, Listener listener);
/// False when the store isn't set up or has no such product.
bool Buy(const std::string& productId);

}  // namespace Purchases
