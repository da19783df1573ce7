#pragma once

#include "platform/draw/Picture.h"
#include "protocol/CharacterType.h"

/// What a fighting style looks like wherever the game shows kinds.
namespace TypeLook {

/// Behind a portrait.
Picture Ground(CharacterType type);
Picture Icon(CharacterType type);
/// The same without the coloured shield.
Picture Sign(CharacterType type);
Colour Tint(CharacterType type);

}  // namespace TypeLook
