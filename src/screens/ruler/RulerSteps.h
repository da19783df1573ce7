#pragma once

#include "platform/object/Event.h"

/// What the player does on the ruler's screen, for who guides him through it.
enum class RulerStep { TreasureOpened, TreasureMerged, TreasureEquipped, TalentsOpened };

namespace RulerSteps {

inline Event<RulerStep>& Taken() {
    static Event<RulerStep> taken;
    return taken;
}

}  // namespace RulerSteps
