#pragma once

#include <vector>

#include "platform/assets/Templates.h"
#include "rooms/IRoomManager.h"

/// What all room managers share: a list of floors that follow the layout which their mode keeps. A mode overrides where
/// it differs.
class RoomFloors : public IRoomManager {
public:
    /// The scene's own floor 0, where the ruler stands. It is never rebuilt.
    Ref<Room> StaticDruvanRoom;

    const std::vector<Ref<Room>>& Rooms() const override { return rooms; }

    /// Once for each manager, and again when the player has a new floor.
    void InitializationRoomInfo() override;
    void LoadRoomsInfo() override;

    void UpdateRoomMonsterItemInfo(const MonsterItem& monster) override;
    void RemoveRoomInfo(const MonsterItem& monster) override;
    CharacterCore* GetCharacterCoreInRooms(const MonsterItem& monster) const override;
    bool IsCharacterAlive(const MonsterItem& monster) const override;

    bool GetAnyEnemyAlive() const override;
    void DestroyEnemies() override;

    CharacterStandBase* GetCharacterStandBase(int floor, int position) const override;
    void SetAllRoomsCharacterStandBasesObjectEnabling(bool enabling) override;
    void UpdateAllRoomsCharacterStandBasesPosition() override;
    void SetAllRoomsCharacterCenterPosition() override;

    /// Puts a monster on a stand base, in the stored layout and on the floor.
    void SetRoomMonsterInfo(CharacterStandBase& standBase, const MonsterItem& monster);
    /// Empties a stand base and its place in the stored layout.
    void RemoveRoomMonsterInfo(CharacterStandBase& standBase);

protected:
    /// The manager's object, to which the floors belong.
    virtual SceneObject& FloorsObject() const = 0;

    /// The player's own dungeon: the ruler's room and, below it, a room of the chosen type for each further floor.
    void BuildHomeFloors() { BuildHomeFloors({}); }
    /// As it would be with another room on one floor. Nothing that is stored changes.
    struct Preview {
        int floor = 0;
        int roomType = 0;
    };
    void BuildHomeFloors(Preview preview);
    /// The ruler's room alone.
    void BuildRulerFloor();
    /// Takes all floors away, with everyone on them.
    void RemoveFloors();
    /// Below the others.
    Room& AddFloor(int roomType);
    /// The one that the player has chosen for a floor.
    static int StoredRoomType(int floor);
    void LoadRoomsTreasureInfo();

    /// Every stand base learns its floor and the mode.
    void NumberStandBases();

private:
    std::vector<Ref<Room>> rooms;
};
