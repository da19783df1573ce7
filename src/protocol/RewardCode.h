#pragma once

/// What rewards begin with in replies: their kind, and for stars which ones.
namespace RewardCode {
inline constexpr int kItem = 1, kStar = 2;
inline constexpr int kDailyStar = 1, kBeginnerStar = 2;
}  // namespace RewardCode
