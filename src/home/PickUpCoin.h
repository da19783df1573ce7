#pragma once

#include "core/SingletonTool.h"
#include "platform/draw/Image.h"

/// Coins that are found in the dungeon: they burst out where they lay, fly to the coin counter and make it flash.
class PickUpCoin : public SingletonTool<PickUpCoin> {
public:
    /// What they fly to.
    Ref<SceneObject> CoinIcon;
    Ref<Image> CoinIcon_FlashLight1;
    Ref<Image> CoinIcon_FlashLight2;

    /// From a place in the dungeon. The counters count when they arrive.
    void PickupCoin(Vec2 place);

private:
    Routine PickUp(Vec2 place);
    void Burst(SceneObject& effect) const;
    void Flash();
};
