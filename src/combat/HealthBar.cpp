#include "combat/HealthBar.h"

#include <algorithm>
#include <cmath>

#include "platform/draw/Painter.h"
#include "platform/draw/Sprite.h"
#include "platform/object/EnumNames.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

namespace {

constexpr Vec2 kMonsterSize{0.84f, 0.15f};
constexpr float kHeroScale = 0.8f;
constexpr float kLine = 0.6f;  // how thick the line of the unhurt is, as a share
constexpr float kRim = 0.03f;
constexpr float kIcon = 0.29f;
constexpr float kHeroIcon = 0.24f;
constexpr float kRow = 0.19f;  // of bars above each other
constexpr float kTrailWaitSeconds = 0.7f;
constexpr float kGlideSpeed = 1.5f;  // world units a second
constexpr float kNearlyDead = 0.25f;
constexpr float kAlarmsPerSecond = 2.5f;
constexpr float kUnhurt = 0.85f;  // how strongly the line of the unhurt is drawn

constexpr Colour kBack{0.05f, 0.03f, 0.08f, 0.9f};
constexpr Colour kRimColour{0.1f, 0.06f, 0.14f, 1};
constexpr Colour kInvincibleRim{1, 0.95f, 0.55f, 1};
constexpr Colour kAlarmRim{1, 0.1f, 0.05f, 1};
constexpr Colour kMonsterHealth{0.35f, 0.85f, 0.3f, 1};
constexpr Colour kHeroHealth{0.25f, 0.45f, 1, 1};
constexpr Colour kTrail{0.6f, 0.08f, 0.06f, 1};  // darker than what is left
constexpr Colour kShield{0.8f, 0.95f, 1, 0.85f};

Vec2 SizeOf(CharacterGroup group) {
    return group == CharacterGroup::DRUVAN ? kMonsterSize : kMonsterSize * kHeroScale;
}

}  // namespace

void HealthBar::Setup(CharacterGroup side, CharacterType type, float health, float maxHealth) {
    group = side;
    typeIcon = fmt::format("type/{}", EnumNames<CharacterType>::Of(type));
    healthpoint_max = maxHealth > 0 ? maxHealth : 1;
    SetHealthPoint(health > 0 ? health : 1);
    recentDamage = group == CharacterGroup::DRUVAN ? Share(healthpoint) : 0;
}

void HealthBar::SetHealthPoint(float health) {
    healthpoint = std::max(health, 0.0f);
    if (healthpoint <= 0) recentDamage = 0;
    waitSeconds = kTrailWaitSeconds;
}

float HealthBar::Share(float points) const {
    return std::clamp(points / healthpoint_max, 0.0f, 1.0f);
}

bool HealthBar::Alarms() const {
    return Share(healthpoint) <= kNearlyDead && std::fmod(Time::Now() * kAlarmsPerSecond, 1) < 0.5;
}

void HealthBar::OnFrame() {
    if (waitSeconds > 0)
        waitSeconds -= Time::Delta();
    else
        recentDamage = std::max(recentDamage - Time::Delta(), std::min(recentDamage, Share(healthpoint)));
    const float step = kGlideSpeed * Time::Delta();
    lift += std::clamp(goal - lift, -step, step);
}

Rect HealthBar::PlaceAtRest() const {
    const Vec2 size = Object().World().Direction({SizeOf(group).x + 2 * kRim, kRow});
    return {Object().WorldPosition() - size / 2, size};
}

Rect HealthBar::Place() const {
    const Rect rest = PlaceAtRest();
    return {rest.corner + Object().World().Direction({0, lift}), rest.size};
}

Rect HealthBar::Bounds() const {
    const Vec2 size = SizeOf(group) + Vec2{2 * kIcon, kIcon};
    return {size * -0.5f + Vec2{0, lift}, size};
}

void HealthBar::Draw(Painter& painter) const {
    if (figure && !figure->picture.IsLoaded()) return;
    const Vec2 size = SizeOf(group);
    const Vec2 corner = size * -0.5f + Vec2{0, lift};
    const bool isQuiet = HasNothingToTell();
    const float strength = isQuiet ? kUnhurt : 1;
    const auto fill = [&](float share, float height, Colour bright) {
        painter.Fill(Rect{corner, {size.x * share, size.y * height}}, bright.WithAlpha(bright.a * strength));
    };
    const Colour health = group == CharacterGroup::DRUVAN ? kMonsterHealth : kHeroHealth;
    if (isQuiet) {
        fill(1, kLine, health);
    } else {
        const Colour calm = invincible ? kInvincibleRim : kRimColour;
        painter.Fill(Rect{corner - Vec2{kRim, kRim}, size + Vec2{2 * kRim, 2 * kRim}}, Alarms() ? kAlarmRim : calm);
        fill(1, 1, kBack);
        fill(recentDamage, 1, kTrail);
        fill(Share(healthpoint), 1, health);
        fill(Share(shieldpoint), 0.4f, kShield);
    }
    const float icon = group == CharacterGroup::DRUVAN ? kIcon : kHeroIcon;
    if (typeIcon)
        painter.Draw(typeIcon, Rect{corner + Vec2{-icon / 2, (size.y - icon) / 2}, {icon, icon}},
                     {{1, 1, 1, strength}});
}
