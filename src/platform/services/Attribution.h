#pragma once

#include <string>

/// Tells the install-attribution service what happened. No such service is connected here: the log takes the reports.
namespace Attribution {

struct PurchaseReport {
    std::string productId;
    std::string currencyCode;
    int quantity = 1;
    double unitPrice = 0;
    std::string receipt;
    std::string signature;
};

void Connect(const std::string& appKey, const std::string& store);
void ReportPurchase(const PurchaseReport& report);

}  // namespace Attribution
