/*
 * Clicks and calls from code meet in SetOn, which does nothing for an unchanged state. OnCreate
 * sets the state directly, so the start calls no handlers.
 */
#include "platform/ui/Toggle.h"

#include "platform/object/SceneObject.h"
#include "platform/sound/Sound.h"
#include "platform/ui/TouchTarget.h"

SCENE_COMPONENT(Toggle, interactable, startOn, group, onPicture, offPicture, change, sound)

void Toggle::OnCreate() {
    TouchTarget::Ensure(Object());
    on = startOn;
    ShowState();
}

void Toggle::SetOn(bool newState) {
    if (on == newState) return;
    on = newState;
    ShowState();
    // The others go off first, so their handlers run before this one's. Going off, they don't
    // search the group again.
    if (on && !group.empty() && Object().Parent())
        for (Toggle* other : Object().Parent()->GetAllBelow<Toggle>())
            if (other != this && other->group == group) other->SetOn(false);
    CallAll(change);
    changed.Raise(on);
}

void Toggle::OnClick(const PointerEvent&) {
    if (!interactable) return;
    if (!sound.empty()) Sound::Play(sound);
    // A click on a tab that is on leaves it on.
    SetOn(group.empty() ? !on : true);
}

void Toggle::ShowState() {
    if (onPicture) onPicture->SetShown(on);
    if (offPicture) offPicture->SetShown(!on);
}
