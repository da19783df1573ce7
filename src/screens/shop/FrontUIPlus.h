#pragma once

#include "platform/object/Component.h"

/// The plus buttons beside coins, diamonds and lives.
class FrontUIPlus : public Component {
public:
    void Btn_PlusCoin();
    void Btn_PlusDiamond();
    void Btn_PlusLife();
};
