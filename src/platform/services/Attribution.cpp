/*
 * Writes the start and each reported purchase to the debug log, without the app key, receipt or
 * signature.
 */
#include "platform/services/Attribution.h"

#include "platform/Log.h"

void Attribution::Connect(const std::string&, const std::string& store) {
    Log::Debug("Attribution: started, from {}", store);
}

void Attribution::ReportPurchase(const PurchaseReport& report) {
    Log::Debug("Attribution: {} x {} for {} {}", report.quantity, report.productId, report.unitPrice,
               report.currencyCode);
}
