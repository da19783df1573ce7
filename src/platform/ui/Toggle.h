#pragma once

#include <string>
#include <vector>

#include "platform/object/Event.h"
#include "platform/object/NamedCall.h"
#include "platform/ui/PointerHandlers.h"

/// A switch with two states. Toggles with the same group name below one parent are tabs: exactly one of them is on.
class Toggle : public Component, public ClickHandler {
public:
    bool interactable = true;
    bool startOn = false;
    std::string group;
    /// Shown in one state only.
    Ref<SceneObject> onPicture;
    Ref<SceneObject> offPicture;
    std::string sound;
    std::vector<NamedCall> change;
    Event<bool> changed;

    bool IsOn() const { return on; }
    /// Calls the handlers when the state changes, also from code.
    void SetOn(bool newState);

    void OnCreate() override;
    void OnClick(const PointerEvent& pointer) override;

private:
    void ShowState();

    bool on = false;
};
