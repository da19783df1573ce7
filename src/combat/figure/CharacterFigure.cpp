/*
 * Turns what the rules say about one fighter into what is drawn. Build must come first: it makes
 * the stance, which carries place and size on the ground, and under it the figure, which leans,
 * leaps and is mirrored, and the looks, which hold effects. Once a frame Update lets the gait,
 * conjuring, lunge and recoil write into one shared posture, Take puts that on the figure, and the
 * later steps correct place, colour and drawing order on top of it. Between frames the rules call
 * methods such as Hurl, Recoil or PlayDeath, which mostly change the state of those parts for the
 * next Update to show.
 */
#include "combat/figure/CharacterFigure.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "combat/CharacterCore.h"
#include "combat/figure/HeldPose.h"
#include "combat/look/AnimatorSoundEffectEventReciever.h"
#include "combat/look/Effects.h"
#include "combat/look/FreeFloor.h"
#include "combat/look/HealthBar.h"
#include "core/art/Effect.h"
#include "platform/animation/Animator.h"
#include "platform/animation/AnimatorGraph.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"

namespace {

constexpr float kTempo = 0.2f;         // how much it differs between neighbours
constexpr float kShrinkSpeed = 0.15f;  // a second

constexpr int kLevel = 40;  // of depth: 0.2 world units
constexpr int kBelowAll = -10, kOverHeads = 2000;

constexpr float kBossBar = 1.4f;  // of others'

constexpr float kLandsAfterSeconds = 0.28f;  // who dies
// Compared with the size of the dust, after the crowd's density has been added.
constexpr float kLeastDust = 0.5f;
constexpr float kLeastStar = 0.5f, kLargestStar = 0.95f;  // where a blow has struck
constexpr float kSmaller = 0.4f;                          // dust and stars in a crowd

}  // namespace

void CharacterFigure::Build(std::string_view figureAddress) {
    const std::uint64_t id = self.Object().Id();
    // The shape comes first: gait, ground and the figure's place are all taken from it.
    shape = FigureShape(figureAddress, self.IsMonster(), id);
    colours = FigureColours(self.IsMonster(), id);
    gait = Gait(shape.front);
    stance = &self.Object().AddChild("Stance");
    stance->SetScale(DrawnSize(self));
    ground.Build(*stance, shape);
    looks = &stance->AddChild("Looks");
    figure = &stance->AddChild("Figure");
    // The object's origin is the middle of the body, not the feet, so it turns and scales about
    // its middle. Take and PlaceOf reckon with that.
    figure->SetPosition(shape.middle);
    figure->SetScale(FigureShape::kDrawnScale);
    body = &figure->Add<Sprite>();
    body->picture = shape.Picture("idle-0.00");  // until its first clip plays, or while it is held from the beginning
    animator = &figure->Add<Animator>();
    animator->graph = AnimatorGraph::Load("fighter");
    animator->figure = figureAddress;
    // The sine of the id is fixed for a fighter and lies between -1 and 1, so tempos lie between
    // 0.8 and 1.2: id 3 gives about 1.03, id 4 about 0.85.
    animator->SetFloat("tempo", 1 + kTempo * std::sin(static_cast<float>(id)));
    figure->Add<AnimatorSoundEffectEventReciever>();
    rim = &figure->AddChild("Rim").Add<Sprite>();
    rim->look = Look::Outline;
    rim->original = body;
    rim->order = body->order - 1;
    rim->lookColour = colours.Rim(self.IsAlive(), false);
}

void CharacterFigure::ShowAsBoss() {
    isBoss = true;
    stance->SetScale(DrawnSize(self));
    ground.ShowAsBoss();
    for (const char* effect : {"slash", "earthquake"}) Effect::Prepare(effect);  // of his blows
}

