/*
 * Decides at each Step what a fighter does: obey a finger command, fight, or, with no target,
 * stroll as a monster or head for the room's goal as a hero. A movable fighter claims a grid
 * square near its target, walks there and strikes; an unmovable one strikes what comes within
 * reach. The choices are kept in the fighter itself: TargetCharacterCore with the claimed
 * GridSquare, and CurrentTargetSquare as the place it walks to. TryToAttack raises the attack
 * flag, and the clip events of AnimatorAttackEventReciever lower it again.
 */
#include "combat/CharacterAI.h"

#include <algorithm>
#include <limits>

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "flow/PlayMode.h"
#include "grid/AttackSquares.h"
#include "platform/Random.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/DruvanCharacterCore.h"
#include "rooms/Room.h"

namespace {

constexpr float kOnSquare = 0.35f;
constexpr float kInPlace = 0.1f;
constexpr float kBetterSquare = 0.5f;  // a new square must be nearer by more than this
constexpr float kStrollArrival = 0.1f;
constexpr float kCommandArrival = 1;
constexpr float kGoalArrival = 0.5f;
/// Around the ruler, so that its visitors don't stand in it or in each other; the first free one is taken.
constexpr Vec2 kPlacesAtFeet[] = {
    {0, -0.49f}, {-0.375f, -0.315f}, {0.375f, -0.315f}, {-0.483f, 0.085f}, {0.483f, 0.085f}};
constexpr float kPlaceTaken = 0.2f;
constexpr float kSidestepSpeed = 1.5f;  // world units a second
constexpr float kRestSeconds = 2;
constexpr float kSecondsToHurtTheRuler = 3;
constexpr int kRoundTrips = 2;
constexpr float kLeapSeconds = 0.1f;
constexpr float kLeapsFrom = 1;  // world units: nearer it is there already
constexpr float kReadyAtOnce = 999;
constexpr float kMinCommandMoveSpeed = 5;
constexpr float kMinCommandRunSpeed = 10;
constexpr float kHoweverFar = std::numeric_limits<float>::infinity();

/// There heroes go round one floor instead of going up.
bool IsRaid(const CharacterCore& hero) {
    return hero.GameStageMode == ::GameStageMode::AttackOtherDruvanMode;
}

}  // namespace

// A fighter below either minimum ignores the command in Step and goes on acting by itself.
bool CharacterAI::TakesCommands() const {
    return self.baseAbility.MoveSpeed >= kMinCommandMoveSpeed && self.baseAbility.RunSpeed >= kMinCommandRunSpeed;
}

void CharacterAI::Step() {
    if (self.FingerCommandMoving && TakesCommands()) return MoveToFingerCommandTarget();
    const BaseAbility& stats = self.baseAbility;
    if (stats.MoveSpeed > 0 && stats.RunSpeed > 0) return HandleMovableCharacterAI();
    HandleUnMovableCharacterAI();
}

void CharacterAI::HandleMovableCharacterAI() {
    if (!IsTargetCharacterCoreAvailable()) {
        const auto [target, square] = self.NormalSearchHandler.SearchTarget();
        if (!target || !square) return HandleNoTargetAction();
        // Enters the claim on the square before the choice is stored; walking starts with the next
        // Step.
        square->Add(self.AsGridFighter());
        return Choose(*target, *square);
    }
    self.Room->GridSystem.SetUniqueGridSquareCharacterInfo(*self.GridSquare, self.AsGridFighter());
    const float distance = Distance(self.GridSquare->Position, self.Position());
    // Close enough to strike; but who still gathers strength first takes its place, so that nobody stands in another.
    const bool isReady = self.AttackableTimer > self.baseAbility.AttackInterval;
    // At a distance of 0.2 a ready fighter strikes, while one still waiting for its interval walks
    // on until it is within 0.1. GivesWay comes last because it may change target and square;
    // after that the fighter has to walk, not strike.
    if (distance < (isReady ? kOnSquare : kInPlace) && !GivesWay()) return TryToAttack();
    const auto [target, square] = self.NormalSearchHandler.SearchTarget();
    // From 2 units away, a square at 1.4 is taken but one at 1.6 isn't. Without this margin a
    // fighter could keep swinging between two squares about equally near.
    if (square && Distance(square->Position, self.Position()) < distance - kBetterSquare) Choose(*target, *square);
    MoveToAttackableSquare();
}

