#pragma once

#include "core/SingletonTool.h"

/// The lessons of the main battle: the first one step by step, later one thing at a time.
class BossBattleSceneTutorial : public SingletonTool<BossBattleSceneTutorial> {
public:
    void OnStart() override;

private:
    Routine FirstBattle();
    Routine PlaceMonsters();
    Routine PutMoreMonster();
    Routine MoveMonster();
    Routine PutTrap();
    Routine NewFloor(const char* term, void (*setOver)());
};
