#include "rooms/RoomSquares.h"

#include <algorithm>
#include <utility>

#include "protocol/Floors.h"
#include "rooms/RoomBoundary.h"

namespace {

constexpr int kSide = 11;  // squares
// Below the last row on which monsters stand, since heroes strike from below.
constexpr int kHeroRow = kSide;
constexpr float kSpacing = 0.75f;
constexpr int kGoalCol = kSide / 2;

/// Nobody stands in a hollow between walls: no way would lead out.
void CloseHollows(std::vector<GridSquare>& squares) {
    std::vector<char> isReached(squares.size());
    std::vector<int> open = {kGoalCol};
    isReached[kGoalCol] = true;
    while (!open.empty()) {
        const GridSquare& from = squares[static_cast<std::size_t>(open.back())];
        open.pop_back();
        for (int row = std::max(from.Row - 1, 0); row <= std::min(from.Row + 1, kHeroRow); row++)
            for (int col = std::max(from.Col - 1, 0); col <= std::min(from.Col + 1, kSide - 1); col++) {
                const auto next = static_cast<std::size_t>(row * kSide + col);
                if (!squares[next].IsWalkable() || std::exchange(isReached[next], true)) continue;
                open.push_back(static_cast<int>(next));
            }
    }
    for (std::size_t i = 0; i < squares.size(); i++)
        if (!isReached[i]) squares[i].GridType = GridType::NotWalkable;
}

}  // namespace

std::vector<GridSquare> RoomSquares(int floor, int roomType) {
    std::vector<GridSquare> squares;
    squares.reserve(kSide * (kHeroRow + 1));
    for (int row = 0; row <= kHeroRow; row++)
        for (int col = 0; col < kSide; col++) {
            const Vec2 place{static_cast<float>(col - kGoalCol) * kSpacing,
                             -static_cast<float>(row) * kSpacing - Floors::kHeight * static_cast<float>(floor)};
            // The row along the upper wall is open in every room, so that no passage is ever walled in.
            const bool isOpen =
                row == 0 || row == kHeroRow || RoomBoundaryHelper::CheckRoomBoundary(place, floor, roomType) == place;
            GridType type = isOpen ? GridType::None : GridType::NotWalkable;
            if (row == 0 && col == kGoalCol) type = floor == 0 ? GridType::DruvanCharacter : GridType::RoomProtal;
            squares.push_back({col, row, type, place, {}, row == kHeroRow});
        }
    CloseHollows(squares);
    return squares;
}
