#pragma once

#include "core/records/MonsterItem.h"
#include "net/ServerRequest.h"
#include "protocol/MonsterCare.h"

/// Wounds from the idle dungeon heal while a monster rests.
namespace Recovery {

/// The longest rest, for each star of the monster's kind.
inline constexpr float kSecondsPerStar = std::chrono::duration<float>(MonsterCare::kRestPerStar).count();

/// An hour for each star, less for what health is left.
DateTime CalcMonsterItemRevivalDateTime(DateTime now, const MonsterItem& monster);
/// Health and rest as they are at that moment.
void Update(MonsterItem& monster, DateTime now);
/// Tells the server how a monster has left the home dungeon: it heals only whom it knows to be wounded. What it answers
/// about the rest counts.
ServerRequest Report(const MonsterItem& resting);

}  // namespace Recovery
