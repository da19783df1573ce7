/*
 * Moves a fighter along a list of grid squares, one frame's step in each call of MoveToTarget. The
 * flag IsPathCalcAvailable decides between looking for a way and following one: a search clears
 * it, reaching the last square or ForgetPath sets it again. While it is clear, a changed target
 * square does not redirect the walker.
 */
#include "combat/CharacterMovementHandler.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "flow/PlayState.h"
#include "grid/PathSearch.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"

namespace {

constexpr float kPassingDistance = 0.316f;  // a square on the way counts as reached
constexpr float kArrivalDistance = 0.1f;    // the last one
constexpr float kOffTheWay = 1.7f;          // further than a square beside the next one: thrown there
constexpr float kUnitsPerSpeed = 0.02f;     // world units a second

}  // namespace

void CharacterMovementHandler::ForgetPath() {
    pathGridSquares.clear();
    IsPathCalcAvailable = true;
}

void CharacterMovementHandler::MoveToTarget() {
    if (!PlayState::Allows(Play::Walk) || self.fingerChoosing) return;
    if (!self.CurrentTargetSquare || !self.Room || !MayWalk()) return;
    // Whoever was pushed far from the next square would otherwise walk straight back to it;
    // dropping the path lets the search below start from the new place.
    if (!pathGridSquares.empty() && !IsWithin(kOffTheWay, pathGridSquares.front()->Position)) ForgetPath();
    if (IsPathCalcAvailable) {
        // MoveByGrid ends the last square at this same distance, so a fighter that has arrived
        // doesn't search again.
        if (IsWithin(kArrivalDistance, self.CurrentTargetSquare->Position)) return;
        SearchPathByGrid(*self.CurrentTargetSquare);
    }
    MoveByGrid();
}

bool CharacterMovementHandler::MayWalk() const {
    // A monster led by the finger skips the checks below, even in the middle of a strike.
    if (self.FingerCommandMoving && self.IsMonster()) return true;
    return !self.Body.IsStriking() && self.Body.IsAnimatorObjectPlayingSpecificAnimation("walk_idle") &&
           self.Body.GetAnimatorObjectsEnabling();
}

bool CharacterMovementHandler::IsWithin(float distance, Vec2 position) const {
    return SquaredDistance(self.Position(), position) < distance * distance;
}

void CharacterMovementHandler::SearchPathByGrid(GridSquare& target) {
    if (!pathGridSquares.empty() && pathGridSquares.back() == &target) return;
    GridSystem& grid = self.Room->GridSystem;
    GridSquare* start = grid.GetNearestSquare(self.Position());
    if (start && start != &target) pathGridSquares = GetPath(grid, *start, target);
    IsPathCalcAvailable = false;
}

void CharacterMovementHandler::MoveByGrid() {
    // Without a path, as when it already stands on the target's square, it goes to the middle of
    // its own square.
    if (pathGridSquares.empty()) {
        if (!self.GridSquare) return;
        pathGridSquares.push_back(self.GridSquare);
    }
    GridSquare& next = *pathGridSquares.front();
    Target_Pos = next.Position;
    self.Room->GridSystem.RemoveCharacter(self.Object().Id(), &next);

    const Vec2 way = Target_Pos - self.Position();
    const float length = way.Length();
    const bool isRunning = self.FingerCommandMoving || self.TargetCharacterCore;
    const float speed = isRunning ? self.baseAbility.RunSpeed : self.baseAbility.MoveSpeed;
    // Capped at what is left, so it can't overshoot: speed 100 gives 2 units a second, or 0.04 in
    // a frame of 0.02 seconds.
    const float step = std::min(speed * Time::Delta() * kUnitsPerSpeed, length);
    if (length > 1e-5f) self.SetPosition(self.Position() + way * (step / length));

    const bool isLast = pathGridSquares.size() == 1;
    if (!IsWithin(isLast ? kArrivalDistance : kPassingDistance, Target_Pos)) return;
    pathGridSquares.erase(pathGridSquares.begin());
    if (pathGridSquares.empty()) IsPathCalcAvailable = true;
}
