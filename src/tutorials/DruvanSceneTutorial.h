#pragma once

#include "core/SingletonTool.h"
#include "ruler/RulerSteps.h"

/// Introduces the ruler's treasures and talents.
class DruvanSceneTutorial : public SingletonTool<DruvanSceneTutorial> {
public:
    void OnStart() override;

private:
    void Follow(RulerStep step);
    Routine TreasureIntro();
};
