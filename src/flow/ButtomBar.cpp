/*
 * Drives the animated door of the lower bar and the cover over it. TurnOffBlock locks the door and
 * lays the cover on; TurnOnBlock takes both away and lets the door close.
 */
#include "flow/ButtomBar.h"

#include "flow/Shown.h"
#include "platform/animation/Animator.h"

SCENE_COMPONENT(ButtomBar, DoorUI, Mask, TurnOnBlock)

namespace {

constexpr float kDoorSeconds = 0.5f;

}  // namespace

void ButtomBar::OnStart() {
    DoorUI->Object().SetShown(true);
    Hide(Mask);
}

void ButtomBar::StartBattle() {
    DoorUI->SetTrigger("opening");
}

void ButtomBar::EndBattle() {
    DoorUI->SetTrigger("closing");
}

void ButtomBar::TurnOffBlock() {
    DoorUI->SetBool("lock", true);
    Show(Mask);
}

void ButtomBar::TurnOnBlock() {
    Hide(Mask);
    Run(Unlock());
}

// The lock is released before the closing trigger is set. The wait gives the door half a second
// before it is made sure to be shown.
Routine ButtomBar::Unlock() {
    DoorUI->SetBool("lock", false);
    EndBattle();
    co_await Seconds(kDoorSeconds);
    DoorUI->Object().SetShown(true);
}
