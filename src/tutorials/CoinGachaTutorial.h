#pragma once

#include "core/SingletonTool.h"

/// The lessons at the summoning circle: the first three monsters and the way home, later how draws, their level and
/// diamonds work.
class CoinGachaTutorial : public SingletonTool<CoinGachaTutorial> {
public:
    Ref<SceneObject> OneGachaBtn;
    Ref<SceneObject> TenGachaBtn;
    Ref<SceneObject> AdsGachaBtn;
    Ref<SceneObject> TutorialGachaBtn;

    void OnStart() override;

    // Again, from the list of lessons.
    void Btn_ShowGachaIntro();
    void Btn_ShowGachaLevelIntro();

private:
    void ShowOnlyTutorialDraw(bool on);
    Routine DrawFirstMonsters();
    Routine GoHome();
    Routine GachaIntro();
    Routine GachaLevelIntro();
    Routine DiamondGachaIntro();
};