void CharacterAI::Choose(CharacterCore& target, GridSquare& square) {
    // Whoever turns to an opponent lets go of the ruler, and the time spent on it is lost.
    ResetAttackingDruvanTime();
    self.TargetCharacterCore = &target;
    self.GridSquare = &square;
    self.CharacterMovementHandler.IsPathCalcAvailable = true;
}

void CharacterAI::TurnOn(CharacterCore& opponent) {
    GridSystem& grid = self.Room->GridSystem;
    const GridFighter fighter = self.AsGridFighter();
    // Also among others: with free squares alone taunts win far too many battles.
    GridSquare* square = GetAttackableSquare(grid, self.GridSquare, fighter, opponent.AsGridFighter(),
                                             ::NormalSearchHandler::Sharing(), kHoweverFar, true);
    // When no square is found, the old target and claim stay as they were.
    if (!square) return;
    grid.SetUniqueGridSquareCharacterInfo(*square, fighter);
    Choose(opponent, *square);
}

// Needs a claimed square, which HandleMovableCharacterAI has made sure of. The guest list tells
// who claims the square, but a claimant may still be on its way, so the positions decide.
bool CharacterAI::StandsInOpponent() const {
    const CharacterGroup others = DamageCalculator::GetOpposingGroup(self.CharacterGroup);
    if (std::ranges::find(self.GridSquare->CharacterCoreList, others, &GridSquare::Guest::Group) ==
        self.GridSquare->CharacterCoreList.end())
        return false;
    return std::ranges::any_of(self.Room->Characters(others), [this](const CharacterCore* other) {
        return other->GridSquare == self.GridSquare && Distance(other->Position(), self.Position()) < kOnSquare;
    });
}

bool CharacterAI::GivesWay() {
    if (self.Body.IsStriking() || !StandsInOpponent()) return false;
    const auto [target, square] = self.NormalSearchHandler.SearchTarget();
    // Moves to an empty square or not at all, so that giving way doesn't put it into somebody
    // else.
    if (!square || !square->CharacterCoreList.empty()) return false;
    self.Room->GridSystem.SetUniqueGridSquareCharacterInfo(*square, self.AsGridFighter());
    Choose(*target, *square);
    return true;
}

bool CharacterAI::IsTargetCharacterCoreAvailable() {
    const CharacterCore* target = self.TargetCharacterCore.Get();
    if (!target || !self.GridSquare) return false;
    if (target->Room != self.Room) {
        // A target that went to another room is forgotten; in the other cases of false it stays
        // set until a new one is chosen.
        self.ForgetTarget();
        return false;
    }
    return target->IsOpen() && IsClaimedSquareUsable(self.Room->GridSystem, *self.GridSquare, self.AsGridFighter(),
                                                     target->AsGridFighter(), ::NormalSearchHandler::Sharing());
}

void CharacterAI::HandleUnMovableCharacterAI() {
    const CharacterCore* target = self.TargetCharacterCore.Get();
    if (!target) {
        // Finding a target takes up this Step, so the first strike comes with a later one. A
        // target that leaves the range is dropped below and another is sought at the next Step.
        self.TargetCharacterCore = self.NormalSearchHandler.SearchTargetInReach();
    } else if (Distance(target->Position(), self.Position()) <= self.baseAbility.AttackRange) {
        TryToAttack();
    } else {
        self.TargetCharacterCore = nullptr;
    }
}

void CharacterAI::TryToAttack() {
    self.Body.SetMoveAnimationPermission(false);
    if (self.IsTriggeringAttackAnimation() || self.Body.IsStriking()) return;
    // AttackEvent is asked only after the interval has passed; if it refuses, the timer keeps its
    // value and the fighter asks again at the next Step.
    const bool strikes = self.AttackableTimer > self.baseAbility.AttackInterval && self.AttackHandler.AttackEvent();
    self.Body.SetIdleAnimationPermission(!strikes);
    if (!strikes) return;
    self.SetTriggeringAttackAnimation(true);
    // The interval runs from the start of the clip, not from the moment of the hit.
    self.AttackableTimer = 0;
}

