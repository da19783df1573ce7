#pragma once

#include <optional>
#include <string_view>

#include "core/records/GameStageMode.h"
#include "flow/GameState.h"

/// What sets a battle mode apart from the others, beside what it does itself in modes/.
struct PlayMode {
    /// None where nobody fights.
    std::optional<GameStageMode> mode;
    std::string_view scene;
    GameState firstState = GameState::None;
    /// The player attacks with his heroes; in every other mode he defends himself with his monsters.
    bool leadsHeroes = false;
    /// The treasures of a floor work on those who fight there.
    bool hasTreasures = true;
    bool isInRulersRoomOnly = false;
    bool switchesFloors = true;
    /// Whoever rests goes back to his stand base.
    bool returnsToBases = true;
    /// Heroes who stand at the ruler's feet for long enough bring it down.
    bool canRulerFall = true;

    /// That of the scene's present state.
    static const PlayMode& Now();
    static const PlayMode& Of(GameStageMode mode);
    static const PlayMode* OfScene(std::string_view scene);
    /// Whether the open scene is that of the mode.
    static bool IsOpen(GameStageMode mode);
};
