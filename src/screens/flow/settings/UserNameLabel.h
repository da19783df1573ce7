#pragma once

#include "platform/object/Component.h"

/// Shows the player's name on its object's text.
class UserNameLabel : public Component {
public:
    void OnStart() override;

private:
    void ShowName();
};