void CharacterFigure::Update() {
    if (!body) return;
    // Its place in the crowd …
    const bool isInABackRow = !self.IsMonster() && Crowd.row > 0 && !HurledTo();
    // Squared, a loose crowd counts for little: a density of 0.5 gives 0.25. Monsters, the front
    // row and who is being hurled get 0.
    colours.Step(isInABackRow ? Crowd.density * Crowd.density : 0);
    stairs.Step();
    flight.GetUp();
    // Before Now, which copies the stance's scale for the parts that follow.
    Grow();
    LineUp();
    // … and what it does there make a posture, …
    const FigureMoment now = Now();
    Posture posture;
    gait.Step(now, *animator, posture);
    conjuring.Step(now, posture);
    lunge.Step(now, posture);
    recoil.Step(now, posture);
    lunge.Point(now, posture);
    // … and that is seen.
    Take(posture);
    // Needs the place that Take has just set, and comes before the shadow, which is cast from
    // where the figure ends up.
    StayInside();
    CastShadow();
    // Sets the colour anew in each frame, so the darkening by ComeToLight doesn't add up from
    // frame to frame.
    Paint(posture.light);
    if (stairs.IsOn() && self.IsAlive()) ComeToLight();
    MarkGround();
    if (flight.IsOn()) Soar(flight.Step(now, posture));
    // The looks get the figure's shift but neither its lean nor its mirroring, so effects stay
    // upright. At rest the difference is zero.
    looks->SetPosition(figure->Position() - shape.middle);
    CarryBar();
    animator->bearing = posture.bearing;
    animator->instead = posture.picture;
    HoldPose();
}

FigureMoment CharacterFigure::Now() const {
    // The animator's `instead` and the body's picture are still those of the last frame here,
    // because Update hands over the new posture only at its end.
    return {.fighter = self,
            .shape = shape,
            .place = stance->World(),
            .scale = stance->Scale().x,
            .picture = body->picture.Address(),
            .isInterrupted = !animator->instead.empty(),
            .clip = animator->Picture(),
            .crowd = Crowd.density,
            .isBoss = isBoss,
            .isCarried = IsCarried(),
            .appears = stairs.IsFirstSeen(),
            .isStatue = IsStatue()};
}

/// Little by little, but who has just come or climbs to another floor takes at once the size that fits the crowd there.
void CharacterFigure::Grow() {
    const float scale = stance->Scale().x;
    // At 0.15 a second, shrinking from 1 to 0.7 takes two seconds. A limit of 1 lets a change of
    // up to a whole size happen at once.
    const float furthest = stairs.IsNew() || Climbs(self) ? 1 : kShrinkSpeed * Time::Delta();
    const float change = std::clamp(DrawnSize(self) - scale, -furthest, furthest);
    stance->SetScale(self.TriggeringMovingSkill ? 1 : scale + change);  // who charges hits whom it touches
}

void CharacterFigure::LineUp() {
    // With the body at 100, a depth of 130 changes nothing and 150 is taken. What Soar added in
    // the last frame is far more than a level, so the order returns to the depth before Soar adds
    // it again.
    const int depth = DrawnDepth(self);
    if (!Stands())
        body->order = kBelowAll;
    else if (std::abs(depth - body->order) > kLevel)  // two who stand level don't change places with each step
        body->order = depth;
    rim->order = body->order - 1;
}

/// Its picture is mirrored to look the other way.
Vec2 CharacterFigure::Facing() const {
    // Both signs multiply: a picture drawn with front -1 isn't mirrored when it looks left, as -1
    // * -1 = 1.
    return Vec2{Forward() * shape.front, 1} * FigureShape::kDrawnScale;
}

void CharacterFigure::Take(const Posture& posture) {
    if (self.TriggeringMovingSkill) {  // which moves the figure
        // The position is left alone, since the skill sets it; only lean and size are put back.
        figure->SetRotation(0);
        figure->SetScale(Facing());
        return;
    }
    shifted = posture.onFloor;
    const Vec2 place = posture.onFloor + posture.inAir;
    // Moves the middle as if the body leaned and grew about its feet. Without this the feet would
    // leave the ground: at twice the size a middle at height 1 has to go to height 2.
    figure->SetPosition(Transform::From(place, posture.lean, posture.scale) * shape.middle);
    figure->SetRotation(posture.lean);
    figure->SetScale(posture.scale * Facing());
}

