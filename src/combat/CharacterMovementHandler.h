#pragma once

#include <vector>

#include "platform/Geometry.h"

class CharacterCore;
struct GridSquare;

/// Walks a fighter along the squares of its floor, a small step in each call.
class CharacterMovementHandler {
public:
    explicit CharacterMovementHandler(CharacterCore& owner) : self(owner) {}

    /// A new path may be looked for; a walker otherwise follows the old one to its end.
    bool IsPathCalcAvailable = true;
    std::vector<GridSquare*> pathGridSquares;  ///< still to walk, the next one first
    Vec2 Target_Pos;                           ///< of the step at hand

    /// One step toward the fighter's CurrentTargetSquare.
    void MoveToTarget();
    void ForgetPath();

private:
    bool MayWalk() const;
    bool IsWithin(float distance, Vec2 position) const;
    void SearchPathByGrid(GridSquare& target);
    void MoveByGrid();

    CharacterCore& self;
};
