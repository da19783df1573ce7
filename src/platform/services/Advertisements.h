#pragma once

#include <string>

#include "platform/object/Event.h"

/// Videos of an advertising service. Units have identifiers given by the service. Here a full-screen card stands for a
/// video: it counts down and can be closed early, without the reward.
namespace Advertisements {

struct Events {
    Event<> initialised;
    Event<const std::string&> loaded;
    Event<const std::string&, const std::string&> loadFailed;  // unit, code's name
    Event<const std::string&> displayed;
    Event<const std::string&, const std::string&> displayFailed;
    Event<const std::string&> clicked;
    Event<const std::string&> rewardReceived;
    Event<const std::string&> hidden;
    Event<const std::string&> revenuePaid;
};
Events& On();

/// `initialised` follows on a later frame.
void Initialise(const std::string& key);
void Load(const std::string& unit);
bool IsReady(const std::string& unit);
void Show(const std::string& unit);

void ShowBanner(const std::string& unit);
void HideBanner();

/// Off: every load fails, as without a network.
void SetAvailable(bool available);

}  // namespace Advertisements
