/*
 * Sets off the door's opening when a battle starts and its closing when it ends.
 */
#include "screens/flow/ButtomBar.h"

#include "platform/animation/Animator.h"

SCENE_COMPONENT(ButtomBar, DoorUI)

void ButtomBar::StartBattle() {
    DoorUI->SetTrigger("opening");
}

void ButtomBar::EndBattle() {
    DoorUI->SetTrigger("closing");
}
