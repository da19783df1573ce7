/*
 * Chooses the square from which a fighter attacks a target, and judges whether a square that it
 * has or claimed still serves. Monsters, the DRUVAN group, fight from above and heroes from below,
 * where rows have higher numbers. GetAttackableSquare keeps the present square if it can and
 * otherwise searches the grid for the nearest one that fits. The functions only read the squares
 * and their guests; claiming a square is left to the caller.
 */
#include "grid/AttackSquares.h"

#include <algorithm>
#include <array>

namespace {

// Counts the others only: with the fighter itself, five share a square.
constexpr int alliesOnSharedSquare = 4;

int AlliesAllowed(SquareSharing sharing) {
    return sharing == SquareSharing::Alone ? 0 : alliesOnSharedSquare;
}

bool IsOpponent(const GridFighter& self, const GridFighter& target) {
    return self.Group != target.Group;
}

// The fighter's own group decides how its position becomes a square, whichever side is asking.
GridSquare* SquareOf(GridSystem& grid, const GridFighter& fighter) {
    return fighter.Group == CharacterGroup::DRUVAN ? grid.GetMonsterSquare(fighter.Position)
                                                   : grid.GetNearestSquare(fighter.Position);
}

bool IsInReach(const GridSquare& square, const GridFighter& self, const GridFighter& target) {
    // Measured to where the target stands, not to the middle of its square; a distance equal to
    // the range still counts.
    return Distance(square.Position, target.Position) <= self.AttackRange;
}

bool HoldsOpponent(const GridSquare& square, const GridFighter& self, const GridFighter& target) {
    return std::ranges::any_of(square.CharacterCoreList, [&](const GridSquare::Guest& guest) {
        // The target itself is no hindrance, only other opponents beside it are.
        return guest.Group != self.Group && guest.Id != target.Id;
    });
}

/// The three squares that are good against a target whatever the reach.
struct FrontSquares {
    std::array<const GridSquare*, 3> Squares;

    // For monsters the middle square lies two above the target, for heroes one below it; the other
    // two are its left and right neighbours. Entries can be null, as at the edge of the grid.
    FrontSquares(GridSystem& grid, GridSquare* targetSquare, CharacterGroup group) {
        GridSquare* middle = grid.Walk(targetSquare, group == CharacterGroup::DRUVAN ? "UU" : "D");
        Squares = {middle, grid.Walk(middle, "L"), grid.Walk(middle, "R")};
    }
    // Compares addresses, so the square must be the grid's own and not a copy.
    bool Contain(const GridSquare& square) const { return std::ranges::find(Squares, &square) != Squares.end(); }
    // A missing neighbour counts as a wall, but without a middle square the answer is false.
    bool AreWalls() const {
        return Squares.front() &&
               std::ranges::none_of(Squares, [](const GridSquare* each) { return each && each->IsWalkable(); });
    }
};

/// Heroes fight from below, and from beside against whoever has only walls below.
bool IsOnHeroSide(GridSystem& grid, const GridSquare& square, GridSquare& targetSquare) {
    // Against a target in row 4, a hero may use row 5 but not row 3. Row 4 itself serves only when
    // the squares below are walls, and never the target's own square.
    if (square.Row != targetSquare.Row) return square.Row > targetSquare.Row;
    return &square != &targetSquare && FrontSquares(grid, &targetSquare, CharacterGroup::ENEMY).AreWalls();
}

/// Monsters fight from above.
bool IsOnOwnSide(GridSystem& grid, const GridSquare& square, GridSquare& targetSquare, CharacterGroup group) {
    return group == CharacterGroup::DRUVAN ? square.Row < targetSquare.Row : IsOnHeroSide(grid, square, targetSquare);
}

// Returns the free square nearest to the fighter, not to the target, or null when none nearer than
// `nearerThan` fits.
GridSquare* ChooseAttackSquare(GridSystem& grid, const GridFighter& self, const GridFighter& target,
                               SquareSharing sharing, float nearerThan, bool amongOpponents) {
    const bool isMonster = self.Group == CharacterGroup::DRUVAN;
    // A monster looks for a square without allies, whatever `sharing` says.
    const int alliesAllowed = isMonster ? 0 : AlliesAllowed(sharing);
    GridSquare* targetSquare = SquareOf(grid, target);
    if (!targetSquare) return nullptr;
    const GridSquare* above = grid.Walk(targetSquare, "U");
    const FrontSquares front(grid, targetSquare, self.Group);

    GridSquare* best = nullptr;
    // Distances are compared squared, so a limit of 3 becomes 9.
    float bestDistance = nearerThan * nearerThan;
    for (GridSquare& square : grid.Squares()) {
        const float distance = SquaredDistance(square.Position, self.Position);
        // The first find must be nearer than the limit; after that an equal distance replaces the
        // best. With limit 9, a square at 9 is passed over, one at 4 is taken, and a later one at
        // 4 wins.
        if (best ? distance > bestDistance : distance >= bestDistance) continue;
        if (square.GridType != GridType::None) continue;
        // A monster avoids the target's square and the one directly above it.
        if (isMonster ? square.IsForHeroes || &square == targetSquare || &square == above
                      : !IsOnHeroSide(grid, square, *targetSquare))
            continue;
        // The front squares serve even when the target is out of reach from them.
        if (!IsInReach(square, self, target) && !front.Contain(square)) continue;
        if (GetCharacterQuantity(square, self, target) > alliesAllowed) continue;
        if (!amongOpponents && HoldsOpponent(square, self, target)) continue;
        best = &square;
        bestDistance = distance;
    }
    return best;
}

}  // namespace

