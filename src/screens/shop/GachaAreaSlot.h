#pragma once

#include "platform/object/Component.h"

/// The shop's door to the summoning circle.
class GachaAreaSlot : public Component {
public:
    void Btn_DiamondGachaMain();
};
