#pragma once

#include "rewards/LoadingLabel.h"
#include "wallet/TicketManager.h"

/// Shows on its object's text how many tickets of a kind the player has.
class TicketUI : public LoadingLabel {
public:
    TicketType ticketType{};

protected:
    void Subscribe() override;
    void AskAgain() override;
};
