/*
 * Keeps what the rules need to know of a fighter's body: its room, its clips and its facing. Build
 * must run first, since it takes the size from the figure table, has the figure built and fetches
 * the animator from it. Until then the size is 1 by 1 and calls that need the animator do nothing
 * or answer false. Distances are taken between sample points of two bodies, and facing follows the
 * movement path or the wanted square.
 */
#include "combat/CharacterBody.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "combat/AnimatorSpecialAttackEvents.h"
#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "core/art/FigureTable.h"
#include "grid/GridSquare.h"
#include "platform/animation/Animator.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/overlap/OverlapShape.h"
#include "skills/AnimatorSkillEventReciever.h"

namespace {

// World units; a smaller step aside doesn't turn the fighter, so it doesn't flip to and fro on a
// nearly vertical way.
constexpr float kFacingDeadZone = 0.1f;

}  // namespace

void CharacterBody::Build(std::string_view figureAddress) {
    if (const ::Figure* drawn = FigureTable::Find(figureAddress)) size = drawn->size * kScale / Sprite::kPixelsPerUnit;
    auto& shape = self.Object().Add<OverlapShape>();
    shape.kind = OverlapShape::Kind::Capsule;
    shape.size = size;
    // The object's position is at the feet, so the capsule is raised by half its height.
    shape.offset = {0, size.y / 2};
    self.Figure.Build(figureAddress);
    SceneObject& figure = *self.Figure.Object();
    animator = figure.Get<Animator>();
    figure.Add<AnimatorSpecialAttackEvents>().Bind(self, figureAddress);
    figure.Add<AnimatorSkillEventReciever>().Bind(self);
}

Vec2 CharacterBody::Centre() const {
    return self.Position() + Vec2{0, size.y * self.Object().Scale().y / 2};
}

std::array<Vec2, 9> CharacterBody::GetPositionList() const {
    const Vec2 half = size * self.Object().Scale() / 2;
    const Vec2 centre = Centre();
    std::array<Vec2, 9> points;
    // Column i % 3 - 1 and row 1 - i / 3 each run over -1, 0 and 1. With half {1, 2} around {0,
    // 2}, i = 0 gives {-1, 4}, i = 5 gives {1, 2} and i = 8 gives {1, 0}.
    for (int i = 0; i < 9; i++)
        points[static_cast<std::size_t>(i)] =
            centre + half * Vec2{static_cast<float>(i % 3 - 1), static_cast<float>(1 - i / 3)};
    return points;
}

float CharacterBody::GapTo(const CharacterBody& other) const {
    // Compares 81 pairs of points, not outlines, so two bodies that overlap can still have a gap
    // above zero.
    float gap = std::numeric_limits<float>::max();
    for (const Vec2 mine : GetPositionList())
        for (const Vec2 theirs : other.GetPositionList()) gap = std::min(gap, Distance(mine, theirs));
    return gap;
}

void CharacterBody::SetMoveAnimationPermission(bool moving) {
    if (animator) animator->SetBool("is_moving", moving);
}

void CharacterBody::SetIdleAnimationPermission(bool idle) {
    if (animator) animator->SetBool("idle", idle);
}

void CharacterBody::SetWalking(bool walking) {
    SetMoveAnimationPermission(walking);
    SetIdleAnimationPermission(!walking);
}

void CharacterBody::SetTrigger(std::string_view trigger) {
    if (!animator) return;
    // Set before the trigger, so that the clip it starts already has the current attack speed.
    animator->SetFloat("attack_speed", self.baseAbility.AttackAnimationSpeed);
    animator->SetTrigger(trigger);
    if (trigger.starts_with("skill")) self.Figure.ShowCasting();
}

void CharacterBody::ResetTrigger(std::string_view trigger) {
    if (animator) animator->ResetTrigger(trigger);
}

bool CharacterBody::IsAnimatorObjectPlayingSpecificAnimation(std::string_view state) const {
    return animator && animator->IsPlaying(state);
}

bool CharacterBody::IsStriking() const {
    return IsAnimatorObjectPlayingSpecificAnimation("attack") || IsAnimatorObjectPlayingSpecificAnimation("Skill");
}

bool CharacterBody::IsCasting() const {
    return animator && (animator->IsPlaying("Skill") || animator->GetBool("skill"));
}

void CharacterBody::SetAnimatorObjectsEnabling(bool enabling) {
    const ::CharacterStatusHandler& statuses = self.CharacterStatusHandler;
    const bool isHeld = statuses.Get(StatusTime::Pause) > 0 || statuses.Get(StatusTime::Frozen) > 0 ||
                        statuses.Get(StatusTime::Petrified) > 0 || statuses.Get(StatusTime::Stagnation) > 0;
    // Only enabling can be refused; disabling goes through whenever there is an animator. Whoever
    // lifts a hold must clear its cause first, or the pose stays frozen.
    if (enabling && (!self.IsAlive() || self.fingerChoosing || isHeld)) return;
    if (animator) animator->SetEnabled(enabling);
}

bool CharacterBody::GetAnimatorObjectsEnabling() const {
    return animator && animator->IsEnabled();
}

/// How far aside the next step leads.
float CharacterBody::WayAside() const {
    const ::CharacterMovementHandler& movement = self.CharacterMovementHandler;
    const Vec2 goal = movement.pathGridSquares.empty() ? self.CurrentTargetSquare->Position : movement.Target_Pos;
    return goal.x - self.Position().x;
}

void CharacterBody::DetermineFaceDirection() {
    // A forced look that ends here keeps its flag and is made up for once there is a square to
    // look at.
    if (!self.CurrentTargetSquare || self.PreparingBattle || self.fingerChoosing) return;
    // Who stands keeps looking at whom it struck.
    if (!ForceFacingDetermine && !IsAnimatorObjectPlayingSpecificAnimation("walk_idle")) return;
    const float way = ForceFacingDetermine ? self.CurrentTargetSquare->Position.x - self.Position().x : WayAside();
    if (!ForceFacingDetermine && std::abs(way) < kFacingDeadZone) return;
    // A way of -0.3 turns it left and 0.05 changes nothing, but a forced look skips the dead zone,
    // and there exactly 0 counts as left.
    IsFacingToLeft = way <= 0;
    if (ForceFacingDetermine) self.Figure.LookTo(IsFacingToLeft);
    ForceFacingDetermine = false;
}

void CharacterBody::Face(bool left) {
    IsFacingToLeft = left;
    self.Figure.LookTo(left);
}
