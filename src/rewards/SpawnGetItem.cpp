/*
 * Creates icons at random points of a box and tweens them to a counter's position. FlyCurrencies
 * makes the counters wait for this object and starts a routine for each currency, which launches
 * the icons and then reports HaveArrived. OnStart limits the object's life to five real seconds,
 * so everything has to end within that time.
 */
#include "rewards/SpawnGetItem.h"

#include "core/SoundBase.h"
#include "core/popups/PopUpManager.h"
#include "platform/Random.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Image.h"
#include "wallet/CurrencyManager.h"

SCENE_COMPONENT(SpawnGetItem, GetCoin, GetDiamond, GetStar, CoinTargetPosition, DiamondTargetPosition,
                StarTargetPosition, SpawnContent)

namespace {

constexpr int kIconsOfCurrency = 10;
constexpr float kIconSize = 84;
constexpr float kNextIconSeconds = 0.02f;
constexpr float kArriveSeconds = 0.8f;
constexpr float kLifeSeconds = 5;

}  // namespace

SpawnGetItem& SpawnGetItem::Create() {
    return *Templates::Create("fly-out", *PopUpManager::Instance()->TargetCanvas).Get<SpawnGetItem>();
}

void SpawnGetItem::OnStart() {
    Object().Destroy(kLifeSeconds, TimeKind::Real);
}

void SpawnGetItem::FlyCurrencies(int coins, int diamonds) {
    // At least one amount should differ from zero, since only the routines below call HaveArrived.
    // GetItemPopup::FlyOut tests that before it calls.
    if (auto* counters = CurrencyManager::Instance()) counters->WaitFor(Object());
    if (coins != 0) Run(GetCurrencyAnimation(GetCoin, CoinTargetPosition));
    if (diamonds != 0) Run(GetCurrencyAnimation(GetDiamond, DiamondTargetPosition));
}

void SpawnGetItem::FlyStars(int quantity) {
    Run(GetItemAnimation(GetStar, StarTargetPosition, quantity));
}

Routine SpawnGetItem::GetCurrencyAnimation(Picture icon, Ref<SceneObject> target) {
    SoundBase::PlaySound(SoundBase::CoinGetAnimation);
    // Ten icons fly whether one coin or a thousand were given. Launching them takes about 0.2 s,
    // so the counters are told about one second after the start.
    co_await GetItemAnimation(icon, target, kIconsOfCurrency);
    co_await RealSeconds(kArriveSeconds);
    if (auto* counters = CurrencyManager::Instance()) counters->HaveArrived(Object());
}

Routine SpawnGetItem::GetItemAnimation(Picture icon, Ref<SceneObject> target, int quantity) {
    // For stars the quantity is the number of icons; with 0 nothing is launched.
    for (int i = 0; i < quantity; ++i) {
        Fly(icon, *target);
        co_await RealSeconds(kNextIconSeconds);
    }
}

void SpawnGetItem::Fly(const Picture& icon, const SceneObject& target) {
    Random& random = Random::Looks();
    const Rect box = SpawnContent->Box();
    SceneObject& flying = SpawnContent->AddChild("Icon");
    flying.SetPosition({random.Float(box.corner.x, box.End().x), random.Float(box.corner.y, box.End().y)});
    flying.SetSize({kIconSize, kIconSize});
    flying.SetScale(0);
    Image& image = flying.Add<Image>();
    image.picture = icon;
    Tween::Scale(flying, 1, 0.3f).Ease(Ease::OutBack).OnRealTime();
    // The icon grows until 0.3 s, rests until 1.1 s and flies until 1.6 s, fading out from 1.4 s
    // on. The target's position is read now, so a counter that moves later isn't followed.
    Tween::WorldPosition(flying, target.WorldPosition(), 0.5f).Delay(1.1f).Ease(Ease::InOutSine).OnRealTime();
    Tween::Alpha(image, 0, 0.2f).Delay(1.4f).OnRealTime();
}
