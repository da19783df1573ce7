#pragma once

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

    /// The counters count when the first ones arrive.
    void FlyCurrencies(int coins, int diamonds);
    void FlyStars(int quantity);

    void OnStart() override;

private:
    Routine GetCurrencyAnimation(Picture icon, Ref<SceneObject> target);
    Routine GetItemAnimation(Picture icon, Ref<SceneObject> target, int quantity);
    void Fly(const Picture& icon, const SceneObject& target);
};
