#pragma once

#include <functional>

#include "platform/draw/Picture.h"
#include "platform/object/SceneObject.h"

/// Scatters coins, diamonds or stars and lets them fly to the counter that they belong to. It removes itself.
class SpawnGetItem : public Component {
public:
    Picture GetCoin;
    Picture GetDiamond;
    Picture GetStar;
    Ref<SceneObject> CoinTargetPosition;
    Ref<SceneObject> DiamondTargetPosition;
    Ref<SceneObject> StarTargetPosition;
    /// Where they appear.
    Ref<SceneObject> SpawnContent;

    /// Above everything else that is open.
    static SpawnGetItem& Create();

    /// Coins first, diamonds, or both: `begin` runs at once, `arrive` when the first ones come to the counter. Without
    /// either nothing happens.
    void FlyCurrencies(int coins, int diamonds, std::function<void()> begin, std::function<void()> arrive);
    void FlyStars(int quantity);

    void OnStart() override;

private:
    Routine GetCurrencyAnimation(Picture icon, Ref<SceneObject> target, std::function<void()> first,
                                 std::function<void()> last);
    Routine GetItemAnimation(Picture icon, Ref<SceneObject> target, int quantity);
    void Fly(const Picture& icon, const SceneObject& target);
};
