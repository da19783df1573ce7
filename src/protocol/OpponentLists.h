#pragma once

/// New lists of rulers to raid, beside the one that comes each day.
namespace OpponentLists {

inline constexpr int kFreePerDay = 2;
/// Of a further one, in diamonds. By this sum the server knows what is paid for: nothing else that the game pays for
/// with set_currency may cost the same.
inline constexpr int kPrice = 50;

}  // namespace OpponentLists
