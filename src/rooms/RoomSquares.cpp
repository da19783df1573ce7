#include "rooms/RoomSquares.h"

#include "protocol/Floors.h"
#include "rooms/RoomBoundary.h"

namespace {

constexpr int kSide = 11;  // squares
// Below the last row on which monsters stand, since heroes strike from below.
constexpr int kHeroRow = kSide;
constexpr float kSpacing = 0.75f;
constexpr int kGoalCol = kSide / 2;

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
                row == 0 || row == kHeroRow || RoomBoundaryHelper::CheckStandingPlace(place, floor, roomType) == place;
            GridType type = isOpen ? GridType::None : GridType::NotWalkable;
            if (row == 0 && col == kGoalCol) type = floor == 0 ? GridType::DruvanCharacter : GridType::RoomProtal;
            squares.push_back({col, row, type, place, {}, row == kHeroRow});
        }
    return squares;
}
