#pragma once

#include "platform/object/Routine.h"

/// What the lessons of several scenes need.
namespace LessonTools {

/// Until no box, reward or feast stands over the scene.
Routine QuietScene();

}  // namespace LessonTools
