#pragma once

#include "flow/PlayState.h"

/// Begins with the state that belongs to the scene, makes the dungeon ready for each new one, and runs the ruler's
/// clocks.
class GameCoreSystem : public PlayState {
public:
    /// The first state already builds floors, so every other part of the scene must be there.
    static constexpr bool kCreatedLast = true;

    void SetState(GameState state) override;
    void Btn_StartStage() override;
    void EndIdleBattle() override;
    void SwitchToStageMode() override;

    void OnCreate() override;
    void OnFrame() override;

private:
    void MoveIdleGate();
    void SetIdleModeEditToBattle();
    void SetStageModeEditToBattle();
    void BeginMainBattle();
    void SetIdleModeDruvanCharacterInfo();

    float TimerTickCalculator = 1;
    double gateRestsUntil = 0;
};
