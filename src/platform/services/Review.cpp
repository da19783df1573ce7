/*
 * Both steps answer true through ServiceCard::CallLater; Launch also logs that the prompt would
 * open now.
 */
#include "platform/services/Review.h"

#include "platform/Log.h"
#include "platform/services/ServiceCard.h"

void Review::Request(std::function<void(bool)> done) {
    ServiceCard::CallLater([done = std::move(done)] { done(true); });
}

void Review::Launch(std::function<void(bool)> done) {
    Log::Debug("The store's rating prompt would open now");
    ServiceCard::CallLater([done = std::move(done)] { done(true); });
}
