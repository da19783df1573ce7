#pragma once

#include <optional>

#include "core/SingletonTool.h"
#include "core/records/GameStageMode.h"
#include "flow/GameState.h"
#include "platform/object/Event.h"

/// What states may allow or begin: the columns of assets/tables/states.tsv, which says what each means.
enum class Play {
    Act,
    Search,
    Walk,
    Strike,
    Status,
    Skills,
    Shoot,
    Traps,
    Arrive,
    Crisis,
    Fall,
    Drag,
    Bag,
    Place,
    Grab,
    Edit,
    Fight,
    ToEdit,
    Load,
    Close,
    Slow,
    Clock,
    Begin,
};

/// The state of the play scene, which everything that moves in it follows.
class PlayState : public SingletonTool<PlayState> {
public:
    /// Raised with the new state, before the dungeon follows it.
    Event<GameState> GameStateChanged;
    /// Raised when floors, monsters and the mode are ready for the new state.
    Event<GameState> DungeonPrepared;

    GameState State() const { return gameState; }
    /// Also prepares everything when the state was the same before.
    virtual void SetState(GameState state) = 0;

    static bool Allows(GameState state, Play what);
    /// In the scene's state now; scenes without states have a row of their own.
    static bool Allows(Play what);
    /// To which mode the state belongs, if to any.
    static std::optional<GameStageMode> Mode();

    /// The start button: what it does depends on the state.
    virtual void Btn_StartStage() = 0;
    /// The home dungeon shuts its gate: the player did, or the ruler has fallen.
    virtual void EndIdleBattle() = 0;
    /// To the battle whose stage was chosen.
    virtual void SwitchToStageMode() = 0;

protected:
    GameState gameState = GameState::IdleMode_Edit;
};
