#pragma once

#include "core/SingletonTool.h"
#include "tutorials/UnLockSceneAnimation.h"

/// The lessons of the main scene. The opening spreads over several visits; each one takes the step that is next. Later
/// it gives advice to who keeps losing, and leads to what is new.
class MainSceneTutorial : public SingletonTool<MainSceneTutorial> {
public:
    Ref<::UnLockSceneAnimation> UnLockSceneAnimation;

    void OnStart() override;

    // What the queue of news plays. Each begins when nothing else is open.
    Routine GoToDiamondGacha();
    Routine Unlock(MainSceneFeature feature);
    /// And then the hand points at its button.
    Routine UnlockAndGo(MainSceneFeature feature);
    Routine GoToBattleScene();
    Routine Guide_MonsterDeleteTutorial();

    // Again, from their menus.
    void Btn_ShowPatrolIntro();
    void Btn_ShowChallengeIntro();

private:
    Routine GoToShop();
    Routine GoToMainBattle();
    Routine OpenMonsterScene();
    Routine EndOpening();
    Routine GoToMainMission();
    Routine ExtraAdvice();
    /// What a menu is for, when it is first opened.
    Routine Introduce(bool (*isOpen)(), Routine (*intro)());
};
