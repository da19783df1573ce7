#pragma once

#include "core/Session.h"

/// Lessons that another scene asks for, until they are given.
namespace RequestedLessons {

inline Session::Value<bool> isGoingToMonsterDeleteTutorial;
inline Session::Value<bool> IsGoingToDiamondGacha_MainMission;
inline Session::Value<bool> IsGoingToTrapTutorial;
inline Session::Value<bool> IsGoingToFloor1Tutorial;
inline Session::Value<bool> IsGoingToFloor2Tutorial;

}  // namespace RequestedLessons
