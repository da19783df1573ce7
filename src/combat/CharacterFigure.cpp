/*
 * Draws a fighter on top of what the rules know of it. Build hangs a stance under the fighter's
 * object and the figure under the stance: the stance steps aside and shrinks in a crowd, while the
 * figure mirrors, shakes and plays clips. Setters such as LookTo, Scorch and SetSelected mostly
 * leave a wish behind, and Update works toward it frame by frame, then picks at most one special
 * movement. Size, Centre and the nine points follow the fighter's object, whereas the Seen
 * methods, Body and Face follow the stance. Build has to come first, since much of the rest uses
 * the stance without asking.
 */
#include "combat/CharacterFigure.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "combat/AnimatorSoundEffectEventReciever.h"
#include "combat/AnimatorSpecialAttackEvents.h"
#include "combat/CharacterCore.h"
#include "combat/Effects.h"
#include "combat/HealthBar.h"
#include "core/art/Effect.h"
#include "core/art/FigureDrawing.h"
#include "core/art/FigureTable.h"
#include "core/art/TypeLook.h"
#include "platform/animation/Animator.h"
#include "platform/animation/AnimatorGraph.h"
#include "platform/animation/Clip.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "platform/overlap/OverlapShape.h"
#include "skills/AnimatorSkillEventReciever.h"

namespace {

constexpr Vec2 kFace{0.5f, 0.45f};  // of the figure
constexpr float kShakeSeconds = 0.05f;
constexpr float kMonsterShake = 0.03f;
constexpr float kHeroShake = 0.06f;
constexpr float kGallopsPerSecond = 3;
constexpr float kGallopHeight = 0.1f;
constexpr float kGallopLean = 8;  // degrees
constexpr float kDriftsPerSecond = 8;
constexpr float kDrifting = 0.3f;  // world units a second: who is pushed faster moves its feet
constexpr float kSwing = 11;       // degrees
constexpr float kSwingsPerSecond = 1.2f;
constexpr float kReel = 4;  // degrees
constexpr float kReelsPerSecond = 1.6f;
constexpr float kTurnSpeed = 18;  // a second; a whole turn is 2
constexpr float kNarrowest = 0.75f;
constexpr float kGlow = 0.5f;
constexpr float kQuietMonster = 0.1f;
constexpr float kQuietHero = 0.18f;
constexpr float kTall = 1.8f;  // world units
constexpr float kGiantBehind = 1.5f;
constexpr float kPresenceSpeed = 4;  // a second
constexpr float kSmallerInACrowd = 0.18f;
constexpr float kShrinkSpeed = 0.15f;  // a second
constexpr float kSoot = 0.85f, kSootSeconds = 0.7f;
constexpr float kMonstersBefore = 0.6f;  // world units: they are few, heroes many
// In the units of DepthOrder, which counts 200 to a world unit.
constexpr int kLevel = 40;               // 0.2 world units
constexpr float kRingHeight = 0.1f;
constexpr float kFacingDeadZone = 0.1f;
constexpr float kSteadySeconds = 0.2f;
constexpr Colour kMonsterRim{0.55f, 0.25f, 0.9f, 1};
constexpr Colour kHeroRim{0.25f, 0.45f, 0.95f, 1};
constexpr Colour kSelectedRim{1, 0.95f, 0.6f, 1};
constexpr Colour kCastingMonsterRim{0.87f, 0.7f, 1, 1};
constexpr Colour kCastingHeroRim{0.7f, 0.87f, 1, 1};
constexpr Colour kDyingRim{1, 0.1f, 0.05f, 1};

/// What is further down stands in front. A giant lets those before its knees be seen.
int DepthOrder(float y, float height) {
    // The further y lies below 0.55, the larger the result: at height 1.8, y = -1 gives 310 and y
    // = -2 gives 510. A giant of height 2.8 counts as standing 1.5 higher, so at y = -2 it gets
    // 210 and is drawn behind both.
    return static_cast<int>(std::abs((y + std::max(height - kTall, 0.0f) * kGiantBehind) * 200 - 110));
}

}  // namespace

