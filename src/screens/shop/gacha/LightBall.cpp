/*
 * Sends out one light for each drawn monster, in the colour of its stars, when more than one came;
 * they fly to a ring one after the other and go out again.
 */
#include "screens/shop/gacha/LightBall.h"

#include <cmath>
#include <numbers>

#include "core/records/BaseData.h"
#include "platform/animation/Tween.h"
#include "screens/shop/gacha/GachaResultAnimation.h"

SCENE_COMPONENT(LightBall, lightball)

namespace {

constexpr Vec2 kRing{400, 520};
constexpr float kBetweenSeconds = 0.07f;
constexpr float kFlightSeconds = 0.6f;
constexpr float kHoverSeconds = 0.3f;
constexpr float kFadeSeconds = 0.25f;

}  // namespace

void LightBall::OnShow() {
    if (GachaResultAnimation::Instance()->drawn.baseDatas.size() > 1) Run(Fly());
}

Routine LightBall::Fly() {
    const auto& kinds = GachaResultAnimation::Instance()->drawn.baseDatas;
    for (std::size_t i = 0; i < kinds.size(); ++i) {
        SceneObject& light = lightball.Create(Object(), Splendour::Of(kinds[i]->Rarity).Values());
        // Starts at the top and goes clockwise. Of three, the second is at 90 - 120 = -30 degrees,
        // which gives about (346, -260).
        const float turn =
            std::numbers::pi_v<float> * (0.5f - 2 * static_cast<float>(i) / static_cast<float>(kinds.size()));
        const Vec2 place{kRing.x * std::cos(turn), kRing.y * std::sin(turn)};
        light.SetScale(0.2f);
        Tween::Scale(light, 1, kFlightSeconds).Ease(Ease::OutBack);
        Tween::Position(light, place, kFlightSeconds).Ease(Ease::OutCubic);
        // Ten lights are gone after 9 * 0.07 + 0.6 + 0.3 + 0.25 = 1.78 seconds, just within the
        // 1.8 of kLightsSeconds in GachaResultAnimation.
        Tween::Scale(light, 0, kFadeSeconds).Delay(kFlightSeconds + kHoverSeconds).Ease(Ease::InQuad).Then([&light] {
            light.Destroy();
        });
        co_await Seconds(kBetweenSeconds);
    }
}
