/*
 * Draws a place of the hub as open or locked, and plays the unlocking once after it was announced.
 * Announce leaves a mark for the session, OnShow reads it to choose the height, and OnStart clears
 * it and starts the animation. The conditions and the stored unlock flags come from one table,
 * indexed by the value of HubPlace.
 */
#include "modes/hub/HubEntry.h"

#include <array>

#include "core/Session.h"
#include "core/popups/Message.h"
#include "core/state/Values.h"
#include "platform/animation/Tween.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Text.h"
#include "protocol/Unlocks.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(HubEntry, Place, Shade, Lock, Condition, Text, UnlockAnimation)

namespace {

constexpr float kClosedHeight = 296;
constexpr float kUnlockSeconds = 1, kWordsSeconds = 0.3f;

struct Steps {
    bool (*isUnlocked)();
    void (*unlock)();
    int stage;  // whose first victory opens the place
};
/// In the order of HubPlace.
constexpr std::array kSteps = {
    Steps{GetHasUnlockPvP, SetHasUnlockPvP, Unlocks::kRaids.stage},
    Steps{GetHasUnlockMarket, SetHasUnlockMarket, Unlocks::kMarket.stage},
    Steps{GetHasUnlockHeadHunting, SetHasUnlockHeadHunting, Unlocks::kHeadHunting.stage},
    Steps{GetHasUnlockRobbery, SetHasUnlockRobbery, Unlocks::kBattleField.stage},
    // Open to everybody who reaches the hub.
    Steps{[] { return true; }, SetHasUnlockTrialChallenge, Unlocks::kBattleField.stage},
};
// Has as many marks as kSteps has entries. A new HubPlace needs its entry at the same position, or
// at() throws: Robbery is 3 and uses the fourth.
Session::Value<std::array<bool, kSteps.size()>> announced;

}  // namespace

void HubEntry::Announce(HubPlace place) {
    announced.Get().at(static_cast<std::size_t>(place)) = true;
}

bool HubEntry::IsUnlocked(HubPlace place) {
    return kSteps.at(static_cast<std::size_t>(place)).isUnlocked();
}

int HubEntry::Stage(HubPlace place) {
    return kSteps.at(static_cast<std::size_t>(place)).stage;
}

/// Also after an opening that the player didn't watch to its end.
void HubEntry::OnShow() {
    const bool isOpen = IsUnlocked(Place);
    const bool willOpen = announced.Get().at(static_cast<std::size_t>(Place));
    // An entry that is about to open keeps its full height, although it still starts with shade
    // and lock.
    if (!isOpen && !willOpen) Object().SetSize({Object().Size().x, kClosedHeight});
    Text->SetShown(isOpen);
    Shade->SetShown(!isOpen);
    Lock->SetShown(!isOpen);
    Condition->text = Message::UnlockCondition(Stage(Place));
    UnlockAnimation->SetShown(false);
}

void HubEntry::OnStart() {
    // The mark is cleared even if the place is open already, so the animation doesn't come back on
    // a later visit.
    if (std::exchange(announced.Get().at(static_cast<std::size_t>(Place)), false) && !IsUnlocked(Place)) Run(Open());
}

Routine HubEntry::Open() {
    // Stored before the first wait, so a player who leaves during the animation finds the place
    // open next time.
    kSteps.at(static_cast<std::size_t>(Place)).unlock();
    Lock->SetShown(false);
    UnlockAnimation->SetShown(true);
    co_await Seconds(kUnlockSeconds);
    UnlockAnimation->SetShown(false);
    Shade->SetShown(false);
    Text->SetShown(true);
    auto& words = *Text->Get<AlphaGroup>();
    // Set to 0 before the tween, so the words fade in rather than appear at once.
    words.alpha = 0;
    Tween::Alpha(words, 1, kWordsSeconds);
}
