#pragma once

#include <vector>

#include "platform/object/Component.h"
#include "platform/object/Ref.h"
#include "platform/object/Routine.h"

class CharacterCore;

/// Draws the fighters of a floor where a crowd can be read: heroes who share a square stand beside each other, and
/// opponents side by side. Rules know only a fighter's place.
class Footwork : public Component {
public:
    void OnShow() override { Run(Follow()); }

private:
    /// In each frame after all have moved, or who walks would be seen to tremble.
    Routine Follow();
    void PlaceAll();

    std::vector<Ref<CharacterCore>> fighters;  ///< with those who are dying
};
