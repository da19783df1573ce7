#pragma once

#include "core/SingletonTool.h"
#include "rooms/RoomFloors.h"

struct HeadHuntingStage;
struct SpawnHeadHuntingMonsterInfo;

/// The floors of a head-hunting stage with the monsters that defend them. Nothing of it belongs to the player.
class HeadHuntingRoomManager : public SingletonTool<HeadHuntingRoomManager>, public RoomFloors {
public:
    void OnCreate() override;

    ::GameStageMode Mode() const override { return ::GameStageMode::HeadHuntMode; }
    /// The floors come with the stage; see SetHeadHuntingSceneRoomsInfo.
    void InitializationRoomInfo() override {}
    void LoadRoomsInfo() override {}
    void UpdateRoomMonsterItemInfo(const MonsterItem&) override {}
    void RemoveRoomInfo(const MonsterItem&) override {}

    /// Takes the place of the stage before.
    void SetHeadHuntingSceneRoomsInfo(const HeadHuntingStage& stage);

protected:
    SceneObject& FloorsObject() const override { return Object(); }

private:
    void SpawnMonster(const SpawnHeadHuntingMonsterInfo& defender);
};
