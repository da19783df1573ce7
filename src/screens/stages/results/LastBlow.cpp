/*
 * Shakes the main camera, zooms it in and moves it towards the place of the last fall. It does
 * nothing without a camera or a current battle.
 */
#include "screens/stages/results/LastBlow.h"

#include <cmath>

#include "combat/BattleRoster.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Camera.h"
#include "protocol/Floors.h"

namespace {

constexpr float kJoltStrength = 0.1f, kJoltSeconds = 0.3f;
constexpr float kCloseUp = 0.35f;
/// The share of the way to whoever fell.
constexpr float kApproach = 0.5f;

}  // namespace

void LastBlow::Show(float seconds) {
    Camera* camera = Camera::Main();
    const BattleRoster* battle = BattleRoster::Current();
    if (!camera || !battle) return;
    camera->Shake(kJoltStrength, kJoltSeconds);
    // A smaller size shows less of the scene: 10 shrinks to 6.5.
    Tween::Number(*camera, camera->size, camera->size * (1 - kCloseUp), seconds, [camera](float size) {
        camera->size = size;
    }).Ease(Ease::OutQuint);
    const Vec2 place = camera->Object().WorldPosition();
    const Vec2 way = battle->LastFall - place;
    if (std::abs(way.y) > Floors::kHeight / 2) return;  // on another floor
    // Stops halfway: from x = 0 towards a fall at x = 8, the camera ends at 4.
    Tween::WorldPosition(camera->Object(), place + way * kApproach, seconds).Ease(Ease::OutQuint);
}
