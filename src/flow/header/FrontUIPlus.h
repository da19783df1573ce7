#pragma once

#include "platform/object/Component.h"

/// The plus buttons beside coins, diamonds and lives.
class FrontUIPlus : public Component {
public:
    // Where the shop opens; it takes the wish back when it has scrolled there.
    static inline bool isPlusCoinBtnPressed = false;
    static inline bool isPlusDiamondBtnPressed = false;

    void Btn_PlusCoin();
    void Btn_PlusDiamond();
    void Btn_PlusLife();
};
