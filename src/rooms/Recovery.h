#pragma once

#include "core/records/MonsterItem.h"

/// Wounds from the idle dungeon heal while a monster rests.
namespace Recovery {

/// Rest that begins now.
void Begin(MonsterItem& monster, DateTime now);
/// Health and rest as they are at that moment.
void Update(MonsterItem& monster, DateTime now);

}  // namespace Recovery
