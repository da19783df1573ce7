#pragma once

#include "platform/Geometry.h"
#include "platform/object/Ref.h"
#include "platform/object/Routine.h"

class CharacterCore;
class SceneObject;
struct GridSquare;

/// What a fighter decides to do in a frame: choose an opponent and a square to fight from, walk there and attack;
/// without an opponent a monster strolls around its home and a hero heads for the ruler.
class CharacterAI {
public:
    explicit CharacterAI(CharacterCore& owner) : self(owner) {}

    void Step();
    /// Who is rooted or too slow doesn't go where the finger points.
    bool TakesCommands() const;
    /// Leaves whom it fights for this one, if there is a place to fight it from.
    void TurnOn(CharacterCore& opponent);

    /// The time a hero has spent at the ruler's feet starts anew.
    void ResetAttackingDruvanTime();
    /// 0 to 1: how far this hero has brought the ruler down.
    float AttackOnDruvan() const;

private:
    void HandleMovableCharacterAI();
    void HandleUnMovableCharacterAI();
    void HandleNoTargetAction();

    bool IsTargetCharacterCoreAvailable();
    void Choose(CharacterCore& target, GridSquare& square);
    bool StandsInOpponent() const;
    /// Two who came from both sides may have chosen one square. The first to notice goes to a free one, if there is
    /// any.
    bool GivesWay();
    void TryToAttack();
    void MoveToAttackableSquare();
    void LeapToTarget();

    void HandleMonsterRandomMovement();
    void Rest();
    GridSquare* GetMonsterRandomTargetSquare() const;

    void HeadForGoal();
    /// Nobody goes up while a defender stands: who has come to the passage looks for those who are left.
    bool SeeksDefender(bool isAtPassage);
    void StandAtFeet(Vec2 ruler);
    void LeaveThroughPassage();
    void AddAttackingDruvanTime();

    /// Of a square on the way; the walker then looks for a new path.
    void GoFor(GridSquare* square);
    void MoveToFingerCommandTarget();

    CharacterCore& self;
    float restTimer = 0;
    float attackingDruvanTime = 0;
    bool isSeeking = false;
    Ref<SceneObject> attackingDruvanParticle;
    RoutineHandle leap;
};
