#pragma once

#include "core/SingletonTool.h"

/// Leads to the first team of heroes, which fills itself.
class HeadHuntingSceneTutorial : public SingletonTool<HeadHuntingSceneTutorial> {
public:
    void OnStart() override;

    void Btn_ShowChooseEnemyIntro();

private:
    Routine ChooseTeam();
};
