#pragma once

#include "core/SingletonTool.h"
#include "rooms/RoomFloors.h"

/// The one floor of another ruler's dungeon that is attacked, with its monsters and treasures. It takes the place of
/// floor 0, whichever it is.
class AttackOtherDruvanModeRoomManager : public SingletonTool<AttackOtherDruvanModeRoomManager>, public RoomFloors {
public:
    void OnCreate() override;

    ::GameStageMode Mode() const override { return ::GameStageMode::AttackOtherDruvanMode; }
    void InitializationRoomInfo() override;
    void LoadRoomsInfo() override;
    void UpdateRoomMonsterItemInfo(const MonsterItem&) override {}
    void RemoveRoomInfo(const MonsterItem&) override {}

    /// The stored positions of a floor's stand bases, moved up to where the floor is shown.
    static std::string GetPVPStandBasePositionInfo(int target_floor_no);

protected:
    SceneObject& FloorsObject() const override { return Object(); }

private:
    void SetPVPSceneRoomsInfo();
    void LoadPVPRoomsTreasureInfo();
};
