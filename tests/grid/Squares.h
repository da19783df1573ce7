#pragma once

#include <string>
#include <vector>

#include "grid/GridSystem.h"

/// A grid drawn as lines of text: '#' blocked, 'P' passage, 'K' the ruler's square, ' ' no square, all else floor.
/// Squares lie one unit apart, the first one in the origin.
inline GridSystem DrawnGrid(const std::vector<std::string>& lines, float spacing = 1) {
    std::vector<GridSquare> squares;
    for (int row = 0; row < static_cast<int>(lines.size()); row++)
        for (int col = 0; col < static_cast<int>(lines[row].size()); col++) {
            const char mark = lines[row][col];
            if (mark == ' ') continue;
            const GridType type = mark == '#'   ? GridType::NotWalkable
                                  : mark == 'P' ? GridType::RoomProtal
                                  : mark == 'K' ? GridType::DruvanCharacter
                                                : GridType::None;
            squares.push_back(
                {col, row, type, {static_cast<float>(col) * spacing, -static_cast<float>(row) * spacing}, {}});
        }
    return GridSystem(std::move(squares));
}

inline std::string Names(const std::vector<GridSquare*>& squares) {
    std::string names;
    for (const GridSquare* square : squares)
        names += (names.empty() ? "" : " ") + std::to_string(square->Col) + "," + std::to_string(square->Row);
    return names;
}
