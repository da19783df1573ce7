#pragma once

#include <array>
#include <vector>

#include "platform/object/Ref.h"

class CharacterCore;

/// A raid that drags on makes both sides ever stronger and ever more careless. Called in each frame.
namespace RaidViolence {

struct Schedule {
    std::array<float, 3> targets;  ///< when the clock of the battle shows each step, in seconds
    std::array<float, 3> begins;   ///< of the steps
    bool endsAtDoubleSpeed;        ///< the last step doubles the speed of attacks instead of setting it to 2
};

/// Of head-hunting; none for another number of floors than 1 to 3.
const Schedule* HeadHunting(int floors);
/// Of a raid on another ruler.
const Schedule& Attack();

void SetTimeOutAbility(const Schedule& schedule, float seconds, const std::vector<Ref<CharacterCore>>& monsters,
                       const std::vector<Ref<CharacterCore>>& heroes);

}  // namespace RaidViolence
