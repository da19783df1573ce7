#pragma once

struct MonsterItem;

namespace IdleRemoval {

/// A monster leaves the home dungeon and keeps its wounds: it goes to rest, here and on the server. To be called while
/// it still stands on its floor.
void SendToRest(const MonsterItem& leaving);

}  // namespace IdleRemoval
