#pragma once

#include <functional>
#include <string>
#include <vector>

/// The platform's store. Here a dialog asks the player; nothing is ever charged.
namespace Purchases {

struct Purchase {
    std::string productId;
    std::string transactionId;
    std::string currencyCode;
    double price = 0;
    /// JSON. Its "Payload" is again a JSON text, with "json" and "signature".
    std::string receipt;
};

struct Listener {
    std::function<void()> onReady;
    std::function<void(const std::string& reason)> onSetUpFailed;
    std::function<void(const Purchase&)> onCompleted;
    std::function<void(const std::string& productId, const std::string& reason)> onFailed;
};

/// Registers the products. The listener hears the outcome on a later frame, and of every purchase from then on.
void SetUp(std::vector<std::string> productIds, Listener listener);
/// Opens the store's dialog; false when the store isn't set up or has no such product.
bool Buy(const std::string& productId);

}  // namespace Purchases
