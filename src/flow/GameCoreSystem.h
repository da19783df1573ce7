#pragma once

#include "core/SingletonTool.h"
#include "flow/GameState.h"
#include "platform/object/Event.h"

/// The state of the play scene, which everything that moves in it follows.
class GameCoreSystem : public SingletonTool<GameCoreSystem> {
public:
    /// Raised with the new state, after it was set.
    Event<GameState> GameStateChanged;

    GameState State() const { return gameState; }
    void SetState(GameState state);

private:
    GameState gameState = GameState::IdleMode_Edit;
};
