#pragma once

#include <memory>

#include "platform/Geometry.h"

class CharacterCore;
class CharacterStandBase;
class Room;
struct BaseData;
struct MonsterItem;

/// Brings the player's monsters onto the floors.
namespace InstantiateMonsters {

/// The monster that a stand base of the floor names, on that base.
CharacterCore* InstantiateMonster(CharacterStandBase& standBase, Room& room);
/// Without a base of its own.
CharacterCore& InstantiateMonster(std::shared_ptr<const BaseData> baseData, std::shared_ptr<MonsterItem> monsterItem,
                                  Room& room, Vec2 place);

}  // namespace InstantiateMonsters