int GetCharacterQuantity(const GridSquare& square, const GridFighter& self, const GridFighter& target) {
    return static_cast<int>(std::ranges::count_if(square.CharacterCoreList, [&](const GridSquare::Guest& guest) {
        // The fighter is left out, so it doesn't fill up the square that it already stands on.
        return guest.Group == self.Group && guest.Id != self.Id && guest.Id != target.Id;
    }));
}

GridSquare* GetAttackableSquare(GridSystem& grid, GridSquare* present, const GridFighter& self,
                                const GridFighter& target, SquareSharing sharing, float nearerThan,
                                bool amongOpponents) {
    // The present square is kept even if a nearer one exists, and `nearerThan` isn't applied to
    // it. Against a target of the own group the search always runs.
    if (present && IsOpponent(self, target) && (amongOpponents || !HoldsOpponent(*present, self, target)) &&
        GetCharacterQuantity(*present, self, target) <= AlliesAllowed(sharing)) {
        GridSquare* targetSquare = SquareOf(grid, target);
        if (IsOnOwnSide(grid, *present, *targetSquare, self.Group) && IsInReach(*present, self, target)) return present;
    }
    return ChooseAttackSquare(grid, self, target, sharing, nearerThan, amongOpponents);
}

bool IsGridSquareStillValid(GridSystem& grid, const GridSquare& claimed, const GridFighter& self,
                            const GridFighter& target, SquareSharing sharing) {
    GridSquare* targetSquare = SquareOf(grid, target);
    if (!targetSquare) return false;
    // A monster that may share can also keep a square in the target's own row.
    const bool sameRowServes = self.Group == CharacterGroup::DRUVAN && sharing == SquareSharing::UpToFive &&
                               claimed.Row == targetSquare->Row;  // a hero could never use it
    // The side matters only against opponents; for a target of the own group, room and reach
    // decide.
    if (IsOpponent(self, target) && !sameRowServes && !IsOnOwnSide(grid, claimed, *targetSquare, self.Group))
        return false;
    // Guests of both groups take up room here, unlike in GetCharacterQuantity: three allies and
    // two opponents make five, which is over the limit of four.
    const auto others = std::ranges::count_if(claimed.CharacterCoreList, [&](const GridSquare::Guest& guest) {
        return guest.Id != self.Id && guest.Id != target.Id;
    });
    return others <= AlliesAllowed(sharing) && IsInReach(claimed, self, target);
}

// Differs from IsGridSquareStillValid: only allies take up room, a monster's side isn't checked,
// and a front square serves even out of reach.
bool IsClaimedSquareUsable(GridSystem& grid, const GridSquare& claimed, const GridFighter& self,
                           const GridFighter& target, SquareSharing sharing) {
    if (GetCharacterQuantity(claimed, self, target) > AlliesAllowed(sharing)) return false;
    GridSquare* targetSquare = SquareOf(grid, target);
    if (!targetSquare) return false;
    if (self.Group == CharacterGroup::ENEMY && !IsOnHeroSide(grid, claimed, *targetSquare)) return false;
    return FrontSquares(grid, targetSquare, self.Group).Contain(claimed) || IsInReach(claimed, self, target);
}
