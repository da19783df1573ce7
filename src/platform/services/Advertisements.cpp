/*
 * Plays the part of the advertising service with cards and raises its events. Load puts a unit
 * into `ready` and Show takes it out again, so each showing needs a load of its own.
 */
#include "platform/services/Advertisements.h"

#include <cstdlib>
#include <set>

#include "platform/services/ServiceCard.h"

namespace {

bool isAvailable = std::getenv("DRUVAN_NO_VIDEOS") == nullptr;
std::set<std::string> ready;

}  // namespace

Advertisements::Events& Advertisements::On() {
    static Events events;
    return events;
}

void Advertisements::Initialise(const std::string&) {
    ServiceCard::CallLater([] { On().initialised.Raise(); });
}

void Advertisements::Load(const std::string& unit) {
    // Availability is asked when the call runs, not when the load was requested.
    ServiceCard::CallLater([unit] {
        if (!isAvailable) return On().loadFailed.Raise(unit, "NoFill");
        ready.insert(unit);
        On().loaded.Raise(unit);
    });
}

bool Advertisements::IsReady(const std::string& unit) {
    return isAvailable && ready.contains(unit);
}

void Advertisements::Show(const std::string& unit) {
    if (!IsReady(unit)) return On().displayFailed.Raise(unit, "NotReady");
    ready.erase(unit);
    ServiceCard::Show("advertisement-card", [unit](bool watched) {
        // The reward is told before the card counts as hidden; both come after `displayed` and
        // `revenuePaid`, which don't wait for the answer.
        if (watched) On().rewardReceived.Raise(unit);
        On().hidden.Raise(unit);
    });
    On().displayed.Raise(unit);
    On().revenuePaid.Raise(unit);
}

void Advertisements::SetAvailable(bool available) {
    isAvailable = available;
}
