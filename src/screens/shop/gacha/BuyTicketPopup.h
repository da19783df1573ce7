/*
 * Declares the window and the Offer it is opened with.
 */
#pragma once

#include <functional>

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// Offers diamonds for missing tickets.
class BuyTicketPopup : public Component {
public:
    Ref<SceneObject> Panel;
    Ref<Text> Content;
    Ref<Text> GachaCostText;
    // Only with a discount
    Ref<SceneObject> Discount;
    Ref<Text> GachaOriginalPrice;
    Ref<Text> GachaDiscountText;

    struct Offer {
        int missing = 0;
        int ticketPrice = 0;
        int level = 1;
        // Three missing tickets at 250 each cost 750.
        int Price() const { return missing * ticketPrice; }
    };
    void Open(const Offer& offer, std::function<void()> accepted);

    void Btn_Yes();
    void Btn_ClosePopup();

private:
    // Replaced by each Open. It is empty before the first one, and calling it then would throw.
    std::function<void()> yes;
};
