/*
 * Builds a page and a dot for each pack, then keeps dots and arrows in step with the scroll view.
 * Each move of the view leads to ShowPage, which takes the number of dots for the number of pages.
 */
#include "screens/shop/cards/LimitPurchaseSlotArea.h"

#include "screens/shop/cards/LimitPurchaseSlot.h"

SCENE_COMPONENT(LimitPurchaseSlotArea, Packs, LimitItemSlot, Pages, PageDotContent, PageDot, RightBtn, LeftBtn,
                Btn_NextPage, Btn_BackPage)

void LimitPurchaseSlotArea::OnCreate() {
    Packs->moved.Subscribe(*this, [this](Vec2) { ShowPage(Packs->Page()); });
}

void LimitPurchaseSlotArea::SetPacks(const std::vector<ShopLimitInfo>& packs) {
    for (const ShopLimitInfo& pack : packs) {
        LimitItemSlot.Create(*Packs->content).Get<LimitPurchaseSlot>()->SetPack(pack);
        PageDot.Create(*PageDotContent);
    }
    Pages->SetShown(packs.size() > 1);
    ShowPage(0);
}

void LimitPurchaseSlotArea::ShowPage(int page) {
    for (SceneObject* dot : PageDotContent->Children()) dot->Find("On")->SetShown(dot->SiblingIndex() == page);
    LeftBtn->SetShown(page > 0);
    // With three dots the arrow shows on pages 0 and 1, but not on 2.
    RightBtn->SetShown(page < PageDotContent->ChildCount() - 1);
}
