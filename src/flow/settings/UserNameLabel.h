#pragma once

#include "platform/object/Component.h"

/// Shows the player's name on its object's text. Who has no name yet is simply the ruler.
class UserNameLabel : public Component {
public:
    void OnStart() override;

private:
    void ShowName();
};
