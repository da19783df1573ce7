/*
 * Keeps and draws a fighter's bar: life, shield, the trail of recent damage, and the sign of its
 * type. Setup has to come first, as it sets the maximum that shares are divided by. After that the
 * setters change values, OnFrame advances trail, opacity and position, and Draw just reads them.
 * Two movements stay apart: the object itself chases `away`, while `moved` glides towards `goal`
 * and is added when the bar's place is worked out.
 */
#include "combat/HealthBar.h"

#include <algorithm>

#include "core/art/TypeLook.h"
#include "platform/draw/Painter.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

namespace {

constexpr Vec2 kMonsterSize{0.8f, 0.14f};
constexpr Vec2 kHeroSize{0.7f, 0.13f};
constexpr float kRim = 0.03f;
constexpr float kGloss = 0.4f;        // the share of the height that is lighter
constexpr Vec2 kSign{0.27f, 0.3f};    // of its type, at the left end
constexpr float kTrailHeight = 0.4f;  // a line: only life fills the bar
constexpr float kTrailWaitSeconds = 0.7f;
constexpr float kGlideSpeed = 3;  // world units a second
constexpr float kFadesPerSecond = 6;
// A second: how soon it is where its fighter's head has gone. Steps don't make it tremble, and a leap takes it along.
constexpr float kFollowing = 5, kHurrying = 60;  // that for each world unit that it is behind
constexpr float kNearlyDead = 0.25f;

constexpr Colour kBack{0.05f, 0.03f, 0.08f, 0.9f};
constexpr Colour kRimColour{0.1f, 0.06f, 0.14f, 1};
constexpr Colour kInvincibleRim{1, 0.95f, 0.55f, 1};
constexpr Colour kMonsterHealth{0.35f, 0.85f, 0.3f, 1};
constexpr Colour kHeroHealth{0.3f, 0.55f, 1, 1};
constexpr Colour kLastHealth{1, 0.36f, 0.12f, 1};
constexpr Colour kTrail{0.9f, 0.82f, 0.72f, 1};
constexpr Colour kShield{0.8f, 0.95f, 1, 0.85f};
constexpr Colour kGlossColour{1, 1, 1, 0.3f};

Vec2 SizeOf(CharacterGroup group) {
    return group == CharacterGroup::DRUVAN ? kMonsterSize : kHeroSize;
}

/// With the sign and the rim. The sign reaches further up, not down to the head.
Rect Whole(CharacterGroup group) {
    // A monster's is 0.8 + 0.03 + 0.27 = 1.1 wide and reaches from -0.1 up to 0.2.
    const Vec2 size{SizeOf(group).x + kRim + kSign.x, kSign.y};
    return {{-size.x / 2, -SizeOf(group).y / 2 - kRim}, size};
}

}  // namespace

void HealthBar::Setup(CharacterGroup side, CharacterType type, float health, float maxHealth) {
    group = side;
    sign = TypeLook::Icon(type);
    // Never zero, because Share divides by it.
    healthpoint_max = maxHealth > 0 ? maxHealth : 1;
    SetHealthPoint(health > 0 ? health : 1);
    // OnFrame only shrinks the trail, so a hero's, which starts at 0, never shows.
    recentDamage = group == CharacterGroup::DRUVAN ? Share(healthpoint) : 0;
}

void HealthBar::SetHealthPoint(float health) {
    healthpoint = std::max(health, 0.0f);
    if (healthpoint <= 0) recentDamage = 0;
    // Each change starts the wait anew, so the trail holds still through a quick row of hits. At
    // zero health it is gone at once instead.
    waitSeconds = kTrailWaitSeconds;
}

float HealthBar::Share(float points) const {
    return std::clamp(points / healthpoint_max, 0.0f, 1.0f);
}

Colour HealthBar::LifeColour() const {
    if (Share(healthpoint) <= kNearlyDead) return kLastHealth;
    return group == CharacterGroup::DRUVAN ? kMonsterHealth : kHeroHealth;
}

void HealthBar::OnFrame() {
    // After the wait the trail loses a whole bar's length a second: from 0.8 down to a life of 0.5
    // takes 0.3 seconds. The inner minimum keeps it from growing when life is healed past it.
    if (waitSeconds > 0)
        waitSeconds -= Time::Delta();
    else
        recentDamage = std::max(recentDamage - Time::Delta(), std::min(recentDamage, Share(healthpoint)));
    // Fading takes a sixth of a second; a bar with something to tell is fully there at once.
    const float fade = kFadesPerSecond * Time::Delta();
    opacity = HasNothingToTell() ? std::clamp(opacity + (isInACrowd ? -fade : fade), 0.0f, 1.0f) : 1;
    const Vec2 behind = away - followed;
    // The further behind, the faster: at 0.1 units the rate is 11 a second, at 0.5 it is 35. The
    // cap of 1 prevents overshooting in a long frame.
    const Vec2 way = behind * std::min((kFollowing + kHurrying * behind.Length()) * Time::Delta(), 1.0f);
    followed += way;
    // Added rather than set, so the offset that the object was attached with is kept.
    Object().SetPosition(Object().Position() + way);
    const Vec2 left = goal - moved;
    // A steady speed, unlike the chase above. The 0.01 avoids dividing by zero at the goal.
    moved += left * std::min(kGlideSpeed * Time::Delta() / std::max(left.Length(), 0.01f), 1.0f);
}

// Leaves `moved` out, so that HealthBarRows starts from the same place whatever it shifted before.
Rect HealthBar::PlaceAtRest() const {
    const Rect whole = Whole(group);
    return {Object().World() * whole.corner, Object().World().Direction(whole.size)};
}

Rect HealthBar::Place() const {
    const Rect rest = PlaceAtRest();
    return {rest.corner + Object().World().Direction(moved), rest.size};
}

Rect HealthBar::Bounds() const {
    const Rect whole = Whole(group);
    return {whole.corner + moved, whole.size};
}

void HealthBar::Draw(Painter& painter) const {
    if (!IsSeen() || (figure && !figure->picture.IsLoaded())) return;
    const Vec2 size = SizeOf(group);
    const Rect whole = Bounds();
    // Against the right end and level with the sign's middle, not with the object's origin.
    const Vec2 corner{whole.End().x - kRim - size.x, whole.Centre().y - size.y / 2};
    const auto faded = [&](Colour colour) { return colour.WithAlpha(colour.a * opacity); };
    const auto fill = [&](float from, float to, float share, Colour colour) {
        painter.Fill({corner + Vec2{0, size.y * from}, {size.x * share, size.y * (to - from)}}, faded(colour));
    };
    // The rim's plate runs on beneath half the sign, which leaves no gap between them.
    const float underSign = kSign.x / 2;
    painter.Fill({corner - Vec2{underSign, kRim}, size + Vec2{underSign + kRim, 2 * kRim}},
                 faded(invincible ? kInvincibleRim : kRimColour));
    // The order matters: life covers the trail, which is seen only where life is gone, and the
    // shield lies over both.
    fill(0, 1, 1, kBack);
    fill((1 - kTrailHeight) / 2, (1 + kTrailHeight) / 2, recentDamage, kTrail);
    fill(0, 1, Share(healthpoint), LifeColour());
    fill(1 - kGloss, 1, Share(healthpoint), kGlossColour);
    fill(0, 0.4f, Share(shieldpoint), kShield);
    painter.Draw(sign, {whole.corner, kSign}, {.colour = {1, 1, 1, opacity}});
}