void CharacterAI::MoveToAttackableSquare() {
    if (self.CharacterStatusHandler.FlashAttackTimes > 0) return LeapToTarget();
    GoFor(self.GridSquare);
}

void CharacterAI::GoFor(GridSquare* square) {
    self.Body.SetWalking(true);
    // MoveToTarget takes no argument, so the destination has to be set before the call.
    self.CurrentTargetSquare = square;
    self.CharacterMovementHandler.MoveToTarget();
}

void CharacterAI::HandleNoTargetAction() {
    self.IsMonster() ? HandleMonsterRandomMovement() : HeadForGoal();
}

void CharacterAI::HandleMonsterRandomMovement() {
    if (!self.CurrentTargetSquare) self.CurrentTargetSquare = GetMonsterRandomTargetSquare();
    const GridSquare* square = self.CurrentTargetSquare;
    if (square && Distance(square->Position, self.Position()) >= kStrollArrival) return GoFor(self.CurrentTargetSquare);
    Rest();
}

void CharacterAI::Rest() {
    self.Body.SetWalking(false);
    // Walking doesn't clear this timer, so a rest that was cut short goes on from where it
    // stopped.
    restTimer += Time::Delta();
    if (restTimer <= kRestSeconds) return;
    restTimer = 0;
    self.CurrentTargetSquare = GetMonsterRandomTargetSquare();
}

GridSquare* CharacterAI::GetMonsterRandomTargetSquare() const {
    GridSquare* home = self.PatrolGridSquare;
    // Strolls go out and back: from any other square the monster returns home, and from home it
    // picks a free square around it. Without a home the result is null and the monster just rests.
    if (!home || (self.CurrentTargetSquare && self.CurrentTargetSquare != home)) return home;
    std::vector<GridSquare*> squares = self.Room->GridSystem.GetPatrolRangeSquareList(*home);
    std::erase_if(squares, [](const GridSquare* square) { return !square->CharacterCoreList.empty(); });
    if (squares.empty()) return home;
    return squares[static_cast<std::size_t>(Random::Rules().Int(0, static_cast<int>(squares.size())))];
}

void CharacterAI::HeadForGoal() {
    GridSquare* goal = self.Room ? self.Room->EnemyTargetGridSquare : nullptr;
    if (!goal) return;
    const bool isThere = Distance(goal->Position, self.Position()) <= kGoalArrival;
    // At a passage to another room, outside raids, defenders come first; while one is sought, the
    // goal is left alone.
    if (goal->GridType == GridType::RoomProtal && !IsRaid(self) && SeeksDefender(isThere)) return;
    if (isThere && goal->GridType == GridType::DruvanCharacter) {
        StandAtFeet(goal->Position);
        return AddAttackingDruvanTime();
    }
    // Heroes that aren't at the ruler's feet start its three seconds afresh.
    ResetAttackingDruvanTime();
    GoFor(goal);
    // Has to follow GoFor, because LeaveThroughPassage reads the CurrentTargetSquare set there.
    if (isThere) LeaveThroughPassage();
}

bool CharacterAI::SeeksDefender(bool isAtPassage) {
    // The search begins at the passage but goes on away from it until no defender is left. Without
    // isSeeking, a hero would turn back to the passage after its first steps toward a defender.
    if (!isSeeking && !isAtPassage) return false;
    const std::vector<CharacterCore*> defenders = self.Room->Characters(CharacterGroup::DRUVAN);
    // With no defenders this is end(), which stops the search and lets the hero go on to its goal.
    const auto nearest = std::ranges::min_element(
        defenders, {}, [&](const CharacterCore* each) { return Distance(each->Position(), self.Position()); });
    isSeeking = nearest != defenders.end();
    if (isSeeking) GoFor(self.Room->GridSystem.GetNearestSquare((*nearest)->Position()));
    return isSeeking;
}

