#pragma once

/// Drawing monsters, as game and server know it.
namespace DrawRules {

/// What a draw is for.
inline constexpr int kOrdinary = 1;
inline constexpr int kFirstMonsters = 99;

/// After the last level of the book one of so many monsters surely has five stars.
inline constexpr int kGuaranteeEvery = 50;

}  // namespace DrawRules
