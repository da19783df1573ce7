#include "combat/figure/CharacterFigure.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "combat/AnimatorSpecialAttackEvents.h"
#include "combat/CharacterCore.h"
#include "combat/look/AnimatorSoundEffectEventReciever.h"
#include "combat/look/Effects.h"
#include "combat/look/HealthBar.h"
#include "core/art/Effect.h"
#include "core/art/FigureDrawing.h"
#include "core/art/FigureTable.h"
#include "flow/PlayState.h"
#include "grid/GridSquare.h"
#include "platform/animation/Animator.h"
#include "platform/animation/AnimatorGraph.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "platform/overlap/OverlapShape.h"
#include "skills/AnimatorSkillEventReciever.h"

namespace {

constexpr int kBelowAll = -10;
constexpr float kLyingSeconds = 0.45f;
constexpr float kTempo = 0.2f;  // how much it differs between neighbours
constexpr float kDriftsPerSecond = 8;
constexpr float kDrifting = 0.3f;  // world units a second: who is pushed faster moves its feet
constexpr int kOnTheGround = 4;    // above the floor, below what burns on it
constexpr float kGlow = 0.25f, kStrikeGlow = 0.2f;
constexpr float kSeenToStrike = 0.5f;            // whose presence is less strikes without a glow
constexpr Colour kShade{0.9f, 0.92f, 0.97f, 1};  // the light on the quietest
constexpr float kTall = 1.8f, kShort = 1;        // world units
constexpr float kGiantBehind = 1.5f, kDwarfBefore = 1.5f;
constexpr float kWakeSpeed = 6, kCalmSpeed = 0.5f;  // a second
constexpr float kOnItsCircle = 1.16f, kLargerWhenFew = 1.4f, kSmallerInACrowd = 0.58f;
constexpr float kLargest = 2;                             // world units: who is tall doesn't grow beyond it
constexpr float kLeastScale = 0.75f;                      // of whom the rules make smaller than that
constexpr float kLeastSize = 1.02f, kLeastOfFew = 1.25f;  // world units: who is drawn smaller doesn't shrink in a crowd
constexpr float kRearRoom = 0.9f, kFrontRoom = 1.9f;      // of that which heroes have
constexpr float kBossHeight = 2.6f, kLargerBoss = 1.35f;  // world units; at most so much larger
constexpr float kArrivalSeconds = 0.1f;                   // until then it takes the size that fits the crowd
constexpr float kShrinkSpeed = 0.15f;                     // a second
constexpr float kSoot = 0.3f, kSootSeconds = 0.7f;
constexpr float kMonstersBefore = 0.6f;  // world units: they are few, heroes many
constexpr float kBesetBefore = 0.9f;
constexpr int kLevel = 40;            // 0.2 world units
constexpr int kBeforeAll = 10'000;    // who hangs from the finger
constexpr float kCrowded = 0.3f;      // from there fewer bars are shown
constexpr float kUsualHeight = 1.4f;  // world units: for it the rays are drawn
constexpr float kWhiterRays = 0.35f;  // than the side's colour
constexpr float kGlide = 0.85f;       // of its height: how far who has no legs gets with one wave
constexpr float kFacingDeadZone = 0.1f;
constexpr float kBeside = 0.4f;  // world units: less far aside it doesn't turn
constexpr float kSteep = 0.2f;   // the same: who is less far aside is straight above or below
constexpr Colour kMonsterRim{0.65f, 1, 0.27f, 1};
constexpr Colour kHeroRim{0.29f, 0.66f, 1, 1};
constexpr float kCalmRim = 0.85f;   // while few fight
constexpr float kRimOfMany = 0.9f;  // of heroes in a crowd: monsters are few
constexpr float kQuietGround = 0.45f, kQuietRim = 0.6f;
constexpr float kGround = 0.9f;                             // its opacity
constexpr float kQuieterShadow = 0.5f;                      // on the disc
constexpr float kGroundWidth = 0.85f;                       // of its fighter's
constexpr float kLeastGround = 0.8f, kWidestGround = 1.5f;  // world units
constexpr float kGroundPicture = 1.4f;                      // world units
constexpr float kBossBar = 1.4f;                            // of others'
constexpr float kBossGround = 0.78f;                        // bosses side by side don't step on each other's
constexpr float kTone = 0.08f;                              // the most that the colours of twins differ
constexpr Colour kFallen{0.75f, 0.75f, 0.85f, 1};
constexpr Colour kFallenRim{0.8f, 0.82f, 0.95f, 0.3f};
constexpr Colour kSelectedRim{1, 0.95f, 0.6f, 1};
constexpr float kLastBolt = 0.25f;  // seconds: so long it is still seen
constexpr float kSmiteSeconds = 0.3f;

/// What is further down stands in front. A giant lets those before its knees be seen, and a dwarf isn't hidden by those
/// before it.
int DepthOrder(float y, float height) {
    const float behind = std::max(height - kTall, 0.0f) * kGiantBehind - std::max(kShort - height, 0.0f) * kDwarfBefore;
    return static_cast<int>(std::abs((y + behind) * 200 - 110));
}

}  // namespace

