#pragma once

#include "platform/assets/Templates.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "shop/catalogue/ShopInfo.h"

/// The card of a pack: its picture, what it holds, and the button that buys it at once.
class LimitPurchaseSlot : public Component {
public:
    Ref<Image> LimitItemImage;
    /// Who recommends it; only on packs that are always there.
    Ref<Image> Jii_DruvanImage;
    Ref<Text> PackName;
    Ref<Text> PirceText;
    Ref<Text> PackEndTime;
    Ref<SceneObject> BeginnerLimit;
    Ref<SceneObject> GetItemContent;
    TemplateName GetItem;

    void SetPack(const ShopLimitInfo& newPack);
    void Btn_Buy();

private:
    void SetTimeLimitPurchaseItem();
    void SetLimitPurchaseItem();

    ShopLimitInfo pack;
};

namespace PackTexts {

std::string Name(const ShopLimitInfo& pack);
/// When the sale ends, in the game's own time; empty when the server's text isn't a moment.
std::string EndTime(std::string_view endTime);

}  // namespace PackTexts
