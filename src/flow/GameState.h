/*
 * Names the states of the play scenes; their values also index the rows that PlayState.cpp reads
 * from its table.
 */
#pragma once

#include <cstdint>

/// What a play scene is doing.
enum class GameState : std::int32_t {
    IdleMode_Edit,
    IdleMode_Battle,
    MainBattleMode_Edit,
    MainBattleMode_Battle,
    HeadHunting_StageLoading,
    HeadHunting_Edit,
    HeadHunting_Battle,
    RobberyBattleMode_StageLoading,
    RobberyBattleMode_Edit,
    RobberyBattleMode_Battle,
    Tutorial,
    Pause,
    Win,
    Lose,
    MainScene,
    BattleScene,
    MainBattleMode_Tutorial,
    HeadHunting_EnemyTeamTemplate,
    HeadHunting_EnemyBag,
    PvP_StageLoading,
    PvP_Edit,
    PvP_Battle,
    Trial_Edit,
    Trial_Battle,
    // Has to stay last: PlayState.cpp takes this value plus one as its number of rows.
    None,  ///< the scene has no states
};
