#pragma once

#include "platform/text/Dates.h"

/// The life timer and the clocks of the idle dungeon.
namespace DataStorageHandler {

// A value outside its range is logged and mended, when it is written and when it is read.
int GetLifeTimerLifes();
void SetLifeTimerLifes(int life);
int GetLifeTimerMinutes();
void SetLifeTimerMinutes(int minutes);
int GetLifeTimerSeconds();
void SetLifeTimerSeconds(int seconds);

/// The level of the heroes that raid the idle dungeon, kept from 1 to 100.
int GetIdleLevel();
void SetIdleLevel(int level);

/// Seconds of fighting since the ruler last came back to life.
int GetIdleModeFightTime();
void SetIdleModeFightTime(int seconds);

/// Seconds that the ruler stays dead. When they run out, the time of fighting begins anew.
int GetIdleModeDruvanDeadTime();
void SetIdleModeDruvanDeadTime(int seconds);

// When the time above was last brought up to date; the first question makes it now.
DateTime GetLocalPreviousDruvanDeadTimeRemainingDateTime();
void SetLocalPreviousDruvanDeadTimeRemainingDateTime(DateTime moment);
DateTime GetLocalPreviousMonsterTimeRemainingDateTime();
void SetLocalPreviousMonsterTimeRemainingDateTime(DateTime moment);

}  // namespace DataStorageHandler