/// The ruler's fall ends heroes who still have health.
bool CharacterFigure::Stands() const {
    return self.IsAlive() && !self.IsProcessingCharacterDeath;
}

/// Something else moves it: a rush, the finger or a flight.
bool CharacterFigure::IsCarried() const {
    return self.TriggeringMovingSkill || self.IsInHand() || flight.IsOn();
}

Vec2 CharacterFigure::PlaceOf(Vec2 point) const {
    // The figure's scale already contains kDrawnScale, so the point is divided by it first. At
    // rest, looking to its front, a point comes back unchanged.
    const Transform posture = Transform::From(figure->Position(), figure->Rotation(), figure->Scale()) * body->pose;
    return posture * ((point - shape.middle) / FigureShape::kDrawnScale);
}

/// Who is struck or leaps to its victim stops at the side walls.
void CharacterFigure::StayInside() {
    if (IsCarried()) return;
    const float middle = (stance->World() * PlaceOf({0, shape.size.y / 2})).x;
    // The limit is never nearer than the feet, so who stands close to a wall isn't pushed off its
    // place. With walls at 5, a reach of 1 and feet at 4.5 the limit is 4.5, not 4.
    const float furthest = std::max(FreeFloor::kSideWalls - SeenReach(), std::abs(SeenFeet().x));
    const float back = std::clamp(middle, -furthest, furthest) - middle;
    // The way back is measured in the world but the figure's position in the stance, hence the
    // division: 0.2 back at a scale of 0.5 is 0.4 here.
    figure->SetPosition(figure->Position() + Vec2{back / stance->World().Direction({1, 0}).x, 0});
}

/// How far it carries its head away while it leans, lunges and leaps. Who lies on the ground will soon stand there
/// again.
Vec2 CharacterFigure::HeadMoved() const {
    // Has to be asked before IsCarried, which is also true during a leap and would leave the bar
    // behind.
    if (IsLeaping()) return figure->Position() - shape.middle;
    if (IsCarried() || flight.Lies() || !shape.HasPictures()) return {};
    const float height = shape.size.y;
    const float lifted = PlaceOf({0, height + shape.HeadLifted(body->picture.Address())}).y - height;
    return {lunge.Way().x, lifted};  // swinging to the side, too, bars would lie on each other
}

/// The small have one that can be read, and giants one that doesn't shout.
void CharacterFigure::CarryBar() {
    HealthBar* bar = self.HealthCalculatingHandler.Bar();
    if (!bar) return;
    bar->order = body->order + 1;
    bar->Follow(HeadMoved());
    // The root makes up for only part of the stance's scale: at 0.64 the bar gets 1 / 0.8 = 1.25,
    // at 4 it gets 0.5.
    bar->Object().SetScale((isBoss ? kBossBar : 1) / std::sqrt(stance->World().Direction({1, 0}).x));
}

/// On the ground below its feet, however it leaps and leans; below the middle of who has four.
void CharacterFigure::CastShadow() {
    const float feet = PlaceOf(shape.isBeast ? shape.middle : Vec2()).x;
    // In a rush the skill moves the figure's own object, so its height is read from there;
    // otherwise the posture's place on the floor is enough.
    const float height = self.TriggeringMovingSkill ? figure->Position().y - shape.middle.y : 0;
    ground.Cast({feet, height + shifted.y}, shape, Forward() * shape.front, 1 - body->dissolve);
    conjuring.MoveRays({feet, shifted.y + shape.size.y / 2});
}

void CharacterFigure::Paint(float flash) {
    const bool isAlive = Stands(), conjures = conjuring.IsOn();
    const bool strikes =
        self.Body.GetAnimatorObjectsEnabling() && self.Body.IsAnimatorObjectPlayingSpecificAnimation("attack");
    // Alpha is kept because hiding, stairs and flights decide it, not the colours.
    body->colour = colours.Body(isAlive).WithAlpha(body->colour.a);
    // The strongest wins instead of adding up, so a flash during a glowing attack doesn't get
    // brighter than either.
    body->glow = animator->glow = std::max(colours.Glow(conjures, strikes), flash);
    rim->lookColour = colours.Rim(isAlive, conjures);
}

