#pragma once

#include "platform/object/Component.h"

class Animator;

/// The ruler in its room and on the main scene: it wears its costume, frets when heroes come near, and is the end of
/// every hero's way.
class DruvanCharacterCore : public Component {
public:
    Ref<::Animator> Animator;
    /// A sign over the ruler that has no life left for a battle.
    Ref<SceneObject> Asleep;
    /// The fall in the idle dungeon counts once, until it has come back to life.
    bool IdleModeAttackResultProcessed = false;

    bool DruvanIsAlive() const { return druvan_is_alive; }
    void SetDruvanIsAlive(bool alive);
    /// The costume that the player has chosen.
    void SetDruvanSkin();

    /// A hero has stood at its feet for too long. The mode decides what that means.
    void BeAttacked();
    void PlayStageFailureCrisisAnimation();

    void OnStart() override;
    void OnFrame() override;

private:
    void WearCostume();
    void FallInIdleMode();
    void CheckMainSceneDruvanBehaviour(bool initialize);
    void PlayEmoteAnimation();
    void PlayCrisisAnimation();
    bool IsEnemyNearDruvan() const;
    void ShowDead(bool dead);

    bool druvan_is_alive = true;
    bool battleAttackResultProcessed = false;
    bool isShownDead = false;
    float Crisis_Timer = 0;
    float Emote_Timer = 0;
    /// The first look comes early: by then the server has told how many lives came back while the game was closed.
    float MainSceneChecking_Timer = 1.7f;
};
