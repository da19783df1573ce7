#include "modes/hub/HubEntry.h"

#include <array>

#include "core/state/Values.h"
#include "platform/animation/Tween.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(HubEntry, Place, Icon, Lock, Text, UnlockAnimation)

namespace {

constexpr float kUnlockSeconds = 1;
constexpr Colour kClosed{0.32f, 0.3f, 0.38f, 1};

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
std::array<bool, kSteps.size()> announced{};

}  // namespace

void HubEntry::Announce(HubPlace place) {
    announced.at(static_cast<std::size_t>(place)) = true;
}

bool HubEntry::IsUnlocked(HubPlace place) {
    return kSteps.at(static_cast<std::size_t>(place)).isUnlocked();
}

void HubEntry::OnStart() {
    Run(SetBtns());
}

void HubEntry::ShowOpen(bool open) {
    Icon->colour = open ? Colour{1, 1, 1, 1} : kClosed;
    Text->SetShown(open);
}

Routine HubEntry::SetBtns() {
    const auto index = static_cast<std::size_t>(Place);
    const bool isOpen = IsUnlocked(Place);
    const bool isNew = !isOpen && announced.at(index);
    ShowOpen(isOpen);
    Lock->SetShown(!isOpen && !isNew);
    UnlockAnimation->SetShown(isNew);
    if (!isNew) co_return;
    announced.at(index) = false;
    kSteps.at(index).unlock();
    Tween::Scale(*UnlockAnimation, 1.6f, kUnlockSeconds).Ease(Ease::OutElastic);
    co_await Seconds(kUnlockSeconds);
    ShowOpen(true);
    UnlockAnimation->SetShown(false);
}
