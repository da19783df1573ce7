/*
 * Holds one fixed row of rules for each listed battle mode and finds it by mode, by scene name or
 * by the play scene's present state. Now follows the state through PlayState, while IsOpen
 * compares the name of the active scene. The rows are constants, so references and pointers to
 * them stay valid.
 */
#include "flow/PlayMode.h"

#include <algorithm>

#include "flow/PlayState.h"
#include "platform/object/Scenes.h"

namespace {

// A row names only what differs from the defaults in PlayMode, so changing a default there changes
// the rows that are silent about it.
constexpr PlayMode kModes[] = {
    {.mode = GameStageMode::IdleMode, .scene = "GameScene", .firstState = GameState::IdleMode_Edit},
    {.mode = GameStageMode::StageMode, .scene = "GameScene_MainBattle", .firstState = GameState::MainBattleMode_Edit},
    {.mode = GameStageMode::RobberyMode,
     .scene = "GameScene_Robbery",
     .firstState = GameState::RobberyBattleMode_StageLoading,
     .hasTreasures = false,
     .isInRulersRoomOnly = true,
     .canRulerFall = false},
    {.mode = GameStageMode::TrialMode,
     .scene = "GameScene_Trial",
     .firstState = GameState::Trial_Edit,
     .isInRulersRoomOnly = true},
    {.mode = GameStageMode::HeadHuntMode,
     .scene = "GameScene_HeadHunting",
     .firstState = GameState::HeadHunting_StageLoading,
     .leadsHeroes = true,
     .hasTreasures = false,
     .returnsToBases = false,
     .canRulerFall = false},
    {.mode = GameStageMode::AttackOtherDruvanMode,
     .scene = "GameScene_AttackOtherDruvan",
     .firstState = GameState::PvP_Edit,
     .leadsHeroes = true,
     .switchesFloors = false},
};

}  // namespace

const PlayMode& PlayMode::Now() {
    // Stands in where the state has no mode, with the defaults of PlayMode: no scene name, and
    // treasures on.
    static constexpr PlayMode none;
    const auto mode = PlayState::Mode();
    return mode ? Of(*mode) : none;
}

const PlayMode& PlayMode::Of(GameStageMode mode) {
    // The result is used unchecked, so a mode must have its row in kModes before anyone asks for
    // it.
    return *std::ranges::find(kModes, mode, &PlayMode::mode);
}

const PlayMode* PlayMode::OfScene(std::string_view scene) {
    const auto* found = std::ranges::find(kModes, scene, &PlayMode::scene);
    return found == std::end(kModes) ? nullptr : found;
}

bool PlayMode::IsOpen(GameStageMode mode) {
    return Scenes::ActiveName() == Of(mode).scene;
}
