/*
 * Runs a fighter's frame and keeps its ties to room, target and skills. Each frame the figure is
 * updated first, then a chain of early returns decides whether the fighter stands on its base,
 * walks in, dies, is held or lets its AI act. Facing comes last, so it follows the square chosen
 * in that same frame. The room's grid knows fighters by object id, so leaving a room or being
 * destroyed has to take that id out again.
 */
#include "combat/CharacterCore.h"

#include <algorithm>

#include "combat/figure/CharacterFigure.h"
#include "flow/PlayMode.h"
#include "flow/PlayState.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/Room.h"
#include "skills/SkillTriggerEventHandler.h"

namespace {

// Seconds after which a triggered attack is given up, so a flag that nobody cleared can't stay set
// for good.
constexpr float kAttackWatchSeconds = 5;
constexpr float kWalkInArrival = 0.1f;
constexpr float kReentryDepth = 10;
constexpr float kPushSeconds = 0.6f;

}  // namespace

CharacterCore::CharacterCore() : figure(std::make_unique<CharacterFigure>(*this)) {}

// Defined here, where CharacterFigure is a complete type, as the unique_ptr needs for deleting it.
CharacterCore::~CharacterCore() = default;

bool CharacterCore::IsPlayers() const {
    // True for a hero when the mode leads heroes, and for a monster when it doesn't.
    return IsMonster() != PlayMode::Now().leadsHeroes;
}

Vec2 CharacterCore::Position() const {
    return Object().WorldPosition();
}

void CharacterCore::SetPosition(Vec2 position) {
    Object().SetWorldPosition(position);
}

std::string CharacterCore::CharactorID() const {
    return std::to_string(Object().Id());
}

GridFighter CharacterCore::AsGridFighter() const {
    return {Object().Id(), CharacterGroup, Position(), baseAbility.AttackRange};
}

Skill* CharacterCore::FindSkill(SkillContentType kind) const {
    // The first match wins; the list keeps ownership, so the pointer is good only as long as the
    // skill stays in it.
    const auto found =
        std::ranges::find_if(skills, [&](const auto& skill) { return skill->SkillContent.SkillContentType == kind; });
    return found == skills.end() ? nullptr : found->get();
}

SkillTriggerEventHandler* CharacterCore::FindSkillHandler(SkillContentType kind) const {
    for (SkillTriggerEventHandler* skill : Object().GetAll<SkillTriggerEventHandler>())
        if (skill->Content().SkillContentType == kind) return skill;
    return nullptr;
}

void CharacterCore::ForgetPendingSkill() {
    NextTimeAnimatorActionSkillTriggerEventHandler = nullptr;
    CastSkillOnNextAttack = false;
    SetTriggeringAttackAnimation(false);
    // The animator may still hold the trigger and would start the cast later if only the fields
    // were cleared.
    Body.ResetTrigger("skill");
}

bool CharacterCore::IsInHand() const {
    return fingerChoosing && PlayState::Allows(Play::Drag);
}

void CharacterCore::OnFrame() {
    if (!PlayState::isInitialized()) return;
    Figure.Update();
    if (IsInHand()) return;
    Act();
    Body.DetermineFaceDirection();
}

void CharacterCore::Act() {
    if (!PlayState::Allows(Play::Act)) return StandOnBase();
    if (EnemyCharacterPrepareBattle()) return Body.SetWalking(true);
    if (IsProcessingCharacterDeath) return;
    if (!IsAlive()) return SetCharacterDead();
    // Counted before the check for holds, because a held fighter's statuses must go on running
    // out.
    CharacterStatusHandler.CountCharacterStatus();
    if (CharacterStatusHandler.IsHeld() || fingerChoosing) return;
    if (triggeringAttackAnimation) {
        triggeringAttackAnimationTimer += Time::Delta();
        if (triggeringAttackAnimationTimer > kAttackWatchSeconds) SetTriggeringAttackAnimation(false);
    }
    // Time spent striking doesn't count toward the next attack.
    if (!Body.IsStriking()) AttackableTimer += Time::Delta();
    AI.Step();
}

void CharacterCore::StandOnBase() {
    if (CharacterStandBase) SetPosition(CharacterStandBase->Object().WorldPosition());
    Body.SetWalking(false);
}

