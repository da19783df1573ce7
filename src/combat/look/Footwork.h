#pragma once

#include <vector>

#include "platform/object/Component.h"
#include "platform/object/Ref.h"
#include "platform/object/Routine.h"

class CharacterCore;

/// Draws the fighters of a floor where a fight can be read: few stand side by side with their opponents, a crowd in
/// rows, monsters above heroes. Rules know only a fighter's place.
class Footwork : public Component {
public:
    void OnShow() override { Run(Follow()); }

private:
    /// In each frame after all have moved, or who walks would be seen to tremble.
    Routine Follow();
    void PlaceAll();

    std::vector<Ref<CharacterCore>> fighters;  ///< with those who are dying
};