void CharacterFigure::Build(std::string_view figureAddress) {
    // An address without a figure leaves size, seen and rest at their defaults; shape, stance and
    // sprites are built all the same.
    const ::Figure* drawn = FigureTable::Find(figureAddress);
    if (drawn) {
        size = drawn->size * kScale / Sprite::kPixelsPerUnit;
        const Rect outline = FigureDrawing::Outline(drawn->drawing);
        // Taken at kDrawnScale, while size above uses kScale: the picture is larger than the room
        // that the fighter takes up in the rules.
        seen = Vec2{outline.size.x, outline.End().y} * drawn->scale * kDrawnScale / Sprite::kPixelsPerUnit;
        rest = {0, drawn->foot * kDrawnScale / Sprite::kPixelsPerUnit};
    }
    auto& shape = self.Object().Add<OverlapShape>();
    shape.kind = OverlapShape::Kind::Capsule;
    shape.size = size;
    // The object's origin is at the feet, so the capsule is raised by half its height.
    shape.offset = {0, size.y / 2};

    stance = &self.Object().AddChild("Stance");
    figure = &stance->AddChild("Figure");
    figure->SetPosition(rest);
    figure->SetScale(kDrawnScale);
    body = &figure->Add<Sprite>();
    if (drawn) body->picture = drawn->standing;  // until its first clip plays, or while it is held from the beginning
    animator = &figure->Add<Animator>();
    animator->graph = AnimatorGraph::Load("fighter");
    animator->figure = figureAddress;
    figure->Add<AnimatorSpecialAttackEvents>().Bind(self, figureAddress);
    figure->Add<AnimatorSkillEventReciever>().Bind(self);
    figure->Add<AnimatorSoundEffectEventReciever>();
    rim = &figure->AddChild("Rim").Add<Sprite>();
    rim->look = Look::Outline;
    // The rim draws the outline of whatever the body shows, one order behind it; Update has to
    // keep that distance whenever the body's order changes.
    rim->original = body;
    rim->order = body->order - 1;
    rim->lookColour = RimColour();
}

std::array<Vec2, 9> CharacterFigure::GetPositionList() const {
    const Vec2 half = size * self.Object().Scale() / 2;
    const Vec2 centre = Centre();
    std::array<Vec2, 9> points;
    for (int i = 0; i < 9; i++)
        points[static_cast<std::size_t>(i)] =
            centre + half * Vec2{static_cast<float>(i % 3 - 1), static_cast<float>(1 - i / 3)};
    return points;
}

float CharacterFigure::GapTo(const CharacterFigure& other) const {
    // The smallest of 81 distances between points, not between outlines, so bodies that overlap
    // can still have a gap: two of size 1 by 1 whose centres are 0.25 apart side by side get 0.25.
    float gap = std::numeric_limits<float>::max();
    for (const Vec2 mine : GetPositionList())
        for (const Vec2 theirs : other.GetPositionList()) gap = std::min(gap, Distance(mine, theirs));
    return gap;
}

SceneObject* CharacterFigure::ShowOnBody(std::string_view effect, float seconds) const {
    // Hung on the stance and not on the figure, so the effect steps aside and shrinks with the
    // fighter but isn't mirrored, shaken or tilted.
    SceneObject* shown = Effects::Attach(effect, *stance, seconds);
    if (shown) shown->SetPosition({0, seen.y / 2});
    return shown;
}

Vec2 CharacterFigure::Centre() const {
    // Leaves out the stance, so neither the crowd's shrinking nor a step aside changes what the
    // rules measure.
    return self.Position() + Vec2{0, size.y * self.Object().Scale().y / 2};
}

Vec2 CharacterFigure::Aside() const {
    return stance->WorldPosition() - self.Position();
}

Vec2 CharacterFigure::SeenTop() const {
    return stance->World() * Vec2{0, seen.y};
}

Vec2 CharacterFigure::SeenFeet() const {
    return stance->WorldPosition();
}

Rect CharacterFigure::Body() const {
    const Vec2 body = stance->World().Direction(seen);
    return {SeenFeet() - Vec2{body.x / 2, 0}, body};
}

Rect CharacterFigure::Face() const {
    // Half of the visible width and the upper 45 percent of the height, hanging down from the top:
    // a body seen as 2 by 2 has a face of 1 by 0.9.
    const Vec2 face = stance->World().Direction(seen * kFace);
    return {SeenTop() - Vec2{face.x / 2, face.y}, face};
}

void CharacterFigure::SetMoveAnimationPermission(bool moving) {
    if (animator) animator->SetBool("is_moving", moving);
}

void CharacterFigure::SetIdleAnimationPermission(bool idle) {
    if (animator) animator->SetBool("idle", idle);
}

void CharacterFigure::SetWalking(bool walking) {
    SetMoveAnimationPermission(walking);
    SetIdleAnimationPermission(!walking);
}

