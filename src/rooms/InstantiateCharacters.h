#pragma once

#include <memory>
#include <vector>

#include "core/records/GameStageMode.h"
#include "platform/Geometry.h"

class CharacterCore;
class CharacterStandBase;
class Room;
struct BaseData;
struct EnemyItem;
struct MonsterItem;
struct Skill;

/// Everything about a fighter that is about to appear. It is a monster or a hero by the record it has.
struct Newcomer {
    std::shared_ptr<const BaseData> baseData;
    std::shared_ptr<MonsterItem> monsterItem;
    std::shared_ptr<EnemyItem> enemyItem;
    GameStageMode statsMode = GameStageMode::StageMode;  ///< in the idle dungeon monsters come as wounded as they are
};

namespace InstantiateCharacters {

/// Makes a fighter and puts it on a floor.
CharacterCore& InstantiateProcess(const Newcomer& newcomer, Room& room, Vec2 place);

/// The skills a record names, at the level it has; the ruler's talents raise those of monsters.
std::vector<std::shared_ptr<Skill>> GetSkills(const MonsterItem* monster, const EnemyItem* hero, int talentSum);

}  // namespace InstantiateCharacters
