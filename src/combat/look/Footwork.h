#pragma once

#include <vector>

#include "platform/object/Component.h"
#include "platform/object/Ref.h"

class CharacterCore;

/// Draws the fighters of a floor where a crowd can be read: heroes who share a square stand beside each other, and
/// opponents side by side. Rules know only a fighter's place.
class Footwork : public Component {
public:
    void OnFrame() override;

private:
    std::vector<Ref<CharacterCore>> fighters;  ///< with those who are dying
};
