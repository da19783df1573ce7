#pragma once

#include "platform/object/Component.h"

/// The sounds that the clips of a draw call for.
class GachaAnimationEvent : public Component {
public:
    void TicketInside();
    void MagicCorcleShine();
    void ShowMonster();
    void AdoptedMarkDisplay();
    void OpenTreasureBox();
    void PageTurn();
};
