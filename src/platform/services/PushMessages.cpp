/*
 * Reports the parts as available and permission as given, on a later frame where a callback waits;
 * Listen drops both callbacks, so neither is called.
 */
#include "platform/services/PushMessages.h"

#include "platform/services/ServiceCard.h"

void PushMessages::CheckParts(std::function<void(const std::string&)> done) {
    ServiceCard::CallLater([done = std::move(done)] { done("Available"); });
}

void PushMessages::Listen(std::function<void()>, std::function<void(const std::string&)>) {}

bool PushMessages::IsPermitted() {
    return true;
}

void PushMessages::AskPermission(std::function<void(bool)> done) {
    ServiceCard::CallLater([done = std::move(done)] { done(true); });
}
