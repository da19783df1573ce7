#pragma once

namespace RoomPathingHelper {

/// Nobody on any stand base of any floor, in all modes that have rooms of the player's own.
void ResetRoomMonsterInfo();
/// Every stand base where it stood at the beginning.
void ResetRoomMonsterPosInfo();

}  // namespace RoomPathingHelper
