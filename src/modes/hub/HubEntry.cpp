#include "modes/hub/HubEntry.h"

#include <array>

#include "core/Session.h"
#include "core/state/Values.h"
#include "platform/animation/Tween.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(HubEntry, Place, Icon, Lock, Text, UnlockAnimation)

namespace {

constexpr float kUnlockSeconds = 1;
constexpr Colour kClosed{0.6f, 0.56f, 0.74f, 1};

struct Steps {
    bool (*isUnlocked)();
    void (*unlock)();
};
/// In the order of HubPlace.
constexpr std::array kSteps = {
    Steps{GetHasUnlockPvP, SetHasUnlockPvP},
    Steps{GetHasUnlockMarket, SetHasUnlockMarket},
    Steps{GetHasUnlockHeadHunting, SetHasUnlockHeadHunting},
    Steps{GetHasUnlockRobbery, SetHasUnlockRobbery},
    // Open to everybody who reaches the hub.
    Steps{[] { return true; }, SetHasUnlockTrialChallenge},
};
Session::Value<std::array<bool, kSteps.size()>> announced;

}  // namespace

void HubEntry::Announce(HubPlace place) {
    announced.Get().at(static_cast<std::size_t>(place)) = true;
}

bool HubEntry::IsUnlocked(HubPlace place) {
    return kSteps.at(static_cast<std::size_t>(place)).isUnlocked();
}

/// Also after an opening that the player didn't watch to its end.
void HubEntry::OnShow() {
    const bool isOpen = IsUnlocked(Place);
    ShowOpen(isOpen);
    Lock->SetShown(!isOpen);
    UnlockAnimation->SetShown(false);
}

void HubEntry::OnStart() {
    if (std::exchange(announced.Get().at(static_cast<std::size_t>(Place)), false) && !IsUnlocked(Place)) Run(Open());
}

void HubEntry::ShowOpen(bool open) {
    Icon->colour = open ? Colour{1, 1, 1, 1} : kClosed;
    Text->SetShown(open);
}

Routine HubEntry::Open() {
    kSteps.at(static_cast<std::size_t>(Place)).unlock();
    Lock->SetShown(false);
    UnlockAnimation->SetShown(true);
    Tween::Scale(*UnlockAnimation, 1.6f, kUnlockSeconds).Ease(Ease::OutElastic);
    co_await Seconds(kUnlockSeconds);
    ShowOpen(true);
    UnlockAnimation->SetShown(false);
}
