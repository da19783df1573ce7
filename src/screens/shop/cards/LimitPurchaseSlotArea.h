#pragma once

#include <vector>

#include "platform/assets/Templates.h"
#include "platform/ui/ScrollView.h"

struct ShopLimitInfo;

/// Packs side by side, one on each page.
class LimitPurchaseSlotArea : public Component {
public:
    Ref<ScrollView> Packs;
    TemplateName LimitItemSlot;
    /// Dots and arrows; a single pack needs none.
    Ref<SceneObject> Pages;
    Ref<SceneObject> PageDotContent;
    TemplateName PageDot;
    Ref<SceneObject> RightBtn;
    Ref<SceneObject> LeftBtn;

    void OnCreate() override;

    void SetPacks(const std::vector<ShopLimitInfo>& packs);
    void Btn_NextPage() { Packs->GlideToPage(Packs->Page() + 1); }
    void Btn_BackPage() { Packs->GlideToPage(Packs->Page() - 1); }

private:
    void ShowPage(int page);
};