/// On the stairs.
void CharacterFigure::ComeToLight() {
    if (!self.PreparingBattle) stairs.Hurry();
    // While others are ahead it waits at the foot, still with the alpha of 0 that ClimbStairs gave
    // it.
    if (stairs.IsYetToCome()) {
        ground.Hide();
        stance->SetWorldPosition(stairs.Foot());
        return;
    }
    const float light = stairs.Light();
    body->colour = body->colour * Colour{light, light, light, 1};
    body->colour.a = rim->colour.a = 1;
    // Lowers the figure, not the stance, so the place on the ground stays where the rules and the
    // crowd want it.
    figure->SetPosition(figure->Position() - Vec2{0, stairs.Below()});
    ground.Lower(stairs.Below());
    if (stairs.IsAtTop()) stairs.Leave();
    if (Stands()) self.HealthCalculatingHandler.SetHidden(false);
}

/// Who is hidden, hurled through the air or on the stairs has no disc.
void CharacterFigure::MarkGround() {
    const Colour disc = colours.Disc();
    // The rim's alpha stands for being hidden, so the disc vanishes together with the figure.
    ground.Mark(disc.WithAlpha(disc.a * rim->colour.a), stairs.IsOn(), !flight.IsHurled() && !IsOnCircle(self));
}

/// Over everybody's heads.
void CharacterFigure::Soar(const Flight::Moment& now) {
    if (flight.IsHurled()) {
        // Only a hurled fighter takes its stance along. In a leap the stance stays on the ground
        // and the figure alone flies.
        stance->SetWorldPosition(now.below);  // all that tells of it goes along
        figure->SetRotation(Forward() * now.turned);
    }
    const Vec2 middle = stance->World().Direction(shape.middle);
    ground.CastFromAbove(now.below, middle, now.height);
    figure->SetWorldPosition(now.below + middle + Vec2{0, now.above});
    // Multiplies the scale that Take has set in this frame, so mirroring is kept.
    figure->SetScale(figure->Scale() * now.size);
    if (now.isInTheAir) body->order += kOverHeads;
    rim->order = body->order - 1;
    // The step that led here may have ended the flight. What follows then happens once, on
    // landing.
    if (flight.IsOn()) return;
    if (Stands()) self.HealthCalculatingHandler.SetHidden(false);
    RaiseDust();
}

/// That of who can't move by itself.
void CharacterFigure::HoldPose() {
    // The first case that fits wins: being in the hand comes before a rush, and that before lying.
    // Who is frozen or petrified doesn't reel, as a statue keeps its pose.
    const bool isFree = body->look == Look::Normal;
    if (self.IsInHand())
        HeldPose::Dangle(*body, shape);
    else if (self.TriggeringMovingSkill)
        HeldPose::Gallop(*body, shape);
    else if (Stands() && flight.Lies())
        HeldPose::Lie(*body, shape);
    else if (Stands() && isFree && self.CharacterStatusHandler.Get(StatusTime::Pause) > 0)
        HeldPose::Reel(*body, shape);
}

Vec2 CharacterFigure::SeenFeet() const {
    return stance->WorldPosition();
}

Vec2 CharacterFigure::SeenTop() const {
    return stance->World() * Vec2{0, shape.size.y};
}

Vec2 CharacterFigure::SeenCentre() const {
    return self.Body.Centre() + Aside();
}

Rect CharacterFigure::SeenBody() const {
    const Vec2 drawn = stance->World().Direction(shape.size);
    // Stands on the feet with half its width to either side, and follows neither lean nor leap.
    return {SeenFeet() - Vec2{drawn.x / 2, 0}, drawn};
}

float CharacterFigure::SeenReach() const {
    // Leaning widens the reach by up to a quarter of the height: at 30 degrees the sine is 0.5, so
    // a height of 2 adds 0.25.
    const float lean = std::abs(std::sin(figure->Rotation() * std::numbers::pi_v<float> / 180));
    return stance->World().Direction({shape.reach + lean * shape.size.y / 4, 0}).x;
}

Vec2 CharacterFigure::Aside() const {
    return stance->WorldPosition() - self.Position();
}

