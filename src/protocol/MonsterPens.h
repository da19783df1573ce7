#pragma once

#include <algorithm>

#include "protocol/ItemNumbers.h"

/// How many monsters a player can own.
namespace MonsterPens {

inline constexpr int kFirstRoom = 30;
inline constexpr int kRoomOfAPen = 10;
/// More extra pens than these add nothing.
inline constexpr int kMostPens = 100;

/// What an owned item adds; 0 for what is no pen.
constexpr int RoomOf(int item, int quantity) {
    if (item == ItemNumbers::kExtraPen) return kRoomOfAPen * std::clamp(quantity, 0, kMostPens);
    return item >= ItemNumbers::kFirstPen && item <= ItemNumbers::kLastPen ? kRoomOfAPen : 0;
}

}  // namespace MonsterPens
