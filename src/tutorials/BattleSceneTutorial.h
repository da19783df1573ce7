#pragma once

#include "core/SingletonTool.h"
#include "modes/hub/HubEntry.h"

/// Introduces the places of the field hub, each when it is first opened.
class BattleSceneTutorial : public SingletonTool<BattleSceneTutorial> {
public:
    void OnStart() override;

    // Again, from the places themselves.
    void Btn_ShowRobberyIntro();
    void Btn_ShowHeadHuntingIntro();

private:
    void Introduce(HubPlace place);
    Routine BeginHeadHunting();
};
