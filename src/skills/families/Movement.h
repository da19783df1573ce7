#pragma once

#include "platform/Geometry.h"
#include "platform/object/Ref.h"
#include "platform/object/Routine.h"

class CharacterCore;

/// Drives somebody over the floor, to its edge at most.
Routine PushCharacter(Ref<CharacterCore> target, Vec2 direction, float force, float duration);
