#pragma once

#include "core/SingletonTool.h"

class Animator;

/// The lower bar of the scenes with a dungeon. Its door opens while the idle dungeon fights; during other battles a
/// cover keeps the player's fingers off the whole bar.
class ButtomBar : public SingletonTool<ButtomBar> {
public:
    Ref<Animator> DoorUI;
    Ref<SceneObject> Mask;

    void OnStart() override;

    void StartBattle();
    void EndBattle();
    void TurnOffBlock();
    void TurnOnBlock();

private:
    Routine Unlock();
};
