#pragma once

#include "rewards/LoadingLabel.h"
#include "wallet/CurrencyManager.h"

/// Shows the coins or the diamonds on its object's text.
class CurrencyUI : public LoadingLabel {
public:
    CurrencyType currencyType{};

    /// "99999", "123.5K", "1.2M"
    static std::string QuantityText(int quantity);

protected:
    void Subscribe() override;
    void AskAgain() override;
};
