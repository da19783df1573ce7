#pragma once

#include <functional>

#include "core/records/Stage.h"
#include "platform/object/Component.h"

/// Gets the difficulties of one kind of robbery, with all characters that have records of their own, and keeps them for
/// the scene that plays them.
void HTTP_GetRobberyStages(Component& owner, StageType kind, std::function<void()> done, std::function<void()> failed);
