#pragma once

/// New lists of rulers to raid, beside the one that comes each day.
namespace OpponentLists {

inline constexpr int kFreePerDay = 2;
/// Of a further one, in diamonds.
inline constexpr int kPrice = 50;

}  // namespace OpponentLists
