/*
 * Composes the effects for lightning, earthquakes, blows from afar and dazed fighters, sized from
 * the figures' drawn measures. Nothing is remembered between calls. What Effects::Show and
 * ShowOnBody hand back may be null, so an effect is scaled or moved only after a check, and the
 * rest of the scene goes on without it.
 */
#include "combat/GreatBlows.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "combat/CharacterCore.h"
#include "combat/Effects.h"
#include "core/art/TypeLook.h"
#include "platform/draw/Camera.h"
#include "platform/object/SceneObject.h"
#include "protocol/Floors.h"
#include "rooms/Room.h"

namespace {

constexpr float kSeconds = 2;
constexpr float kBoltHeight = 5.4f;  // of the drawing
constexpr float kBoltWidth = 0.8f;
constexpr float kUsualHeight = 1.4f;  // of a fighter
constexpr float kForehead = 0.9f;     // of the height
constexpr float kCeiling = 2.3f;      // above a floor's origin
constexpr float kShortestBolt = 2;
constexpr float kFarBlow = 3;  // the length of the drawing
constexpr float kAfar = 1.5f, kFarBlowSeconds = 0.5f;
constexpr float kInHand = 0.4f;  // of the way from a weapon's tip to its owner's middle
constexpr float kSpark = 0.6f;
constexpr float kShake = 0.1f, kShakeSeconds = 0.35f;

}  // namespace

void GreatBlows::ShowLightning(CharacterCore& victim) {
    const Vec2 feet = victim.Figure.SeenFeet();
    // A room's index takes that many floor heights off the ceiling; a victim without a room counts
    // as standing on floor 0.
    const float ceiling = kCeiling - Floors::kHeight * static_cast<float>(victim.Room ? victim.Room->Index : 0);
    // Strips a tenth of a unit wide alternate: x = 1.27 gives 12 and stays as drawn, 1.34 gives 13
    // and is mirrored.
    const bool isMirrored = static_cast<int>(std::abs(feet.x) * 10) % 2 == 1;  // neighbours differ
    // Stretched to reach from the feet to the ceiling: on floor 0 with feet at -0.4 that is 2.7 /
    // 5.4, a scale of 0.5. The shortest length keeps the scale positive for feet near or above the
    // ceiling.
    if (SceneObject* bolt = Effects::Show("Lightning_Hit", feet, kSeconds))
        bolt->SetScale(
            Vec2{isMirrored ? -kBoltWidth : kBoltWidth, std::max(ceiling - feet.y, kShortestBolt) / kBoltHeight});
    Effects::Show("lightning-floor", feet, kSeconds);
    if (SceneObject* sparks = victim.Figure.ShowOnBody("lightning-victim", kSeconds))
        sparks->SetScale(victim.Figure.SeenSize().y / kUsualHeight);
    victim.Figure.Scorch();
}

void GreatBlows::ShowFromAfar(const CharacterCore& striker, const CharacterCore& victim) {
    const Vec2 from = Mix(striker.Figure.Muzzle(), striker.Figure.Body().Centre(), kInHand);
    const Vec2 to = victim.Figure.Body().Centre(), way = to - from;
    // A blow at close quarters needs no trail. This also rules out a way of length zero, which has
    // no direction.
    if (way.Length() < kAfar) return;
    const Colour tint = TypeLook::Tint(striker.baseAbility.CharacterType);
    const float direction = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
    // Centred halfway and stretched along its length alone: a way of 4.5 gives 4.5 / 3 = 1.5,
    // while the thickness stays.
    if (SceneObject* trail =
            Effects::Show("far-blow", from + way / 2, kFarBlowSeconds, {.rotation = direction, .tint = tint}))
        trail->SetScale(Vec2{way.Length() / kFarBlow, 1});
    Effects::Show("far-blow-burst", from, kFarBlowSeconds, {.scale = kSpark, .tint = tint});
    Effects::Show("far-blow-burst", to, kFarBlowSeconds, {.tint = tint});
}

void GreatBlows::ShowDazed(const CharacterCore& victim) {
    // The tough shake it off sooner, and some aren't held at all.
    const float seconds = victim.CharacterStatusHandler.Get(StatusTime::Pause);
    // The pause has to be set before this is called, as its time is read once, here.
    if (seconds <= 0 || !victim.IsAlive()) return;
    const float height = victim.Figure.SeenSize().y;
    if (SceneObject* stars = victim.Figure.ShowOnBody("dazed", seconds)) {
        stars->SetPosition({0, height * kForehead});
        stars->SetScale(height / kUsualHeight);
    }
}

void GreatBlows::ShowEarthquake(Vec2 place, float scale) {
    Effects::Show("EffectArea_SkeletonDominance", place, kSeconds, {.scale = scale});
    Effects::Show("earthquake", place, kSeconds, {.scale = scale});
    Camera* camera = Camera::Main();
    // Only the height is compared, so a quake far to the side on a watched floor is still felt.
    // Scale 2 doubles the strength to 0.2 but not the duration.
    if (camera && std::abs(place.y - camera->Object().WorldPosition().y) < camera->size)
        camera->Shake(kShake * scale, kShakeSeconds);
}
