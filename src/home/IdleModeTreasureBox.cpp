/*
 * Lets the box hop into place, then opens it on a call or after five seconds: coins fly through
 * PickUpCoin, and the open chest fades out and is destroyed.
 */
#include "home/IdleModeTreasureBox.h"

#include "core/SoundBase.h"
#include "home/PickUpCoin.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Sprite.h"

SCENE_COMPONENT(IdleModeTreasureBox)

namespace {

constexpr float kOpensAfter = 5;
constexpr float kFadeSeconds = 0.5f;
constexpr float kDropHeight = 0.8f;
constexpr float kDropSeconds = 0.45f;

}  // namespace

void IdleModeTreasureBox::OnStart() {
    Tween::Jump(Object(), Object().Position(), kDropHeight, 1, kDropSeconds);
    After(kOpensAfter, [this] { GainIdleModeTreasureBoxContent(); });
}

void IdleModeTreasureBox::GainIdleModeTreasureBoxContent() {
    // A tap and the timer can both get here, even during the fade; the flag keeps the coins from
    // flying twice.
    if (IsGet) return;
    IsGet = true;
    SoundBase::PlaySound(SoundBase::CoinGetAnimation);
    if (PickUpCoin* coins = PickUpCoin::Instance()) coins->PickupCoin(Object().WorldPosition());
    auto& sprite = *Object().GetBelow<Sprite>();
    sprite.picture = "thing/open-chest";
    Tween::Alpha(sprite, 0, kFadeSeconds).Then([this] { Object().Destroy(); });
}
