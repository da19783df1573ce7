#pragma once

#include "core/SingletonTool.h"
#include "screens/ruler/RulerSteps.h"

/// Introduces the ruler's treasures and talents.
class DruvanSceneTutorial : public SingletonTool<DruvanSceneTutorial> {
public:
    void OnStart() override;

    // Again, from their pages.
    void Btn_ShowTreasureIntro();
    void Btn_ShowTalentIntro();

private:
    void Follow(RulerStep step);
    Routine FirstTreasure();
};
