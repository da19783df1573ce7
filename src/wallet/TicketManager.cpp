/*
 * Ties each kind of ticket to the item that stores its quantity and to the event that reports it.
 * Set stores before it raises the event, so a listener that reads the storage finds the new
 * number. LoadTicketLocalData raises the events of the whole table from what is stored; the
 * manager keeps no quantities itself.
 */
#include "wallet/TicketManager.h"

#include "core/state/Items.h"
#include "platform/object/ClassInfo.h"
#include "protocol/ItemNumbers.h"

SCENE_COMPONENT(TicketManager)

namespace {

struct Ticket {
    TicketType type;
    int item;
    // A pointer to a member, so the constant table can serve whichever manager applies it with
    // this->*.
    TicketManager::Changed TicketManager::* changed;
};

constexpr Ticket kTickets[] = {
    {TicketType::COINGACHATICKET, ItemNumbers::kCoinDrawTicket, &TicketManager::CoinGachaTicketChanged},
    {TicketType::DIAMONDGACHATICKET, ItemNumbers::kDrawTicket, &TicketManager::DiamondGachaTicketChanged},
    {TicketType::HUNTINGTICKET, ItemNumbers::kHuntingTicket, &TicketManager::HuntingTicketChanged},
    {TicketType::PVPTICKET, ItemNumbers::kRaidTicket, &TicketManager::PvpTicketChanged},
    {TicketType::TALENTITEM, ItemNumbers::kTalentStar, &TicketManager::TalentItemChanged},
};

const Ticket* Find(TicketType type) {
    const auto found = std::ranges::find(kTickets, type, &Ticket::type);
    return found == std::end(kTickets) ? nullptr : found;
}

}  // namespace

void TicketManager::Set(TicketType type, int quantity) {
    // Never null here: the callers are the setters in the class, and their kinds all stand in
    // kTickets.
    const auto* ticket = Find(type);
    DataStorageHandler::SetItemValue(ticket->item, quantity);
    (this->*ticket->changed).Raise({type, quantity});
}

void TicketManager::LoadTicketLocalData() {
    const auto items = DataStorageHandler::GetItemDictionary();
    for (const auto& ticket : kTickets) {
        // An item missing from the dictionary is reported as 0.
        const auto found = items.find(ticket.item);
        (this->*ticket.changed).Raise({ticket.type, found == items.end() ? 0 : found->second});
    }
}

int TicketManager::GetTicketsQuantity(int itemId) const {
    return DataStorageHandler::GetItemValue(itemId);
}

TicketManager::Changed* TicketManager::ChangedEvent(TicketType type) {
    const auto* ticket = Find(type);
    return ticket ? &(this->*ticket->changed) : nullptr;
}
