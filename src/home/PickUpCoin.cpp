/*
 * Plays the flight of found coins to the counter. PickupCoin starts a coroutine of its own for
 * each find: the coins burst out, lie for a while, then leave one after another, and the icon and
 * its lights flash as they arrive. CurrencyManager waits for the effect object from the start
 * until it is told of the arrival, so both calls must name the same object.
 */
#include "home/PickUpCoin.h"

#include "core/SoundBase.h"
#include "platform/Random.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Camera.h"
#include "wallet/CurrencyManager.h"

SCENE_COMPONENT(PickUpCoin, CoinIcon, CoinIcon_FlashLight1, CoinIcon_FlashLight2)

namespace {

constexpr int kCoins = 12;
constexpr float kCoinSize = 64;
constexpr float kReach = 170;  // of the burst
constexpr float kLieSeconds = 2.5f, kArriveSeconds = 0.7f, kFlashSeconds = 0.9f;
constexpr float kBeat = 0.1f;  // seconds

constexpr Colour kLight1{1, 244 / 255.0f, 136 / 255.0f, 1}, kBright1{1, 249 / 255.0f, 189 / 255.0f, 1};
constexpr Colour kLight2{1, 247 / 255.0f, 170 / 255.0f, 1}, kBright2{1, 252 / 255.0f, 253 / 255.0f, 1};

/// Beats like a heart between two sizes and rests at the first.
void Beat(SceneObject& object, float rest, float small, float large, int times) {
    // With sizes 0.4, 1 and 1.4 and three beats it runs 0.4, 1.4, 1, 1.4, 1, 1.4, 0.4: seven
    // steps, or 0.7 seconds. The last beat ends at the resting size, not the small one.
    Tween beats = Tween::Sequence();
    beats.Append(Tween::Scale(object, rest, kBeat));
    for (int i = 0; i < times; ++i) {
        beats.Append(Tween::Scale(object, large, kBeat));
        beats.Append(Tween::Scale(object, i + 1 < times ? small : rest, kBeat));
    }
}

void Glow(Image& light, Colour usual, Colour bright) {
    Beat(light.Object(), 0.4f, 1, 1.4f, 3);
    Tween colours = Tween::Sequence();
    colours.Insert(0.15f, Tween::Colour(light, bright, 0.1f));
    colours.Insert(0.25f, Tween::Colour(light, usual, 0.15f));
}

}  // namespace

void PickUpCoin::PickupCoin(Vec2 place) {
    Run(PickUp(place));
}

Routine PickUpCoin::PickUp(Vec2 place) {
    SceneObject& effect = Object().AddChild("Coins");
    if (auto* counters = CurrencyManager::Instance()) counters->WaitFor(effect);
    // The place is in the dungeon, but the coins are drawn in the layout, so it goes through the
    // camera first.
    effect.SetWorldPosition(Camera::Main()->ToLayout(place));
    Burst(effect);
    co_await Seconds(kLieSeconds);
    for (SceneObject* coin : effect.Children()) {
        Tween::WorldPosition(*coin, CoinIcon->WorldPosition(), 1);
        Tween::Scale(*coin, 1.3f, 1).Ease(Ease::InOutCubic);
        // Each coin fades from 0.7 to 0.9 seconds into its flight of one second, so it vanishes
        // just before the icon.
        Tween::Alpha(*coin->Get<Image>(), 0, 0.2f).Delay(0.7f);
        co_await Seconds(0.03f);
    }
    // Twelve starts 0.03 seconds apart take 0.36 seconds; with these 0.7 the sound comes at about
    // 1.06, just after the first coin has landed.
    co_await Seconds(kArriveSeconds);
    SoundBase::PlaySound(SoundBase::CoinGetAnimation);
    if (auto* counters = CurrencyManager::Instance()) counters->HaveArrived(effect);
    Flash();
    // Outlasts both the flash of 0.7 seconds and the flights of the last coins, which still move
    // on children of the effect.
    co_await Seconds(kFlashSeconds);
    effect.Destroy();
}

void PickUpCoin::Burst(SceneObject& effect) const {
    Random& random = Random::Looks();
    for (int i = 0; i < kCoins; ++i) {
        SceneObject& coin = effect.AddChild("Coin");
        coin.SetSize({kCoinSize, kCoinSize});
        coin.Add<Image>().picture = "ui/coin";
        Tween::Jump(coin, {random.Float(-kReach, kReach), random.Float(-kReach / 2, kReach / 2)}, kReach, 1, 0.6f);
    }
}

void PickUpCoin::Flash() {
    Beat(*CoinIcon, 1, 1, 1.3f, 3);
    if (CoinIcon_FlashLight1) Glow(*CoinIcon_FlashLight1, kLight1, kBright1);
    if (CoinIcon_FlashLight2) Glow(*CoinIcon_FlashLight2, kLight2, kBright2);
}