void CharacterFigure::Build(std::string_view figureAddress) {
    const ::Figure* drawn = FigureTable::Find(figureAddress);
    if (drawn) {
        size = drawn->size * kScale / Sprite::kPixelsPerUnit;
        const Rect outline = FigureDrawing::Outline(drawn->drawing);
        drawnScale = drawn->scale * kDrawnScale / Sprite::kPixelsPerUnit;
        seen = Vec2{outline.size.x, outline.End().y} * drawnScale;
        seenReach = std::max(-outline.corner.x, outline.End().x) * drawnScale;
        rest = {0, drawn->foot * kDrawnScale / Sprite::kPixelsPerUnit};
        muzzle = FigureDrawing::Muzzle(drawn->drawing) * drawnScale;
        stride = FigureDrawing::Stride(drawn->drawing) * drawnScale;
        if (stride == 0) stride = kGlide * seen.y;
        standing = drawn->standing;
        flies = drawn->flies;
        strikesByHand = drawn->StrikesByHand();
        isBeast = FigureDrawing::IsBeast(drawn->drawing);
    }
    auto& shape = self.Object().Add<OverlapShape>();
    shape.kind = OverlapShape::Kind::Capsule;
    shape.size = size;
    shape.offset = {0, size.y / 2};

    stance = &self.Object().AddChild("Stance");
    stance->SetScale(DrawnScale());
    shadow = &stance->AddChild("Shadow").Add<Sprite>();
    shadow->sortingLayer = "Background";
    shadow->order = kOnTheGround;
    if (drawn) shadow->picture = fmt::format("shadow/{}", figureAddress);
    ground = &shadow->Object().AddChild("Ground").Add<Sprite>();
    ground->picture = "effect/side";
    ground->sortingLayer = shadow->sortingLayer;
    ground->order = shadow->order - 1;
    ground->Object().SetPosition(-rest / kDrawnScale);
    const float width = std::clamp(seen.x * kGroundWidth, kLeastGround, kWidestGround);
    ground->Object().SetScale(width / kDrawnScale / kGroundPicture);
    figure = &stance->AddChild("Figure");
    figure->SetPosition(rest);
    figure->SetScale(kDrawnScale);
    body = &figure->Add<Sprite>();
    body->picture = Posed("idle-0.00");  // until its first clip plays, or while it is held from the beginning
    animator = &figure->Add<Animator>();
    animator->graph = AnimatorGraph::Load("fighter");
    animator->figure = figureAddress;
    animator->SetFloat("tempo", 1 + kTempo * std::sin(static_cast<float>(self.Object().Id())));
    const float shade = kTone * std::cos(static_cast<float>(self.Object().Id()));
    tone = {1, 1 + shade / 2, 1 + shade, 1};
    figure->Add<AnimatorSpecialAttackEvents>().Bind(self, figureAddress);
    figure->Add<AnimatorSkillEventReciever>().Bind(self);
    figure->Add<AnimatorSoundEffectEventReciever>();
    rim = &figure->AddChild("Rim").Add<Sprite>();
    rim->look = Look::Outline;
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
    float gap = std::numeric_limits<float>::max();
    for (const Vec2 mine : GetPositionList())
        for (const Vec2 theirs : other.GetPositionList()) gap = std::min(gap, Distance(mine, theirs));
    return gap;
}

SceneObject* CharacterFigure::ShowOnBody(std::string_view effect, float seconds) const {
    SceneObject* shown = Effects::Attach(effect, *stance, seconds);
    if (shown) shown->SetPosition({0, seen.y / 2});
    return shown;
}

