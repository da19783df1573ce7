#pragma once

#include "platform/object/Component.h"

/// Shows the player's ruler, in the costume that it wears, on its object's picture.
class RulerFace : public Component {
public:
    void OnShow() override;
};