Vec2 CharacterFigure::Leapt() const {
    return stance->World().Direction(lunge.Way());
}

Vec2 CharacterFigure::Shifted() const {
    return stance->World().Direction(shifted);
}

Vec2 CharacterFigure::Muzzle() const {
    return stance->World() * PlaceOf(shape.Muzzle(body->picture.Address()));
}

void CharacterFigure::StepTo(Vec2 place, float furthest) {
    const Vec2 way = place - stance->WorldPosition();
    const float length = way.Length();
    // Either arrives exactly or goes the allowed part of the way: with 3 to go and 1 allowed, a
    // third of it. A length of 0 takes the other branch and is never divided by.
    stance->SetWorldPosition(length > furthest ? stance->WorldPosition() + way * (furthest / length) : place);
    // The gait is told the distance really covered, not the one wished for.
    gait.FeelPush(std::min(length, furthest), *animator);
}

void CharacterFigure::StandStill() {
    StepTo(self.Position());
    shifted = {};
    // Set directly, past Grow, so no slow change of size is left over when a skill takes the
    // figure.
    stance->SetScale(1);
    figure->SetPosition(shape.middle);
    figure->SetRotation(0);
    figure->SetScale(Facing());
}

void CharacterFigure::ClimbStairs() {
    int ahead = 0;
    // Counted before its own climb begins, so it isn't among those ahead unless it was on the
    // stairs already. The third to be called has two before it; a boss waits for nobody.
    for (const CharacterCore* other : self.Room->Characters(self.CharacterGroup))
        ahead += other->Figure.stairs.IsOn() ? 1 : 0;
    stairs.Climb(SeenFeet(), isBoss ? 0 : ahead);
    body->colour.a = rim->colour.a = 0;
    ground.Hide();
    self.HealthCalculatingHandler.SetHidden(true);
}

void CharacterFigure::LeapFrom(Vec2 place, float size) {
    if (Crowd.row >= 0 && size == 1) StepTo(place);  // `Footwork` knows where there is room to land
    // The sine of the id gives each fighter its own fixed value from -1 to 1, so those who leap
    // together need not do it alike.
    flight.LeapFrom(place, size, std::sin(static_cast<float>(self.Object().Id())));
    figure->SetWorldPosition(place + stance->World().Direction(shape.middle));  // not yet where it lands
    // After the flight has begun and the figure has moved: only then does HeadMoved return the
    // leap, and the bar starts with the body.
    CarryBar();
    if (size < 1) self.HealthCalculatingHandler.SetHidden(true);
}

void CharacterFigure::Hurl(Vec2 landing) {
    flight.Hurl(SeenFeet(), landing);
    body->colour.a = rim->colour.a = 1;
}

void CharacterFigure::SetHidden(bool hidden) {
    // Stairs and flight end first, whichever way it goes; a climb still on would set the alpha
    // back to 1 in the next Update.
    stairs.Leave();
    flight.End();
    if (body) body->colour.a = hidden ? 0.0f : 1.0f;
    if (rim) rim->colour.a = hidden ? 0.0f : 1.0f;
    self.HealthCalculatingHandler.SetHidden(hidden);
}

void CharacterFigure::FeelBlowOf(const CharacterCore* striker) {
    const Vec2 way = striker ? SeenFeet() + Leapt() - striker->Figure.SeenFeet() - striker->Figure.Leapt() : Vec2();
    // Without a striker, or with one at the very same spot, there is no direction, and dividing by
    // a length of 0 would spoil it; so it goes backward. Otherwise (3, 4) becomes (0.6, 0.8).
    recoil.Feel(way == Vec2() ? Vec2{-Forward(), 0} : way / way.Length());
}

void CharacterFigure::Recoil(float force) {
    // Asked before the new blow is taken, so that it tells of the one before. Blows in quick
    // succession raise dust once.
    const bool isFirst = recoil.IsOver();
    recoil.Take(force);
    if (isFirst && !shape.flies) RaiseDust(recoil.Force());
}