Vec2 CharacterFigure::Centre() const {
    return self.Position() + Vec2{0, size.y * self.Object().Scale().y / 2};
}

Vec2 CharacterFigure::Aside() const {
    return stance->WorldPosition() - self.Position();
}

Vec2 CharacterFigure::Leapt() const {
    return stance->World().Direction(lunge);
}

Vec2 CharacterFigure::SeenTop() const {
    return stance->World() * Vec2{0, seen.y};
}

Vec2 CharacterFigure::SeenFeet() const {
    return stance->WorldPosition();
}

float CharacterFigure::SeenReach() const {
    const float lean = std::abs(std::sin(figure->Rotation() * std::numbers::pi_v<float> / 180));
    return stance->World().Direction({seenReach + lean * seen.y / 4, 0}).x;
}

Rect CharacterFigure::Body() const {
    const Vec2 drawn = stance->World().Direction(seen);
    return {SeenFeet() - Vec2{drawn.x / 2, 0}, drawn};
}

Vec2 CharacterFigure::Muzzle() const {
    return stance->World() * PlaceOf(muzzle * Vec2{Forward() * side, 1});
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
    animator->SetFloat("attack_speed", self.baseAbility.AttackAnimationSpeed);
    animator->SetTrigger(trigger);
    if (trigger.starts_with("skill")) ShowCasting(1 - Crowd);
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
    if (enabling && (!self.IsAlive() || self.fingerChoosing || isHeld)) return;
    if (animator) animator->SetEnabled(enabling);
}

bool CharacterFigure::GetAnimatorObjectsEnabling() const {
    return animator && animator->IsEnabled();
}

void CharacterFigure::PlayDeath(float seconds) {
    if (!animator) return;
    conjuring = smiting = 0;
    body->colour.a = 1;  // what holds a victim may hide it
    ground->Object().SetShown(false);
    self.HealthCalculatingHandler.SetHidden(true);
    animator->SetEnabled(true);
    animator->Play("die");
    animator->speed = animator->Length("die") / seconds;
}

/// How far its path leads to a side before it turns back. On a way up or down the first step aside counts.
float CharacterFigure::WayAside() const {
    const float here = self.Position().x;
    for (const GridSquare* square : self.CharacterMovementHandler.pathGridSquares)
        if (std::abs(square->Position.x - here) >= kFacingDeadZone) return square->Position.x - here;
    return self.CurrentTargetSquare->Position.x - here;
}

void CharacterFigure::DetermineFaceDirection() {
    if (!self.CurrentTargetSquare || self.PreparingBattle || self.fingerChoosing) return;
    // Who stands keeps looking at whom it struck.
    if (!ForceFacingDetermine && !IsAnimatorObjectPlayingSpecificAnimation("walk_idle")) return;
    const float way = ForceFacingDetermine ? self.CurrentTargetSquare->Position.x - self.Position().x : WayAside();
    if (!ForceFacingDetermine && std::abs(way) < kFacingDeadZone) return;
    IsFacingToLeft = way <= 0;
    if (ForceFacingDetermine) LookTo(IsFacingToLeft);
    ForceFacingDetermine = false;
}

void CharacterFigure::Face(bool left) {
    IsFacingToLeft = left;
    LookTo(left);
}

float CharacterFigure::Forward() const {
    const bool isDrawnFacingLeft = self.IsMonster();
    return (side > 0) == isDrawnFacingLeft ? -1.0f : 1.0f;
}

void CharacterFigure::LookTo(bool left) {
    const bool isDrawnFacingLeft = self.IsMonster();
    wantedSide = left == isDrawnFacingLeft ? 1.0f : -1.0f;
}

void CharacterFigure::LookAt(const CharacterFigure& victim) {
    const Vec2 feet = SeenFeet(), way = victim.SeenFeet() - feet;
    const float aside = way.x - kSteep * std::min(std::abs(way.y), 1.0f) * std::clamp(feet.x, -1.0f, 1.0f);
    if (std::abs(aside) > kBeside) LookTo(aside < 0);
}

std::string CharacterFigure::Posed(std::string_view pose) const {
    return standing.empty() ? "" : fmt::format("{}@{}", standing, pose);
}

