/*
 * Puts the stored layouts of four modes back to their defaults, one function for the monsters and
 * one for the stand bases' positions. Both go through all floors up to Floors::kMost, however many
 * the player has.
 */
#include "rooms/DefaultLayouts.h"

#include "core/state/Rooms.h"
#include "protocol/Floors.h"

using namespace DataStorageHandler;

void RoomPathingHelper::ResetRoomMonsterInfo() {
    // The transaction spans the whole loop, so the floors of all four modes are reset together.
    const Store::Transaction together(Store::Player());
    for (int floor = 0; floor < Floors::kMost; ++floor) {
        SetIdleModeRoomMonsterInfo(floor, kEmptyRoomMonsterInfo);
        SetMainBattleModeRoomMonsterInfo(floor, kEmptyRoomMonsterInfo);
        SetRobberyModeRoomMonsterInfo(floor, kEmptyRoomMonsterInfo);
        SetTrialModeRoomMonsterInfo(floor, kEmptyRoomMonsterInfo);
    }
}

void RoomPathingHelper::ResetRoomMonsterPosInfo() {
    const Store::Transaction together(Store::Player());
    for (int floor = 0; floor < Floors::kMost; ++floor) {
        // The default depends on the floor alone, so the modes share it.
        const auto positions = DefaultStandBasePositions(floor);
        SetIdleModeRoomStandBasePositionInfo(floor, positions);
        SetMainBattleModeRoomStandBasePositionInfo(floor, positions);
        SetRobberyModeRoomStandBasePositionInfo(floor, positions);
        SetTrialModeRoomStandBasePositionInfo(floor, positions);
    }
}