void CharacterFigure::Dodge(const CharacterCore* striker) {
    FeelBlowOf(striker);
    recoil.Dodge();
    SceneObject* mark = striker ? striker->Figure.LastMark.Get() : nullptr;
    // The striker's last mark may be on somebody else, so it is removed only if it hangs on this
    // stance.
    if (mark && mark->IsWithin(*stance)) mark->Destroy();
}

void CharacterFigure::UpdateLook() {
    if (!body) return;
    const auto isHeldBy = [&](StatusTime status) { return Stands() && self.CharacterStatusHandler.Get(status) > 0; };
    // Petrified goes before frozen when both last. Who no longer stands loses either look,
    // whatever time is left.
    body->look = isHeldBy(StatusTime::Petrified) ? Look::Petrified
                 : isHeldBy(StatusTime::Frozen)  ? Look::Frozen
                                                 : Look::Normal;
}

bool CharacterFigure::IsStatue() const {
    return body->look != Look::Normal;
}

void CharacterFigure::PlayDeath(float seconds) {
    if (!animator) return;
    conjuring.Stop();
    // Has to come before the lunge stops, since Leapt is read from the lunge; the other way round
    // the body would jump back to where it leapt from.
    StepTo(SeenFeet() + Leapt());  // it lies where it has fallen
    lunge.Stop();
    body->colour.a = 1;  // what holds a victim may hide it
    ground.RemoveDisc();
    self.HealthCalculatingHandler.SetHidden(true);
    animator->SetEnabled(true);
    animator->Play("die");
    // Fits the clip into the given time, which must not be 0: a clip of 1.5 seconds over 3 seconds
    // runs at half speed.
    animator->speed = animator->Length("die") / seconds;
    self.After(kLandsAfterSeconds, [this] {
        RaiseDust();
        Effects::Show("Soul_Death", SeenCentre(), 1, {.scale = stance->Scale().x});
    });
}

void CharacterFigure::ShowRays(float light) {
    conjuring.ShowRays(*stance, *body, shape.size.y, colours.Side(), light);
}

void CharacterFigure::Conjure(float seconds) {
    conjuring.Begin(seconds);
    // Full light, even in a crowd, where ShowCasting dims it.
    ShowRays(1);
}

void CharacterFigure::Smite(CharacterCore& victim) {
    // Statues, the dead and those who don't strike by hand stay as they are and don't even turn.
    if (!shape.strikesByHand || !self.IsAlive() || IsStatue()) return;
    TurnTo(victim.Figure);
    lunge.Smite(&victim);
}

SceneObject* CharacterFigure::ShowOnBody(std::string_view effect, float seconds, Colour tint) const {
    SceneObject* shown = Effects::Attach(effect, *looks, seconds, tint);
    // Half the body's height above the feet. There may be no effect to place, and callers get null
    // then.
    if (shown) shown->SetPosition({0, shape.size.y / 2});
    return shown;
}

void CharacterFigure::ShowWhereStruck() const {
    SceneObject* star = Effects::Attach("Hit_monster", *looks, 1);
    if (!star) return;
    star->SetSiblingIndex(0);  // below the marks of weapons
    const Vec2 struck = shape.size * FigureShape::kStruck;
    // The height follows the leaning body, while the step to the struck flank is added afterwards
    // and stays level.
    star->SetWorldPosition(stance->World() * (PlaceOf({0, struck.y}) + Vec2{recoil.Flank(Forward()) * struck.x, 0}));
    // Squared force keeps weak blows small: 0.5 gives 0.5 + 0.45 * 0.25 = 0.61, and at full
    // density 0.6 of that, about 0.37.
    star->SetScale(std::lerp(kLeastStar, kLargestStar, recoil.Force() * recoil.Force()) *
                   (1 - kSmaller * Crowd.density));
}

void CharacterFigure::RaiseDust(float size) const {
    // The bar rises with the crowd: at a density of 0.2 dust needs a size of 0.7, and from 0.5 on
    // a full 1.
    if (size < std::min(kLeastDust + Crowd.density, 1.0f)) return;
    Effects::Show("dust", SeenFeet(), 1, {.scale = size * (1 - kSmaller * Crowd.density)});
}
