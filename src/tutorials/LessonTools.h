#pragma once

#include "platform/object/Routine.h"

/// What the lessons of several scenes need.
namespace LessonTools {

/// The server remembers a step by an item, for a player who comes back on another device.
void GiveMarker(int item);

/// Until no box, reward or feast stands over the scene.
Routine QuietScene();

}  // namespace LessonTools
