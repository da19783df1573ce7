#pragma once

#include <array>

/// The shape of every dungeon.
namespace Floors {

inline constexpr int kMost = 3;
/// In the world; the next floor lies below.
inline constexpr float kHeight = 18;

inline constexpr int kRoomTypes = 5;
/// Coins for one that the player doesn't own yet. By this sum the server knows what is paid for: nothing else that the
/// game pays for with set_currency may cost the same.
inline constexpr int kRoomTypePrice = 1000;
/// By type of room, from 1.
inline constexpr std::array kStandBasesOfRoom = {3, 4, 2, 3, 5};

struct Place {
    float x, y;
};
/// Where the stand bases are when nobody has moved them, seen from the floor's upper edge.
inline constexpr std::array kStandBases = {Place{0, -4.3f}, Place{-2.5f, -3}, Place{2.5f, -3}, Place{-3.2f, -1.2f},
                                           Place{3.2f, -1.2f}};

}  // namespace Floors
