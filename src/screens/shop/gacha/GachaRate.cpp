/*
 * Fills a popup with the chances of a level and the price of a ticket, then shows it and raises
 * Opened.
 */
#include "screens/shop/gacha/GachaRate.h"

#include "core/popups/PopupMotion.h"
#include "screens/shop/gacha/RarityRates.h"

SCENE_COMPONENT(GachaRate, GachaRatePopup, Panel, Title, Rates, DiscountPriceTitle, DiscountPrice, Btn_ClosePopup)

void GachaRate::Open(int level, int ticketPrice) {
    Title->text = Terms::Find("GachaScene/GachaScene_GachaLevelTitle") + std::to_string(level);
    Rates->Show(level);
    DiscountPriceTitle->text = Terms::Fill("GachaScene/GachaScene_BuyTicket_Discount", "xx", std::to_string(level));
    DiscountPrice->text = std::to_string(ticketPrice);
    GachaRatePopup->SetShown(true);
    PopupMotion::Open(*Panel);
    Opened.Raise();
}

void GachaRate::Btn_ClosePopup() {
    // Closed is raised after the motion has ended and the popup is hidden, so listeners find it
    // gone.
    PopupMotion::Close(*Panel, [this] {
        GachaRatePopup->SetShown(false);
        Closed.Raise();
    });
}
