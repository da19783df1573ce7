#pragma once

#include <string>

#include "core/SingletonTool.h"

/// The small endless fight above the patrol's spoils: one of the player's monsters against one hero after the other.
/// It decides nothing.
class PatrolMonsterPrefab : public SingletonTool<PatrolMonsterPrefab> {
public:
    Ref<SceneObject> MonsterParfab;
    Ref<SceneObject> EnemyParfab;
    /// Two halves of the landscape; the second is the first one's mirror image, so that they join.
    Ref<SceneObject> BG1;
    Ref<SceneObject> BG2;

    void OnFrame() override;

    void ShowFirstMonsterPrefab();
    void ClearParfab();

private:
    Routine Fight();
    Routine Strike(Ref<SceneObject> fighter, int blows, float pause);
    Routine Enter(Ref<SceneObject> fighter, float from, float to);
    SceneObject& NewMonster();
    SceneObject& NewHero();
    void Walk(bool walks);
    static void Dissolve(SceneObject& fighter);

    Ref<SceneObject> monster;
    Ref<SceneObject> hero;
    Ref<SceneObject> find;
    int currentEnemyPrefabIndex = 0;
    bool isMovingBG = false;
};
