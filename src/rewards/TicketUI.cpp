/*
 * Feeds the label from the ticket manager: each change event of its ticket type replaces the text
 * with the new quantity.
 */
#include "rewards/TicketUI.h"

#include "platform/object/ClassInfo.h"

SCENE_COMPONENT(TicketUI, ticketType)

void TicketUI::Subscribe() {
    auto* manager = TicketManager::Instance();
    auto* changed = manager ? manager->ChangedEvent(ticketType) : nullptr;
    // Without a manager or an event the placeholder stays.
    if (!changed) return;
    changed->Subscribe(*this, [this](const TicketChangedEventArgs& args) { Show(std::to_string(args.Quantity)); });
}

void TicketUI::AskAgain() {
    if (auto* manager = TicketManager::Instance()) manager->LoadTicketLocalData();
}
