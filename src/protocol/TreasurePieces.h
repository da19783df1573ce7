#pragma once

#include <array>

/// Pieces that take a treasure to its next level. At level -1 it still has to be merged; at the highest one nothing is
/// left to pay. Game and server count with it.
constexpr int TreasurePiecesForNext(int level) {
    constexpr std::array kPieces = {10, 10, 20, 30, 40, 50, 60, 70, 80, 100};
    return level >= -1 && level <= 8 ? kPieces[static_cast<std::size_t>(level + 1)] : 0;
}
