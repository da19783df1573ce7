#pragma once

#include "platform/Geometry.h"

class CharacterCore;

/// Room for words in the crowd of a floor.
namespace FreePlace {

/// The middle of a text of that size beside a fighter, where it hides the least: no face if there is another way, no
/// other text and no bar. Behind the fighter's back at that height above its head, if all are as good.
Vec2 Beside(const CharacterCore& fighter, Vec2 size, float height);

/// Moved aside until the narrowest window shows all of it.
Vec2 InView(Vec2 middle, float width);

}  // namespace FreePlace
