#pragma once

#include <string>

#include "platform/object/Event.h"

/// Videos of an advertising service, each named by the unit that the service gave for its place in the game. Here a
/// full-screen card stands for a video: it counts down, and whoever closes it early gets no reward.
namespace Advertisements {

using Unit = const std::string&;

struct Events {
    Event<> initialised;
    Event<Unit> loaded;
    Event<Unit, const std::string&> loadFailed;  // with the name of the reason
    Event<Unit> displayed;
    Event<Unit, const std::string&> displayFailed;
    Event<Unit> clicked;
    Event<Unit> rewardReceived;
    Event<Unit> hidden;
    Event<Unit> revenuePaid;
};
Events& On();

/// `initialised` follows on a later frame, and so does the outcome of a load.
void Initialise(const std::string& key);
void Load(const std::string& unit);
bool IsReady(const std::string& unit);
/// Uses up what was loaded.
void Show(const std::string& unit);

/// Off: nothing can be loaded, as without a network. It begins like that when DRUVAN_NO_VIDEOS is set.
void SetAvailable(bool available);

}  // namespace Advertisements
