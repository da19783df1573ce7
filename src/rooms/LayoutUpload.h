#pragma once

#include <string>

#include "core/records/GameStageMode.h"

/// The player's layouts as the server gets them.
namespace RoomPathingHelper {

/// "floor,room type" for each floor, and for the one that would come next.
std::string GetIdleModeRoomIDList();
/// "floor,position,bag index,monster number,x,y" for each monster that is placed.
std::string GetRoomMonsterList(GameStageMode mode);

/// Stores where the stand bases of the present mode are now. When the stored positions can't be read, all modes go back
/// to the places of the beginning.
void SetCurrentModeRoomCharacterStandBasePosition();

}  // namespace RoomPathingHelper
