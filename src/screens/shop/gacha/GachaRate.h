#pragma once

#include "core/SingletonTool.h"
#include "platform/draw/Text.h"
#include "platform/object/Event.h"

class RarityRates;

/// Tells the chances of the present level, and what a missing ticket costs.
class GachaRate : public SingletonTool<GachaRate> {
public:
    Ref<SceneObject> GachaRatePopup;
    Ref<SceneObject> Panel;
    Ref<Text> Title;
    Ref<RarityRates> Rates;
    Ref<Text> DiscountPriceTitle;
    Ref<Text> DiscountPrice;

    /// The player looks at the chances.
    Event<> Opened;
    Event<> Closed;

    void Open(int level, int ticketPrice);
    void Btn_ClosePopup();
};
