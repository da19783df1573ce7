#pragma once

/// How many patrols of a day come back at once, and what that takes.
namespace QuickPatrols {

inline constexpr int kForLives = 2;
inline constexpr int kForVideos = 1;

}  // namespace QuickPatrols