bool CharacterCore::EnemyCharacterPrepareBattle() {
    if (!PreparingBattle) return false;
    const Vec2 from = Position();
    const Vec2 goal = PreparingBattleIndex <= 0 ? SpawnTarget1 : SpawnTarget2;
    const float distance = Distance(goal, from);
    const float step = PrepareBattleMoveSpeed * Time::Delta();
    // Snaps to the goal when one step reaches it, which also keeps a distance of 0 out of the
    // division. With distance 3 and step 0.5 it covers a sixth of the way.
    SetPosition(distance <= step ? goal : from + (goal - from) * (step / distance));
    // Set by hand, because DetermineFaceDirection does nothing during the walk-in.
    if (goal.x != from.x) Body.IsFacingToLeft = goal.x < from.x;
    if (Distance(goal, Position()) < kWalkInArrival) PreparingBattleIndex++;
    // Index 0 heads for the first target and 1 for the second; at 2 the walk is over, and Act
    // carries on in the same frame.
    if (PreparingBattleIndex < 2) return true;
    PreparingBattle = false;
    CharacterMovementHandler.IsPathCalcAvailable = true;
    if (Room) Room->EnemyEntered.Raise(*this);
    return false;
}

void CharacterCore::SetTriggeringAttackAnimation(bool triggering) {
    triggeringAttackAnimation = triggering;
    triggeringAttackAnimationTimer = 0;
}

void CharacterCore::SetFingerChoosing(bool choosing) {
    // Must precede the call below, which refuses to enable the animator while fingerChoosing is
    // still set.
    fingerChoosing = choosing;
    Body.SetAnimatorObjectsEnabling(!choosing);
}

void CharacterCore::ForgetTarget() {
    GridSquare = nullptr;
    CurrentTargetSquare = nullptr;
    TargetCharacterCore = nullptr;
    CharacterMovementHandler.ForgetPath();
}

void CharacterCore::SetRoom(::Room& room) {
    // Leaves the old grid while Room still points to it. Setting the same room again keeps the
    // entry, but the target and path are dropped either way.
    if (Room && Room != &room) Room->GridSystem.RemoveCharacter(Object().Id());
    Room = &room;
    ForgetTarget();
}

void CharacterCore::OnDestroy() {
    if (Room) Room->GridSystem.RemoveCharacter(Object().Id());
}

void CharacterCore::TeleportToBottom() {
    // Sends it through the whole walk-in again, both targets included, so EnemyEntered is raised
    // once more at the end.
    PreparingBattle = true;
    PreparingBattleIndex = 0;
    SetPosition({0, SpawnTarget1.y - kReentryDepth});
}

void CharacterCore::ForceCharacterToBottomOfRoom(bool isLeft) {
    if (const auto target = GetBottomOfRoomTargetPosition(isLeft)) Run(MoveToPosition(*target, kPushSeconds));
}

std::optional<Vec2> CharacterCore::GetBottomOfRoomTargetPosition(bool isLeft) const {
    if (!Room || Room->EnemySpawnTargetPoints2.empty()) return std::nullopt;
    // A copy, since the points are filtered and sorted below and the room's own list must keep its
    // order.
    std::vector<Vec2> points = Room->EnemySpawnTargetPoints2;
    const float bottom = std::ranges::min(points, {}, &Vec2::y).y;
    std::erase_if(points, [&](Vec2 point) { return point.y > bottom; });  // some lie further forward
    std::ranges::sort(points, {}, &Vec2::x);
    // The first point strictly to the right. With points at -2, 0 and 2, a fighter at 0.5 gets 0
    // for left and 2 for right; at exactly 0 the answers are the same. Beyond either end it gets
    // the outermost point.
    const auto right = std::ranges::upper_bound(points, Position().x, {}, &Vec2::x);
    if (isLeft) return right == points.begin() ? points.front() : *std::prev(right);
    return right == points.end() ? points.back() : *right;
}

Routine CharacterCore::MoveToPosition(Vec2 target, float duration) {
    const Vec2 start = Position();
    for (float elapsed = 0; elapsed < duration; elapsed += Time::Delta()) {
        SetPosition(Mix(start, target, elapsed / duration));
        co_await NextFrame();
    }
    // The loop stops short of the full share, so the last step is set exactly; a duration of 0
    // comes straight here.
    SetPosition(target);
}

void CharacterCore::SetCharacterCenterPositionToCharacterStandBase() {
    const bool hasBase = CharacterStandBase && PlayMode::Now().returnsToBases;
    CharacterCenterPosition = hasBase ? CharacterStandBase->Object().WorldPosition() : Position();
}
