#pragma once

#include <cstdint>
#include <initializer_list>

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
};

/// A set of states, such as those in which something stays quiet.
class GameStates {
public:
    constexpr GameStates(std::initializer_list<GameState> states) {
        for (const GameState state : states) bits |= Bit(state);
    }
    constexpr bool Contain(GameState state) const { return bits & Bit(state); }

private:
    static constexpr std::uint32_t Bit(GameState state) { return 1u << static_cast<std::uint32_t>(state); }

    std::uint32_t bits = 0;
};