void CharacterFigure::SetAnimatorObjectsColor(Colour colour) {
    tint = colour;
}

void CharacterFigure::StepTo(Vec2 place, float furthest) {
    const Vec2 way = place - stance->WorldPosition();
    const float length = way.Length();
    stance->SetWorldPosition(length > furthest ? stance->WorldPosition() + way * (furthest / length) : place);
    drift += std::min(std::min(length, furthest) - drift * Time::Delta(), Time::Delta()) * kDriftsPerSecond;
    if (animator) animator->SetBool("is_pushed", drift > kDrifting);
}

void CharacterFigure::StandStill() {
    StepTo(self.Position());
    stance->SetScale(1);
    figure->SetPosition(rest);
}

void CharacterFigure::SetHidden(bool hidden) {
    isInTheDark = false;
    if (std::exchange(flight, Flight::None) == Flight::Hurled) lying = kLyingSeconds;
    if (body) body->colour.a = hidden ? 0.0f : 1.0f;
    if (rim) rim->colour.a = hidden ? 0.0f : 1.0f;
    self.HealthCalculatingHandler.SetHidden(hidden);
}

void CharacterFigure::SetGlowing(bool glowing) {
    isGlowing = glowing;
}

Colour CharacterFigure::SideColour() const {
    return self.IsMonster() ? kMonsterRim : kHeroRim;
}

/// Its side's colour, unless the player has chosen it.
Colour CharacterFigure::RimColour() const {
    if (!self.IsAlive()) return kFallenRim;
    if (isSelected) return kSelectedRim;
    if (conjuring > 0) return SideColour();
    return SideColour().WithAlpha(std::lerp(kCalmRim, self.IsMonster() ? 1 : kRimOfMany, Crowd) *
                                  std::lerp(kQuietRim, 1.0f, presence));
}

void CharacterFigure::ShowCasting(float rayLight) {
    if (!rays) {
        rays = &stance->AddChild("Rays").Add<Effect>();
        rays->Object().SetScale(seen.y / kUsualHeight);
        rays->sortingLayer = body->sortingLayer;
    }
    rays->tint = Mix({0, 0, 0, 1}, Mix(SideColour(), {1, 1, 1, 1}, kWhiterRays), rayLight);
    rays->order = body->order - 2;  // behind it and its rim
    rays->Play("casting-rays");
}

void CharacterFigure::Conjure(float seconds) {
    conjuring = std::max(conjuring, seconds + kLastBolt);  // a small spell doesn't end a great one
    ShowCasting(1);
}

void CharacterFigure::Smite() {
    if (strikesByHand && self.IsAlive()) smiting = kSmiteSeconds;
}

void CharacterFigure::ShowAsBoss() {
    isBoss = true;
    stance->SetScale(DrawnScale());
    ground->Object().SetScale(ground->Object().Scale().x * kBossGround);
    ground->Object().AddChild("BossGeneralParticle").Add<Effect>().Play("BossGeneralParticle");
    Effect::Prepare("earthquake");  // under his blows
}

float CharacterFigure::DrawnScale() const {
    const float size = self.Object().Scale().x;
    const float front = self.IsMonster() ? 1 : std::lerp(kRearRoom, kFrontRoom, presence);
    const float smallest = std::lerp(kLeastSize, kLeastOfFew, Stature * front);
    const float least = std::min(smallest / std::sqrt(seen.x * seen.y), kOnItsCircle);
    const float whenFew = std::clamp(kLargest / (seen.y * size), kOnItsCircle, kLargerWhenFew);
    const float inFight = std::max(std::lerp(whenFew, kSmallerInACrowd, std::sqrt(Crowd)), least);
    const float scale = std::max(IsOnCircle() ? kOnItsCircle : inFight, kLeastScale / size);
    return isBoss ? scale * std::clamp(kBossHeight / (seen.y * size * scale), 1.0f, kLargerBoss) : scale;
}

/// Where monsters stand before the fight.
bool CharacterFigure::IsOnCircle() const {
    return self.IsMonster() && !PlayState::Allows(Play::Act);
}