void CharacterFigure::SetTrigger(std::string_view trigger) {
    if (!animator) return;
    // Written with each trigger, so the clip that follows goes by the attack speed of this moment.
    animator->SetFloat("attack_speed", self.baseAbility.AttackAnimationSpeed);
    animator->SetTrigger(trigger);
    if (trigger.starts_with("skill")) ShowCasting();
}

void CharacterFigure::ResetTrigger(std::string_view trigger) {
    if (animator) animator->ResetTrigger(trigger);
}

bool CharacterFigure::IsAnimatorObjectPlayingSpecificAnimation(std::string_view state) const {
    return animator && animator->IsPlaying(state);
}

bool CharacterFigure::IsStriking() const {
    return IsAnimatorObjectPlayingSpecificAnimation("attack") || IsAnimatorObjectPlayingSpecificAnimation("Skill");
}

bool CharacterFigure::IsCasting() const {
    return animator && (animator->IsPlaying("Skill") || animator->GetBool("skill"));
}

void CharacterFigure::SetAnimatorObjectsEnabling(bool enabling) {
    const ::CharacterStatusHandler& statuses = self.CharacterStatusHandler;
    const bool isHeld = statuses.Get(StatusTime::Pause) > 0 || statuses.Get(StatusTime::Frozen) > 0 ||
                        statuses.Get(StatusTime::Petrified) > 0 || statuses.Get(StatusTime::Stagnation) > 0;
    // Holding always goes through, but letting go is refused while any one reason remains. When a
    // freeze ends during a pause, the fighter therefore stays still until the pause is over too.
    if (enabling && (self.baseAbility.Healthpoint() <= 0 || self.fingerChoosing || isHeld)) return;
    if (animator) animator->SetEnabled(enabling);
}

bool CharacterFigure::GetAnimatorObjectsEnabling() const {
    return animator && animator->IsEnabled();
}

void CharacterFigure::PlayDeath(float seconds) {
    if (!animator) return;
    // Has to come before the bar is hidden below, because showing the body shows the bar again.
    SetHidden(false);  // what holds a victim may hide it
    rim->Object().SetShown(false);
    self.HealthCalculatingHandler.SetHidden(true);
    // Goes to the animator directly: SetAnimatorObjectsEnabling refuses whoever has no health
    // left.
    animator->SetEnabled(true);
    animator->Play("die");
    // Fits the clip to the time given: one of 2 seconds that has to end in 0.5 runs at speed 4.
    animator->speed = animator->Length("die") / seconds;
}

void CharacterFigure::DetermineFaceDirection() {
    // Counted before the early returns, so time spent striking or held also makes the direction
    // steady.
    steadySeconds += Time::RealDelta();
    if (!self.CurrentTargetSquare || self.PreparingBattle || self.fingerChoosing) return;
    // Who stands keeps looking at whom it struck.
    if (!ForceFacingDetermine && !IsAnimatorObjectPlayingSpecificAnimation("walk_idle")) return;
    const ::CharacterMovementHandler& movement = self.CharacterMovementHandler;
    const bool followsPath = !movement.pathGridSquares.empty() && !ForceFacingDetermine;
    const float goal = followsPath ? movement.Target_Pos.x : self.CurrentTargetSquare->Position.x;
    const float way = goal - self.Position().x;
    // Right above or below its goal, a fighter keeps its side instead of turning at tiny
    // differences.
    if (!ForceFacingDetermine && std::abs(way) < kFacingDeadZone) return;
    const bool left = way <= 0;
    const bool wasSteady = steadySeconds >= kSteadySeconds;
    if (left != IsFacingToLeft) steadySeconds = 0;
    IsFacingToLeft = left;
    // Who wavers between two ways isn't seen to flicker.
    if (ForceFacingDetermine || wasSteady) LookTo(left);
    ForceFacingDetermine = false;
}

void CharacterFigure::Face(bool left) {
    IsFacingToLeft = left;
    LookTo(left);
}

void CharacterFigure::LookTo(bool left) {
    // Monsters are drawn facing left and heroes facing right, so the same direction mirrors one
    // and not the other. This sets just the goal; Turn carries it out.
    const bool isDrawnFacingLeft = self.IsMonster();
    side = left == isDrawnFacingLeft ? 1.0f : -1.0f;
}

/// Like a card, quickly, but not from one picture to the next. Who charges is there at once.
void CharacterFigure::Turn() {
    if (turned == side) return;
    // From 1 to -1 is a way of 2, so a charging fighter arrives in one step; others need about
    // 0.11 seconds.
    const float step = self.TriggeringMovingSkill ? 2 : kTurnSpeed * Time::Delta();
    turned += std::clamp(side - turned, -step, step);
    // Never thinner than three quarters: the width shrinks to 0.75, jumps to the mirrored side at
    // 0 and widens again, so the figure doesn't vanish edge-on.
    const float width = std::max(std::abs(turned), kNarrowest);
    figure->SetScale(Vec2{std::copysign(width, turned), 1} * kDrawnScale);
}

