#pragma once

#include "core/SingletonTool.h"
#include "flow/GameState.h"
#include "platform/object/Event.h"

/// The state of the play scene, which everything that moves in it follows. It begins with the one that belongs to the
/// scene, makes the dungeon ready for each new one, and runs the ruler's clocks.
class GameCoreSystem : public SingletonTool<GameCoreSystem> {
public:
    /// The first state already builds floors, so every other part of the scene must be there.
    static constexpr bool kCreatedLast = true;

    /// Raised with the new state, before the dungeon follows it.
    Event<GameState> GameStateChanged;
    /// Raised when floors, monsters and the mode are ready for the new state.
    Event<GameState> DungeonPrepared;

    GameState State() const { return gameState; }
    /// Also prepares everything when the state was the same before.
    void SetState(GameState state);

    /// The start button: what it does depends on the state.
    void Btn_StartStage();
    /// The home dungeon shuts its gate: the player did, or the ruler has fallen.
    void EndIdleBattle();
    /// To the battle whose stage was chosen.
    void SwitchToStageMode();

    void OnCreate() override;
    void OnFrame() override;

private:
    void SetIdleModeEditToBattle();
    void SetStageModeEditToBattle();
    void BeginMainBattle();
    void SetIdleModeDruvanCharacterInfo();

    GameState gameState = GameState::IdleMode_Edit;
    float TimerTickCalculator = 1;
};
