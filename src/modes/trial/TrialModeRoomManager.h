#pragma once

#include "core/SingletonTool.h"
#include "rooms/RoomFloors.h"

/// The one floor of the daily trial: the ruler's room with its treasures.
class TrialModeRoomManager : public SingletonTool<TrialModeRoomManager>, public RoomFloors {
public:
    void OnCreate() override;

    ::GameStageMode Mode() const override { return ::GameStageMode::TrialMode; }
    void InitializationRoomInfo() override;
    void LoadRoomsInfo() override;

    /// Tells every hero of the trial who comes after it.
    void SetTrialEnemyBossCharacterAfterDeathState();

protected:
    SceneObject& FloorsObject() const override { return Object(); }
};