void CharacterAI::StandAtFeet(Vec2 ruler) {
    const std::vector<CharacterCore*> heroes = self.Room->Characters(CharacterGroup::ENEMY);
    const auto isFree = [&](Vec2 place) {
        return std::ranges::none_of(heroes, [&](const CharacterCore* hero) {
            // The hero doesn't count itself, or it would find its own place taken and move on.
            return hero != &self && Distance(hero->Position(), place) < kPlaceTaken;
        });
    };
    const auto place = std::ranges::find_if(kPlacesAtFeet, [&](Vec2 each) { return isFree(ruler + each); });
    // When all five places are taken, the way is zero and the hero stays where it is.
    const Vec2 way = place == std::end(kPlacesAtFeet) ? Vec2() : ruler + *place - self.Position();
    // Capped by the way that is left, so it doesn't overshoot: a frame of 0.02 seconds moves it at
    // most 0.03 units. The check for a step above 0 also keeps the division below from a zero
    // length.
    const float step = std::min(way.Length(), kSidestepSpeed * Time::Delta());
    self.Body.SetWalking(step > 0);
    if (step > 0) self.SetPosition(self.Position() + way * (step / way.Length()));
}

void CharacterAI::LeaveThroughPassage() {
    if (self.CurrentTargetSquare->GridType == GridType::RoomProtal && !IsRaid(self)) return SetEnemyToOtherRoom(self);
    // In a raid the first two arrivals send the hero back to the bottom; at the third it leaves
    // the battle.
    if (IsRaid(self) && self.AttackOtherDruvanRoundTripCount < kRoundTrips) {
        self.AttackOtherDruvanRoundTripCount++;
        return self.TeleportToBottom();
    }
    // Forget rather than RecordDeath: the hero got away, so it isn't entered among the defeated.
    if (BattleRoster* roster = BattleRoster::Current()) roster->Forget(self);
    self.Object().Destroy();
}

void CharacterAI::AddAttackingDruvanTime() {
    if (!PlayMode::Of(self.GameStageMode).canRulerFall) return;
    // Attached once and kept through repeated attacks, until ResetAttackingDruvanTime destroys it.
    if (!attackingDruvanParticle) attackingDruvanParticle = Effects::Attach("ruler-attack", self.Object());
    attackingDruvanTime += Time::Delta();
    if (attackingDruvanTime <= kSecondsToHurtTheRuler) return;
    // Starts over after each blow, so a hero who stays strikes again after another three seconds.
    attackingDruvanTime = 0;
    if (DruvanCharacterCore* ruler = self.Room->DruvanCharacterCore.Get()) ruler->BeAttacked();
}

// The progress toward the next blow: 1.5 of 3 seconds give 0.5.
float CharacterAI::AttackOnDruvan() const {
    return attackingDruvanTime / kSecondsToHurtTheRuler;
}

void CharacterAI::ResetAttackingDruvanTime() {
    attackingDruvanTime = 0;
    if (attackingDruvanParticle) attackingDruvanParticle->Destroy();
}

void CharacterAI::MoveToFingerCommandTarget() {
    GridSquare* square = self.CurrentTargetSquare;
    // The command isn't dropped during a skill clip, it waits until the clip is over.
    if (self.Body.IsAnimatorObjectPlayingSpecificAnimation("Skill")) return;
    if (square && Distance(square->Position, self.Position()) >= kCommandArrival) {
        GoFor(square);
        if (!self.CharacterMovementHandler.pathGridSquares.empty()) return;  // else a wall is in its way
    }
    // Reached on arrival, without a square or when no path was found. Each ends the command, so
    // the next Step decides freely again.
    Rest();
    self.FingerCommandMoving = false;
}

void CharacterAI::LeapToTarget() {
    // Step comes back here while the delay runs; without this check each call would schedule a
    // leap of its own.
    if (leap.IsRunning()) return;
    leap = self.After(kLeapSeconds, [this] {
        // The claim may have been given up during the delay.
        if (!self.GridSquare) return;
        // The seen place and the distance are both taken before SetPosition, since afterwards the
        // start of the leap would be lost.
        const Vec2 from = self.Figure.SeenFeet();
        const bool isFar = Distance(self.Position(), self.GridSquare->Position) >= kLeapsFrom;
        self.SetPosition(self.GridSquare->Position);
        if (isFar && self.Figure.Crowd.row < 0 && self.IsAlive() && !self.Figure.HurledTo())
            self.Figure.LeapFrom(from);
        else
            self.Figure.StepTo(from);  // it stays in its row, where it fell or in the air
        // Makes the interval count as over, so the fighter can strike from its new square without
        // waiting.
        self.AttackableTimer = kReadyAtOnce;
    });
}
