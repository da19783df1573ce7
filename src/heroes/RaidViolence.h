#pragma once

#include <array>
#include <span>
#include <vector>

#include "platform/object/Ref.h"

class CharacterCore;

/// A raid that drags on makes both sides ever stronger and ever more careless. Called in each frame.
namespace RaidViolence {

/// When the clock of the battle shows each step, in seconds; none for another number of floors than 1 to 3.
std::span<const float> Targets(int floors);

void SetHeadHuntTimeOutAbility(int floors, float seconds, const std::vector<Ref<CharacterCore>>& monsters,
                               const std::vector<Ref<CharacterCore>>& heroes);

}  // namespace RaidViolence