void CharacterFigure::MarkGround() {
    // On the stairs a disc would lie over the steps.
    onFloor = isInTheDark ? 0 : std::min(onFloor + kWakeSpeed * Time::Delta(), 1.0f);
    const bool isSeen = onFloor > 0 && flight == Flight::None && !IsOnCircle();
    const float light = kGround * std::lerp(kQuietGround, 1.0f, presence);
    ground->colour = SideColour().WithAlpha(isSeen ? light * rim->colour.a : 0);
    ground->pose = Transform::From({}, 0, {onFloor, onFloor});
    shadow->colour.a *= 1 - kQuieterShadow * ground->colour.a;
}

void CharacterFigure::UpdateLook() {
    if (!body) return;
    const bool isAlive = self.IsAlive();
    const bool isFrozen = isAlive && self.CharacterStatusHandler.Get(StatusTime::Frozen) > 0;
    const bool isStone = isAlive && self.CharacterStatusHandler.Get(StatusTime::Petrified) > 0;
    body->look = isStone ? Look::Petrified : isFrozen ? Look::Frozen : Look::Normal;
}

void CharacterFigure::Update() {
    if (!body) return;
    const float quiet = IsBehind && !isSelected && !HurledTo() ? Hush * Hush : 0;
    presence += std::clamp(1 - quiet - presence, -kCalmSpeed * Time::Delta(), kWakeSpeed * Time::Delta());
    sinceArrival += Time::Delta();
    const float scale = stance->Scale().x;
    const float shrink = sinceArrival < kArrivalSeconds ? 1 : kShrinkSpeed * Time::Delta();
    const float change = std::clamp(DrawnScale() - scale, -shrink, shrink);
    stance->SetScale(self.TriggeringMovingSkill ? 1 : scale + change);  // who charges hits whom it touches
    soot = std::max(soot - Time::Delta() / kSootSeconds, 0.0f);
    conjuring = std::max(conjuring - Time::Delta(), 0.0f);
    smiting = GetAnimatorObjectsEnabling() ? std::max(smiting - Time::Delta(), 0.0f) : 0;  // not while it is held
    lying = std::max(lying - Time::Delta(), 0.0f);
    const bool isDead = !self.IsAlive();
    const float clean = 1 - kSoot * soot * soot;
    const Colour light = (isDead ? kFallen : Mix(kShade, {}, presence)) * Colour{clean, clean, clean, 1};
    body->colour = (tint * tone * light).WithAlpha(body->colour.a);
    const float before = (IsBeset ? kBesetBefore : self.IsMonster() ? kMonstersBefore : 0) + Leapt().Length();
    // A boss can be seen behind the others, but they not behind him.
    const float place = stance->WorldPosition().y - (isBoss ? 0 : before);
    const int depth = self.IsInHand() ? kBeforeAll : DepthOrder(place, seen.y * self.Object().Scale().y);
    if (isDead)
        body->order = kBelowAll;
    else if (std::abs(depth - body->order) > kLevel)  // two who stand level don't change places with each step
        body->order = depth;
    rim->order = body->order - 1;
    rim->lookColour = RimColour();
    FeelWay();
    Balance();
    StayInside();
    if (HealthBar* bar = self.HealthCalculatingHandler.Bar()) {
        bar->order = body->order + 1;
        bar->isInACrowd = Crowd >= kCrowded && !isBoss;
        bar->Follow(HeadMoved());
        // The small have one that can be read, and giants one that doesn't shout.
        bar->Object().SetScale((isBoss ? kBossBar : 1) / std::sqrt(stance->World().Direction({1, 0}).x));
    }
    CastShadow();
    if (isInTheDark && self.IsAlive()) ComeToLight();
    if (rays) rays->Object().SetPosition({shadow->Object().Position().x, shifted.y + seen.y / 2});
    MarkGround();
    if (flight != Flight::None) Soar();
    animator->instead = Interrupted();
    const bool strikes =
        presence > kSeenToStrike && GetAnimatorObjectsEnabling() && IsAnimatorObjectPlayingSpecificAnimation("attack");
    body->glow = std::max(isGlowing || conjuring > 0 ? kGlow : strikes ? kStrikeGlow : 0, Flash());
    if (self.IsInHand())
        Dangle();
    else if (self.TriggeringMovingSkill)
        Gallop();
    else if (self.IsAlive() && lying > 0)
        Lie();
    else if (self.IsAlive() && body->look == Look::Normal && self.CharacterStatusHandler.Get(StatusTime::Pause) > 0)
        Reel();
}
