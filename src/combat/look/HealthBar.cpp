/*
 * Draws a fighter's bar as layered fills and keeps it near his head and clear of other bars. Setup
 * comes first, as the shares drawn are measured against its maximum. SetHealthPoint then restarts
 * one countdown, from which Draw takes the flash and OnFrame the moment when the trail begins to
 * shrink. Follow shifts the object itself, while Move sets a goal to which OnFrame glides a
 * separate offset.
 */
#include "combat/look/HealthBar.h"

#include <algorithm>
#include <cmath>

#include "core/art/TypeLook.h"
#include "platform/draw/Painter.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

namespace {

constexpr Vec2 kSize{0.78f, 0.2f};
constexpr float kHeroScale = 0.7f;
constexpr float kRim = 0.035f;
constexpr float kGloss = 0.4f;        // the share of the height that is lighter
constexpr Vec2 kPlate{0.38f, 0.38f};  // at the left end
constexpr float kGap = 0.08f;         // before the next bar
// The flash has to be shorter than the wait: Draw reads it from the same countdown, which stops
// near 0, and a longer flash would never fade out.
constexpr float kTrailWaitSeconds = 0.7f, kFlashSeconds = 0.2f;
constexpr float kGliding = 12;  // a second: how soon it is where it has room
// Steps don't make it tremble, and a leap takes it along.
constexpr float kFollowing = 5;           // a second: how soon it is where its fighter's head has gone
constexpr float kFurthestBehind = 0.08f;  // world units
constexpr float kNearlyDead = 1 / 3.0f;
constexpr float kThin = 0.6f;  // the bars of the unhurt

constexpr Colour kLost{0.36f, 0.1f, 0.14f, 1}, kJustLost{0.52f, 0.2f, 0.2f, 1};
constexpr Colour kRimColour{0.1f, 0.06f, 0.14f, 1};
constexpr Colour kInvincibleRim{1, 0.95f, 0.55f, 1};
constexpr Colour kMonsterHealth{0.35f, 0.85f, 0.3f, 1};
constexpr Colour kHeroHealth{0.3f, 0.55f, 1, 1};
constexpr Colour kLastRim{1, 0.2f, 0.12f, 1};
constexpr Colour kFlash{1, 1, 0.9f, 1};
constexpr Colour kShield{0.8f, 0.95f, 1, 0.85f};
constexpr Colour kGlossColour{1, 1, 1, 0.3f};

float ScaleOf(CharacterGroup group) {
    return group == CharacterGroup::DRUVAN ? 1 : kHeroScale;
}

}  // namespace

// The maximum is set before the health, since Share divides by it. Heroes start with a trail of 0,
// and as it can't grow, their hits flash but leave none.
void HealthBar::Setup(CharacterGroup side, CharacterType type, float health, float maxHealth) {
    group = side;
    badge = TypeLook::Sign(type);
    healthpoint_max = maxHealth > 0 ? maxHealth : 1;
    SetHealthPoint(health > 0 ? health : 1);
    recentDamage = group == CharacterGroup::DRUVAN ? Share(healthpoint) : 0;
}

// Takes the old share before it is overwritten. A further hit during the wait holds the trail up
// again; at 0 flash and trail vanish at once.
void HealthBar::SetHealthPoint(float health) {
    beforeBlow = Share(healthpoint);
    healthpoint = std::max(health, 0.0f);
    if (healthpoint <= 0) recentDamage = beforeBlow = 0;
    waitSeconds = kTrailWaitSeconds;
}

float HealthBar::Share(float points) const {
    return std::clamp(points / healthpoint_max, 0.0f, 1.0f);
}

Colour HealthBar::SideColour() const {
    return group == CharacterGroup::DRUVAN ? kMonsterHealth : kHeroHealth;
}

Colour HealthBar::RimColour() const {
    if (invincible) return kInvincibleRim;
    return Share(healthpoint) <= kNearlyDead ? kLastRim : kRimColour;
}

float HealthBar::Height() const {
    return healthpoint < healthpoint_max || shieldpoint > 0 || invincible ? 1 : kThin;
}

// The trail shrinks by a whole bar a second: after a hit from 80 to 50 of 100 it waits, then takes
// 0.3 seconds. Healing above it doesn't raise it.
void HealthBar::OnFrame() {
    if (waitSeconds > 0)
        waitSeconds -= Time::Delta();
    else
        recentDamage = std::max(recentDamage - Time::Delta(), std::min(recentDamage, Share(healthpoint)));
    // In a crowd its room changes from frame to frame: it would tremble if it followed at once.
    const float share = std::min(kGliding * Time::RealDelta(), 1.0f);
    aim = Mix(aim, goal, share);
    moved = Mix(moved, aim, share);
}

void HealthBar::Follow(Vec2 head) {
    const Vec2 behind = head - followed;
    const float length = std::max(behind.Length(), kFurthestBehind);
    const Vec2 way = behind * std::min(1 - kFurthestBehind / length + kFollowing * Time::Delta(), 1.0f);
    followed += way;
    Object().SetPosition(Object().Position() + way);
}

/// With the badge, the rim and the gap; it stands on its place.
Rect HealthBar::Whole() const {
    // Height() is left out, so a bar that thickens when hurt doesn't push its neighbours.
    const Vec2 size = Vec2{kPlate.x + kSize.x + kRim + kGap, kPlate.y} * ScaleOf(group);
    return {{-size.x / 2, 0}, size};
}

// Without the glided offset, or the distance given to Move would build on its own result.
Rect HealthBar::PlaceAtRest() const {
    const Rect whole = Whole();
    return {Object().World() * whole.corner, Object().World().Direction(whole.size)};
}

Rect HealthBar::Place() const {
    const Rect rest = PlaceAtRest();
    return {rest.corner + moved, rest.size};
}

Rect HealthBar::Bounds() const {
    const Rect whole = Whole();
    // The offset is in world units, so the object's scale is taken out of it.
    return {whole.corner + moved / Object().World().right.x, whole.size};
}

void HealthBar::Draw(Painter& painter) const {
    if (figure && !figure->picture.IsLoaded()) return;
    const Rect whole = Bounds();
    const Vec2 size = kSize * Vec2{1, Height()} * ScaleOf(group);
    const Vec2 plate = kPlate * ScaleOf(group);
    const Vec2 corner{whole.corner.x + plate.x, whole.Centre().y - size.y / 2};
    const auto fill = [&](float from, float to, float share, Colour colour) {
        painter.Fill({corner + Vec2{0, size.y * from}, {size.x * share, size.y * (to - from)}}, colour);
    };
    const Vec2 rim{kRim, kRim};
    painter.Fill({corner - rim, size + rim * 2}, RimColour());
    fill(0, 1, 1, kLost);
    fill(0, 1, recentDamage, kJustLost);
    // At least as wide as the rim is thick, about 4.5% of a monster's bar.
    const float life = healthpoint > 0 ? std::max(Share(healthpoint), kRim / size.x) : 0;  // or it'd look dead
    const float flash = 1 - std::min((kTrailWaitSeconds - waitSeconds) / kFlashSeconds, 1.0f);
    fill(0, 1, std::lerp(life, beforeBlow, flash), kFlash);
    fill(0, 1, life, SideColour());
    fill(1 - kGloss, 1, life, kGlossColour);
    fill(0, 0.4f, Share(shieldpoint), kShield);
    painter.Draw(badge, {whole.corner + Vec2{0, (whole.size.y - plate.y) / 2}, plate}, {});
}
