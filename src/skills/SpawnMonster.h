#pragma once

#include <memory>

#include "platform/Geometry.h"

class CharacterCore;
struct BaseData;
struct MonsterItem;

/// A fighter calls a monster to its floor, which fights for the ruler.
CharacterCore& SpawnMonster(CharacterCore& summoner, std::shared_ptr<const BaseData> kind,
                            std::shared_ptr<MonsterItem> record, Vec2 place);
