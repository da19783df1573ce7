#pragma once

#include "platform/object/Routine.h"

/// What the lessons of several scenes need.
namespace LessonTools {

/// In the main battle: who is farther needs none.
inline constexpr int kLastStageWithAdvice = 29;

/// Until no box, reward or feast stands over the scene.
Routine QuietScene();

}  // namespace LessonTools
