#pragma once

#include "platform/object/Component.h"

/// The ways between the shop and the scenes of the draws.
class ScenesManager : public Component {
public:
    /// Shows the last draw again.
    void Btn_OneDiamondGacha();
    void Btn_TenDiamondGacha();
    void Btn_GachaMain();
    void Btn_Shop();
};
