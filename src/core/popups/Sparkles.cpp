/*
 * From the moment the object is shown, a routine without an end adds one light after another as a
 * child of the object, and each light destroys itself when its scale tween is over. Waits and
 * tweens run on real time, so the pace doesn't follow the game's clock.
 */
#include "core/popups/Sparkles.h"

#include "platform/Random.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Image.h"

SCENE_COMPONENT(Sparkles, perSecond)

namespace {

constexpr float kFlashSeconds = 0.45f;
constexpr float kSmallest = 26, kLargest = 74;

}  // namespace

void Sparkles::OnShow() {
    Run(Sparkle());
}

Routine Sparkles::Sparkle() {
    for (;;) {
        Flash();
        // Read anew in each round, so a changed rate counts from the next wait on; 14 a second
        // gives about 0.07 s between lights.
        co_await RealSeconds(1 / perSecond);
    }
}

void Sparkles::Flash() {
    Random& random = Random::Looks();
    const Rect box = Object().Box();
    SceneObject& light = Object().AddChild("Sparkle");
    light.SetPosition({random.Float(box.corner.x, box.End().x), random.Float(box.corner.y, box.End().y)});
    const float size = random.Float(kSmallest, kLargest);
    light.SetSize({size, size});
    light.SetScale(0);
    light.Add<Image>().picture = "ui/sparkle";
    // Turns for 0.9 s, as long as growing and shrinking take together at 0.45 s each.
    Tween::Rotation(light, random.Float(-60, 60), 2 * kFlashSeconds).OnRealTime();
    Tween::Scale(light, 1, kFlashSeconds).Ease(Ease::OutSine).BackAndForth(2).OnRealTime().Then([&light] {
        light.Destroy();
    });
}