void CharacterFigure::SetAnimatorObjectsColor(Colour colour) {
    tint = colour;
}

void CharacterFigure::StepTo(Vec2 place, float furthest) {
    const Vec2 way = place - stance->WorldPosition();
    const float length = way.Length();
    stance->SetWorldPosition(length > furthest ? stance->WorldPosition() + way * (furthest / length) : place);
    // Drift follows the speed of the push with a delay, and the inner cap lets it gain at most 8 a
    // second, so one long jump counts no more than a fast step. Pushed at 1 unit a second with
    // frames of 0.02 seconds, it reads 0.16, 0.29 and 0.41, and the feet start to move in the
    // third frame.
    drift += std::min(std::min(length, furthest) - drift * Time::Delta(), Time::Delta()) * kDriftsPerSecond;
    if (animator) animator->SetBool("is_pushed", drift > kDrifting);
}

void CharacterFigure::SetHidden(bool hidden) {
    // Changes nothing but the alpha, which Update carries over when it mixes a new colour, so a
    // hidden body stays hidden.
    if (body) body->colour.a = hidden ? 0.0f : 1.0f;
    if (rim) rim->colour.a = hidden ? 0.0f : 1.0f;
    self.HealthCalculatingHandler.SetHidden(hidden);
}

void CharacterFigure::SetGlowing(bool glowing) {
    if (body) body->glow = glowing ? kGlow : 0;
}

/// In a crowd the rim tells first who matters now.
Colour CharacterFigure::RimColour() const {
    // The order is the ranking: the finger beats a casting that isn't held, that beats low health,
    // and the side's colour comes last. That last one alone fades, by the square of presence: 0.82
    // leaves an alpha of 0.67.
    if (isSelected) return kSelectedRim;
    if (IsCasting() && GetAnimatorObjectsEnabling()) return self.IsMonster() ? kCastingMonsterRim : kCastingHeroRim;
    const HealthBar* bar = self.HealthCalculatingHandler.Bar();
    if (bar && bar->Alarms()) return kDyingRim;
    return (self.IsMonster() ? kMonsterRim : kHeroRim).WithAlpha(presence * presence);
}

Effect& CharacterFigure::AddOnTheFloor(const char* name) {
    Effect& light = stance->AddChild(name).Add<Effect>();
    light.Object().SetPosition({0, kRingHeight});
    return light;
}

void CharacterFigure::ShowCasting() {
    // The light is made at the first casting and played again afterwards, with the tint it got
    // then.
    if (!casting) {
        casting = &AddOnTheFloor("Casting");
        casting->tint = TypeLook::Tint(self.baseAbility.CharacterType);
    }
    casting->Play("casting");
}

void CharacterFigure::ShowAsBoss() {
    AddOnTheFloor("BossGeneralParticle").Play("BossGeneralParticle");
}

void CharacterFigure::UpdateLook() {
    if (!body) return;
    const bool isAlive = self.baseAbility.Healthpoint() > 0;
    const bool isFrozen = isAlive && self.CharacterStatusHandler.Get(StatusTime::Frozen) > 0;
    const bool isStone = isAlive && self.CharacterStatusHandler.Get(StatusTime::Petrified) > 0;
    // Stone wins over ice when both last. The dead get their normal look back, so that they don't
    // fall as statues.
    body->look = isStone ? Look::Petrified : isFrozen ? Look::Frozen : Look::Normal;
}

