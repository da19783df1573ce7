#pragma once

#include "core/SingletonTool.h"
#include "flow/hub/HubEntry.h"

/// Introduces the places of the field hub, each when it is first opened.
class BattleSceneTutorial : public SingletonTool<BattleSceneTutorial> {
public:
    void OnStart() override;

private:
    void Introduce(HubPlace place);
    Routine HeadHuntingIntro();
};
