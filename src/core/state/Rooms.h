#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/state/Accessors.h"

struct MonsterItem;

/// How the player left the rooms of each battle mode, floor by floor. Floor 0 is the ruler's own room.
namespace DataStorageHandler {

/// Five stand bases, none taken: an entry is the monster's number and its place in the bag.
inline constexpr std::string_view kEmptyRoomMonsterInfo = "-1,-1;-1,-1;-1,-1;-1,-1;-1,-1";

std::string GetRoomKey(int floor, std::string_view field);

/// The type of room, 1 to 5; 5 where none is stored.
int GetRoomType(int floor, std::string_view field);

#define STORED_ROOM_TYPE(Getter, Setter, field)                 \
    inline int Getter(int floor) {                              \
        return GetRoomType(floor, field);                       \
    }                                                           \
    inline void Setter(int floor, int type) {                   \
        Store::Player().SetInt(GetRoomKey(floor, field), type); \
    }
#define STORED_ROOM_TEXT(Getter, Setter, field)                   \
    inline std::string Getter(int floor) {                        \
        return Store::Player().GetText(GetRoomKey(floor, field)); \
    }                                                             \
    inline void Setter(int floor, std::string_view text) {        \
        Store::Player().SetText(GetRoomKey(floor, field), text);  \
    }

// Idle dungeon; its room types also hold for the main battle
STORED_ROOM_TYPE(GetIdleModeRoomID, SetIdleModeRoomID, "idle_room_no")
STORED_ROOM_TEXT(GetIdleModeRoomMonsterInfo, SetIdleModeRoomMonsterInfo, "idle_monster_info")
STORED_ROOM_TEXT(GetIdleModeRoomStandBasePositionInfo, SetIdleModeRoomStandBasePositionInfo, "idle_standbase_pos_info")
STORED_ROOM_TEXT(GetIdleModeRoomTrapInfo, SetIdleModeRoomTrapInfo, "idle_trap_info")

// Main battle
STORED_ROOM_TYPE(GetStageModeRoomID, SetStageModeRoomID, "stage_room_no")
STORED_ROOM_TEXT(GetMainBattleModeRoomMonsterInfo, SetMainBattleModeRoomMonsterInfo, "stage_monster_info")
STORED_ROOM_TEXT(GetMainBattleModeRoomStandBasePositionInfo, SetMainBattleModeRoomStandBasePositionInfo,
                 "stage_standbase_pos_info")
STORED_ROOM_TEXT(GetStageModeRoomTrapInfo, SetStageModeRoomTrapInfo, "stage_trap_info")

// Robbery
STORED_ROOM_TYPE(GetDailyStageModeRoomID, SetDailyStageModeRoomID, "daily_stage_room_no")
STORED_ROOM_TEXT(GetRobberyModeRoomMonsterInfo, SetRobberyModeRoomMonsterInfo, "daily_stage_monster_info")
STORED_ROOM_TEXT(GetRobberyModeRoomStandBasePositionInfo, SetRobberyModeRoomStandBasePositionInfo,
                 "daily_standbase_pos_info")
STORED_ROOM_TEXT(GetDailyStageModeRoomTrapInfo, SetDailyStageModeRoomTrapInfo, "daily_stage_trap_info")

// Trial; its first question stores the empty room
STORED_ROOM_TYPE(GetTrialModeRoomID, SetTrialModeRoomID, "trial_stage_room_no")
std::string GetTrialModeRoomMonsterInfo(int floor);
void SetTrialModeRoomMonsterInfo(int floor, std::string_view text);
std::string GetTrialModeRoomStandBasePositionInfo(int floor);
void SetTrialModeRoomStandBasePositionInfo(int floor, std::string_view text);
STORED_ROOM_TEXT(GetTrialModeRoomTrapInfo, SetTrialModeRoomTrapInfo, "trial_stage_trap_info")

// The dungeon of the opponent who is attacked
STORED_ROOM_TYPE(GetPvPModeRoomID, SetPvPModeRoomID, "pvp_room_no")
STORED_ROOM_TEXT(GetPvPModeRoomMonsterInfo, SetPvPModeRoomMonsterInfo, "pvp_room_monster_info")
STORED_ROOM_TEXT(GetPvPModeRoomStandBasePositionInfo, SetPvPModeRoomStandBasePositionInfo, "pvp_standbase_pos_info")
STORED_ROOM_TEXT(GetPvPModeRoomTrapInfo, SetPvPModeRoomTrapInfo, "pvp_trap_info")
std::vector<std::shared_ptr<MonsterItem>> GetPvPModeRoomMonsterItemList();
void SetPvPModeRoomMonsterItemList(std::string_view text);

#undef STORED_ROOM_TYPE
#undef STORED_ROOM_TEXT

/// "x,y" of the five stand bases; empty for a floor that there can't be.
std::string_view DefaultStandBasePositions(int floor);

// These leave the positions of the stand bases.
void DeleteIdleModeRoom(int floor);
void DeleteStageModeRoom(int floor);

}  // namespace DataStorageHandler
