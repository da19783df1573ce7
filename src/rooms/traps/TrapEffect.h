#pragma once

#include "rooms/traps/Trap.h"

/// What a sprung trap does.
namespace TrapEffect {

/// To the hero that sprang it and, for some traps, to everyone near.
void Apply(const Trap& trap, CharacterCore& target);

/// The treasures of a floor that sharpen its traps: 1 without any.
float GetTreasureEffect(const ::Room* room);

}  // namespace TrapEffect
