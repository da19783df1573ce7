#pragma once

#include <cstdint>

#include "core/SingletonTool.h"
#include "platform/object/Event.h"

enum class TicketType : std::int32_t {
    NONE,
    COINGACHATICKET,
    DIAMONDGACHATICKET,
    HUNTINGTICKET,
    PVPTICKET,
    TALENTITEM,
};

struct TicketChangedEventArgs {
    TicketType Type;
    int Quantity;
};

/// Tells the labels how many tickets the player has. Tickets are items; their quantities stand with all others.
class TicketManager : public SingletonTool<TicketManager> {
public:
    using Changed = Event<const TicketChangedEventArgs&>;

    Changed CoinGachaTicketChanged;
    Changed DiamondGachaTicketChanged;
    Changed HuntingTicketChanged;
    Changed PvpTicketChanged;
    Changed TalentItemChanged;

    void SetCoinGachaTicket(int quantity) { Set(TicketType::COINGACHATICKET, quantity); }
    void SetDiamondGachaTicket(int quantity) { Set(TicketType::DIAMONDGACHATICKET, quantity); }
    void SetHuntingTicket(int quantity) { Set(TicketType::HUNTINGTICKET, quantity); }
    void SetPvpTicket(int quantity) { Set(TicketType::PVPTICKET, quantity); }
    void SetTalentItem(int quantity) { Set(TicketType::TALENTITEM, quantity); }

    /// Tells all labels what is stored.
    void LoadTicketLocalData();
    int GetTicketsQuantity(int itemId) const;

    /// None for the kind NONE.
    Changed* ChangedEvent(TicketType type);

private:
    void Set(TicketType type, int quantity);
};
