#pragma once

#include "platform/object/Component.h"

/// The ways between the shop and the scenes of the draws.
class ScenesManager : public Component {
public:
    void Btn_GachaMain();
    void Btn_Shop();
};
