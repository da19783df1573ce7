#pragma once

#include "platform/object/Component.h"

/// Darkens what lies behind a box. Several veils together are no darker than the darkest of them: the newest takes
/// effect first, so the boxes below lie in the dark and the screen behind them all doesn't turn black. Where a tap on
/// it closes the box, the second tap of a double one doesn't: the box has only just opened.
class Veil : public Component {
public:
    /// 1 is black.
    float darkness = 0;

    /// How many have been shown so far: tells what lies under which.
    static int Count();

    void OnCreate() override;
    void OnShow() override;
    void OnFrame() override;
    void OnHide() override;

private:
    float Effect() const;
    Routine TakeNoSecondTap();

    int turn = 0;
};
