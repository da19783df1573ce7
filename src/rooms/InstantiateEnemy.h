#pragma once

#include <memory>

#include "core/records/BaseData.h"
#include "core/records/EnemyItem.h"
#include "core/records/Stage.h"

class CharacterCore;

/// Brings heroes in: they appear below the deepest floor and walk in to two points before they fight.
namespace InstantiateEnemy {

/// Where a hero walks in, counted from 1; 0 leaves the choice to chance and to the kind's way of moving.
struct WalkIn {
    int first = 0;
    int second = 0;
};

/// None once the battle is decided.
CharacterCore* SpawnEnemy(std::shared_ptr<const BaseData> baseData, std::shared_ptr<EnemyItem> enemyItem, WalkIn walkIn,
                          bool isBoss = false, bool isContinueEnemy = false);

/// A hero of a kind with the skills that all of them have; challenges make it stronger. None while the player still
/// arranges the monsters.
CharacterCore* InstantiateOneEnemy(int kind, int level, WalkIn walkIn, StageType stageType);

/// Makes a hero as strong as its challenge asks for; other stages leave it alone.
void SetChallengeMode(BaseData& kind, EnemyItem& hero, StageType stageType);

int GetPreparingBattlePosIndex(int position, int step, MovementType movement, bool isLeft, int points);

}  // namespace InstantiateEnemy
