#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "core/records/GameStageMode.h"
#include "core/records/Treasure.h"
#include "grid/GridSystem.h"
#include "platform/object/Component.h"
#include "platform/object/Event.h"
#include "protocol/CharacterType.h"

class CharacterCore;
class CharacterStandBase;
class DruvanCharacterCore;
class RoomPicture;
class SceneObject;
class Trap;
struct BaseData;
struct MonsterItem;

/// One floor of the dungeon: its squares, its stand bases and everyone on it. Floor 0 is the ruler's; each further one
/// lies below the last, and heroes climb from the deepest.
class Room : public Component {
public:
    int Index = 0;     ///< 0 is the ruler's floor
    int SerialNo = 5;  ///< the room type, 1 to 5

    ::GridSystem GridSystem;
    GridSquare* EnemyTargetGridSquare = nullptr;  ///< where heroes head: the ruler, the passage up or the way out
    Ref<::DruvanCharacterCore> DruvanCharacterCore;
    std::vector<Ref<CharacterStandBase>> CharacterStandBases;  ///< by their index

    // Where heroes come in, in world coordinates: first point, second point, and where those from below appear.
    std::vector<Vec2> EnemySpawnTargetPoints1;
    std::vector<Vec2> EnemySpawnTargetPoints2;
    std::vector<Vec2> EnemySpawnPoints;

    std::vector<Ref<Trap>> Traps;

    std::shared_ptr<Treasure> LeftTreasure;
    std::shared_ptr<Treasure> RightTreasure;
    Ref<SceneObject> LeftTreasureTransform;
    Ref<SceneObject> RightTreasureTransform;

    void OnCreate() override;

    /// Lays out squares and points for the room's type at its place.
    void Build(int floorIndex, int roomType);
    /// The place moved inside the floor and out of the walls that stand there.
    Vec2 Inside(Vec2 place) const;
    /// The look of the idle dungeon or of the main battle; other states keep what is there.
    void SetBackgroundSpr();

    /// Everyone of one side on this floor, the dying left out, in the order in which they came.
    std::vector<CharacterCore*> Characters(CharacterGroup group) const;
    bool IsMonsterExist() const { return !Characters(CharacterGroup::DRUVAN).empty(); }
    bool IsEnemyExist() const { return !Characters(CharacterGroup::ENEMY).empty(); }
    void Add(CharacterCore& fighter);
    void Remove(const CharacterCore& fighter);
    /// With its figure.
    void TakeAway(CharacterCore& fighter);

    /// Where a hero of this kind comes to stand at one of its second points: archers stay back, nobody in a wall.
    Vec2 WalkInEnd(std::size_t secondPoint, const BaseData& kind) const;

    /// A hero has finished its way in.
    Event<CharacterCore&> EnemyEntered;

    // The stored layout. Entries that can't be read are logged and passed over.
    /// Positions first, then monsters; nothing without a monster layout.
    void SetCharacterStandBaseInfo(::GameStageMode mode, std::string_view monsters, std::string_view positions);
    void SetCharacterStandBasePosition(std::string_view positions);
    /// Who is on a floor already stays there; whoever has no place in the layout any more goes to rest.
    void SetCharacterStandBaseMonsterInfo(::GameStageMode mode, std::string_view monsters);
    /// A monster leaves the floor and keeps its record. Only the idle dungeon remembers its wounds.
    void SendToRestroom(CharacterCore& monster, ::GameStageMode mode);
    /// A new fight: of the last one only wounds are left.
    void RenewMonsters();
    /// Writes how every placed monster fares into its record.
    void SetMonsterItemsHealthpoint();

    // Stand bases before and after a fight.
    void SetRoomCharacterStandBasesObjectEnabling(bool enabling);
    void UpdateCharacterBasesPosition();
    void SetAllCharacterCenterPosition();

    /// Shows treasures in the two slots; one without a number empties its slot.
    void LoadEquipTreasureInfo(const Treasure& left, const Treasure& right);

private:
    /// For somebody else, or for nobody.
    void Vacate(CharacterStandBase& standBase, ::GameStageMode mode, const MonsterItem* next);
    void PlaceMonster(CharacterStandBase& standBase, std::shared_ptr<MonsterItem> monster);
    /// Makes the monster that stands there anew, as wounded as it is.
    void Renew(CharacterStandBase& standBase);
    /// Whoever has grown stands there as it is now. In a fight it goes on as it was, until the next one.
    void TakeGrown(const std::shared_ptr<MonsterItem>& monster);
    void Forget(const std::shared_ptr<MonsterItem>& monster);

    int walls = 0;  ///< the room type it was built as
    std::vector<Ref<CharacterCore>> monsters;
    std::vector<Ref<CharacterCore>> enemies;
};

/// A hero that reached the passage goes on to the next floor up, where it walks in anew.
void SetEnemyToOtherRoom(CharacterCore& hero);
