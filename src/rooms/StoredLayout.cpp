#include "rooms/StoredLayout.h"

#include "core/state/Rooms.h"

using namespace DataStorageHandler;

namespace {

constexpr StoredLayout kIdle = {GetIdleModeRoomMonsterInfo, SetIdleModeRoomMonsterInfo,
                                GetIdleModeRoomStandBasePositionInfo, SetIdleModeRoomStandBasePositionInfo};
constexpr StoredLayout kStage = {GetMainBattleModeRoomMonsterInfo, SetMainBattleModeRoomMonsterInfo,
                                 GetMainBattleModeRoomStandBasePositionInfo,
                                 SetMainBattleModeRoomStandBasePositionInfo};
constexpr StoredLayout kRobbery = {GetRobberyModeRoomMonsterInfo, SetRobberyModeRoomMonsterInfo,
                                   GetRobberyModeRoomStandBasePositionInfo, SetRobberyModeRoomStandBasePositionInfo};
constexpr StoredLayout kTrial = {GetTrialModeRoomMonsterInfo, SetTrialModeRoomMonsterInfo,
                                 GetTrialModeRoomStandBasePositionInfo, SetTrialModeRoomStandBasePositionInfo};
constexpr StoredLayout kOpponent = {GetPvPModeRoomMonsterInfo, SetPvPModeRoomMonsterInfo,
                                    GetPvPModeRoomStandBasePositionInfo, SetPvPModeRoomStandBasePositionInfo};

}  // namespace

const StoredLayout* StoredLayout::Of(GameStageMode mode) {
    switch (mode) {
        case GameStageMode::IdleMode:
            return &kIdle;
        case GameStageMode::StageMode:
            return &kStage;
        case GameStageMode::RobberyMode:
            return &kRobbery;
        case GameStageMode::TrialMode:
            return &kTrial;
        case GameStageMode::AttackOtherDruvanMode:
            return &kOpponent;
        default:
            return nullptr;
    }
}
