#pragma once

#include "core/records/MonsterItem.h"
#include "net/ServerRequest.h"
#include "protocol/MonsterCare.h"

/// Wounds from the idle dungeon heal while a monster rests.
namespace Recovery {

/// The longest rest, for each star of the monster's kind.
inline constexpr float kSecondsPerStar = std::chrono::duration<float>(MonsterCare::kRestPerStar).count();

/// Rest that begins now.
void Begin(MonsterItem& monster, DateTime now);
/// Health and rest as they are at that moment.
void Update(MonsterItem& monster, DateTime now);
/// Tells the server how a monster left the home dungeon: it heals only whom it knows to be wounded. The reply's field
/// [3] is its record as it rests.
ServerRequest Report(const MonsterItem& monster, float healthRate);

}  // namespace Recovery
