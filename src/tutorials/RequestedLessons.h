#pragma once

/// Lessons that another scene asks for, until they are given. They survive scene loads, not the end of the program.
namespace RequestedLessons {

inline bool isGoingToMonsterDeleteTutorial = false;
inline bool IsGoingToDiamondGacha_MainMission = false;
inline bool IsGoingToTrapTutorial = false;
inline bool IsGoingToFloor1Tutorial = false;
inline bool IsGoingToFloor2Tutorial = false;

}  // namespace RequestedLessons
