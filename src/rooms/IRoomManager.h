#pragma once

#include <vector>

#include "core/records/GameStageMode.h"
#include "platform/object/Ref.h"

class CharacterCore;
class CharacterStandBase;
class Room;
struct MonsterItem;

/// The owner of a play scene's floors.
class IRoomManager {
public:
    virtual ~IRoomManager() = default;

    virtual ::GameStageMode Mode() const = 0;
    /// Floor 0 is the ruler's, the last one the deepest, where heroes enter.
    virtual const std::vector<Ref<Room>>& Rooms() const = 0;

    /// Builds the floors from the mode's data.
    virtual void InitializationRoomInfo() = 0;
    /// Applies the stored layout to the floors.
    virtual void LoadRoomsInfo() = 0;

    /// A changed monster leaves the floors; the next layout load brings it back as it is now.
    virtual void UpdateRoomMonsterItemInfo(const MonsterItem& monster) = 0;
    /// Takes a monster off the floors and out of the stored layout.
    virtual void RemoveRoomInfo(const MonsterItem& monster) = 0;
    virtual CharacterCore* GetCharacterCoreInRooms(const MonsterItem& monster) const = 0;
    virtual bool IsCharacterAlive(const MonsterItem& monster) const = 0;

    virtual bool GetAnyEnemyAlive() const = 0;
    virtual void DestroyEnemies() = 0;

    virtual CharacterStandBase* GetCharacterStandBase(int floor, int position) const = 0;
    virtual void SetAllRoomsCharacterStandBasesObjectEnabling(bool enabling) = 0;
    virtual void UpdateAllRoomsCharacterStandBasesPosition() = 0;
    virtual void SetAllRoomsCharacterCenterPosition() = 0;

    // For the home dungeon, which keeps no BattleRoster.
    /// A fighter has fallen and left its floor.
    virtual void RecordDeath(CharacterCore&) {}
    /// Heroes have brought the ruler down.
    virtual void OnRulerFallen() {}
    /// In a fight nobody gets back what works once by leaving his place and returning to it.
    virtual void KeepUsedUp(const CharacterCore&) {}
    virtual void TakeUsedUp(CharacterCore&) {}
};

/// Which room manager counts.
namespace RoomManagerResolver {

/// That of the open scene; in a scene without floors the home dungeon's, if it was ever entered. May be none.
IRoomManager* CurrentRoomManager();
/// The home dungeon's if the mode is its own: its fighters belong to it behind another scene, too. May be none.
IRoomManager* HomeManager(::GameStageMode mode);

/// Called by a manager when it is created.
void SetSceneManager(Ref<IRoomManager> manager);
/// Called by the home dungeon's, which outlives its scene.
void SetHomeManager(Ref<IRoomManager> manager);

}  // namespace RoomManagerResolver
