#pragma once

#include "core/SingletonTool.h"
#include "rooms/RoomFloors.h"

/// The floors of the main battle: the player's own dungeon, with a monster layout of its own.
class StageModeRoomManager : public SingletonTool<StageModeRoomManager>, public RoomFloors {
public:
    void OnCreate() override;

    ::GameStageMode Mode() const override { return ::GameStageMode::StageMode; }

protected:
    SceneObject& FloorsObject() const override { return Object(); }
};
