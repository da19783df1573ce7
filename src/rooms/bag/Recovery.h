#pragma once

#include "core/records/MonsterItem.h"

/// A monster that was wounded in the idle dungeon heals by resting: an hour for each star when it has fallen.
namespace Recovery {

/// Seconds from a fall to full health.
float FullRest(const MonsterItem& monster);
/// When a monster that begins to rest now is healthy again.
DateTime EndOfRest(DateTime now, const MonsterItem& monster);
/// The health and rest that follow from the time at which it ends.
void Rest(MonsterItem& monster, DateTime now);

}  // namespace Recovery
