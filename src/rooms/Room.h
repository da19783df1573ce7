#pragma once

#include <memory>
#include <vector>

#include "core/CharacterType.h"
#include "core/records/Treasure.h"
#include "grid/GridSystem.h"
#include "platform/object/Component.h"
#include "platform/object/Event.h"

class CharacterCore;
class CharacterStandBase;
class DruvanCharacterCore;
struct BaseData;

/// One floor of the dungeon: its squares, its stand bases and everyone on it. Floor 0 is the ruler's; each further one
/// lies below the last, and heroes climb from the deepest.
class Room : public Component {
public:
    int Index = 0;     ///< 0 is the ruler's floor
    int SerialNo = 5;  ///< the room type, 1 to 5

    ::GridSystem GridSystem;
    GridSquare* EnemyTargetGridSquare = nullptr;  ///< where heroes head: the ruler, the passage up or the way out
    Ref<::DruvanCharacterCore> DruvanCharacterCore;
    std::vector<Ref<CharacterStandBase>> CharacterStandBases;

    // Where heroes come in, in world coordinates: first point, second point, and where those from below appear.
    std::vector<Vec2> EnemySpawnTargetPoints1;
    std::vector<Vec2> EnemySpawnTargetPoints2;
    std::vector<Vec2> EnemySpawnPoints;

    std::shared_ptr<Treasure> LeftTreasure;
    std::shared_ptr<Treasure> RightTreasure;

    /// Lays out squares and points for the room's type at its place.
    void Build(int floorIndex, int roomType);

    /// Everyone of one side on this floor, the dying left out, in the order in which they came.
    std::vector<CharacterCore*> Characters(CharacterGroup group) const;
    bool IsMonsterExist() const { return !Characters(CharacterGroup::DRUVAN).empty(); }
    bool IsEnemyExist() const { return !Characters(CharacterGroup::ENEMY).empty(); }
    void Add(CharacterCore& fighter);
    void Remove(const CharacterCore& fighter);

    /// A hero has finished its way in.
    Event<CharacterCore&> EnemyEntered;

private:
    std::vector<Ref<CharacterCore>> monsters;
    std::vector<Ref<CharacterCore>> enemies;
};

/// How far from its second point a hero of this kind comes to stand: archers stay back.
Vec2 SecondPointOffset(const BaseData& kind);

/// A hero that reached the passage goes on to the next floor up, where it walks in anew.
void SetEnemyToOtherRoom(CharacterCore& hero);
