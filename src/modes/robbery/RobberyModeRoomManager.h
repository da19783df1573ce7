#pragma once

#include "core/SingletonTool.h"
#include "rooms/RoomFloors.h"

/// The one floor of a robbery: the ruler's room without its treasures.
class RobberyModeRoomManager : public SingletonTool<RobberyModeRoomManager>, public RoomFloors {
public:
    void OnCreate() override;

    ::GameStageMode Mode() const override { return ::GameStageMode::RobberyMode; }
    void InitializationRoomInfo() override;
    void LoadRoomsInfo() override;

protected:
    SceneObject& FloorsObject() const override { return Object(); }
};
