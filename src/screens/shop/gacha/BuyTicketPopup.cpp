/*
 * Shows the price of the missing tickets and passes the player's consent to the callback given to
 * Open. It takes no diamonds itself, and Btn_Yes leaves the window open.
 */
#include "screens/shop/gacha/BuyTicketPopup.h"

#include "core/art/TextColours.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Values.h"
#include "protocol/ReadCoinGachaCSV.h"

SCENE_COMPONENT(BuyTicketPopup, Panel, Content, GachaCostText, Discount, GachaOriginalPrice, GachaDiscountText, Btn_Yes,
                Btn_ClosePopup)

void BuyTicketPopup::Open(const Offer& offer, std::function<void()> accepted) {
    yes = std::move(accepted);
    Content->text = Terms::Fill("GachaScene/GachaScene_BuyTicketContent", "xx", std::to_string(offer.missing));
    GachaCostText->text = std::to_string(offer.Price());
    // A balance that just covers the price counts as affordable. The colour is only a hint, as
    // Btn_Yes runs the callback either way.
    GachaCostText->colour =
        offer.Price() <= DataStorageHandler::GetCurrencyDiamond() ? TextColours::kAffordable : TextColours::kTooDear;
    // The discount shows as soon as the ticket price differs from the full one.
    Discount->SetShown(offer.ticketPrice != ReadCoinGachaCSV::kFullPrice);
    GachaOriginalPrice->text = fmt::format(" {} ", offer.missing * ReadCoinGachaCSV::kFullPrice);
    GachaDiscountText->text =
        Terms::Fill("GachaScene/GachaScene_BuyTicket_Discount", "xx", std::to_string(offer.level));
    Object().SetShown(true);
    PopupMotion::Open(*Panel);
}

void BuyTicketPopup::Btn_Yes() {
    yes();
}

void BuyTicketPopup::Btn_ClosePopup() {
    PopupMotion::Close(*Panel, [this] { Object().SetShown(false); });
}