void CharacterFigure::Update() {
    if (!body) return;
    // Whoever strikes or is selected goes back to full brightness; in a full crowd other monsters
    // sink to 0.9 and heroes to 0.82.
    const float quiet = IsStriking() || isSelected ? 0 : Crowd * (self.IsMonster() ? kQuietMonster : kQuietHero);
    const float step = kPresenceSpeed * Time::Delta();
    presence += std::clamp(1 - quiet - presence, -step, step);
    const float scale = stance->Scale().x, shrink = kShrinkSpeed * Time::Delta();
    const float change = std::clamp(1 - kSmallerInACrowd * Crowd - scale, -shrink, shrink);
    stance->SetScale(self.TriggeringMovingSkill ? 1 : scale + change);  // who charges hits whom it touches
    soot = std::max(soot - Time::Delta() / kSootSeconds, 0.0f);
    // Squared, so the black lifts quickly and then fades gently: soot 1 leaves 0.15 of the light,
    // soot 0.5 already 0.79.
    const float light = presence * (1 - kSoot * soot * soot);
    body->colour = {tint.r * light, tint.g * light, tint.b * light, body->colour.a};
    // Who falls hides nobody who still fights.
    const bool isFalling = self.baseAbility.Healthpoint() <= 0;
    // Lowering a monster by 0.6 adds 120 to its order, so it covers heroes that stand level with
    // it.
    const float place = stance->WorldPosition().y - (self.IsMonster() ? kMonstersBefore : 0);
    const int depth = isFalling ? 0 : DepthOrder(place, seen.y * self.Object().Scale().y);
    // Two who stand level don't change places with each step.
    if (std::abs(depth - body->order) > kLevel) body->order = depth;
    rim->order = body->order - 1;
    rim->lookColour = RimColour();
    if (HealthBar* bar = self.HealthCalculatingHandler.Bar()) {
        bar->order = body->order + 1;
        bar->crowd = Crowd;
    }
    Turn();
    // One movement at most, the strongest first. The swings of a hit wait while the fighter is
    // held or charges, because ShakeTimes goes down in Shake alone.
    if (self.IsInHand())
        Dangle();
    else if (self.TriggeringMovingSkill)
        Gallop();
    else if (ShakeTimes > 0)
        Shake();
    else if (self.IsAlive() && body->look == Look::Normal && self.CharacterStatusHandler.Get(StatusTime::Pause) > 0)
        Reel();
}

/// While its animator stands still.
void CharacterFigure::ShowMovement(std::string_view name) {
    const Clip& clip = Clips::Find(animator->figure, name);
    // The frame comes from the clock, not from a counter: at 2.6 seconds a clip of 0.8 seconds is
    // 3.25 rounds in, and a quarter of 8 frames is frame 2. The share stays below 1, so the index
    // stays inside the list.
    const double share = std::fmod(Time::Now() / clip.seconds, 1);
    if (!clip.frames.empty()) body->Show(clip.frames[static_cast<std::size_t>(share * clip.frames.size())]);
}

void CharacterFigure::Gallop() {
    ShowMovement("move");
    const auto beat = static_cast<float>(std::fmod(Time::Now() * kGallopsPerSecond, 1)) * 2 * std::numbers::pi_v<float>;
    // 1 - cos never goes below 0, so the gallop rises from the floor and doesn't sink into it. A
    // quarter into the beat it is 0.1 up and leans by 8 degrees, halfway it is 0.2 up and upright.
    body->pose = Transform::From({0, kGallopHeight * (1 - std::cos(beat))}, kGallopLean * std::sin(beat), {1, 1});
}

/// From the finger, by the scruff of its neck.
void CharacterFigure::Dangle() {
    ShowMovement("held");
    const float swing = kSwing * static_cast<float>(std::sin(Time::Now() * kSwingsPerSecond * 2 * std::numbers::pi));
    const Vec2 neck{0, seen.y - rest.y};
    // The right-hand transform comes first: it moves the neck to the origin, where the turn leaves
    // it in place, and the left one puts it back.
    body->pose = Transform::From(neck, swing, {1, 1}) * Transform::From(-neck, 0, {1, 1});
}

/// Held where it stands, but no statue.
void CharacterFigure::Reel() {
    const float lean = kReel * static_cast<float>(std::sin(Time::Now() * kReelsPerSecond * 2 * std::numbers::pi));
    // The same way of turning about a point, here the feet, which lie at -rest from the figure's
    // middle.
    body->pose = Transform::From(-rest, lean, {1, 1}) * Transform::From(rest, 0, {1, 1});
}

void CharacterFigure::Shake() {
    shakeTimer += Time::Delta();
    if (shakeTimer <= kShakeSeconds) return;
    shakeTimer = 0;
    ShakeTimes--;
    const float width = self.IsMonster() ? kMonsterShake : kHeroShake;
    // Each swing goes to the side opposite the present one, and the last returns to the middle:
    // with ShakeTimes 3 a monster stands at 0.03, then at -0.03, then at rest.
    const float side = figure->Position().x > rest.x ? -width : width;
    const float lean = ShakeTimes > 0 ? side : 0;
    figure->SetPosition(rest + Vec2{lean, 0});
    figure->SetRotation(-lean / rest.y * 180 / std::numbers::pi_v<float>);  // its feet stay
}
