/*
 * Keeps a label in step with one currency by subscribing to the manager's event for it and writing
 * each new amount in short form.
 */
#include "rewards/CurrencyUI.h"

#include "platform/object/ClassInfo.h"
#include "platform/text/Numbers.h"

SCENE_COMPONENT(CurrencyUI, currencyType)

std::string CurrencyUI::QuantityText(int quantity) {
    if (quantity < 100'000) return std::to_string(quantity);
    if (quantity < 1'000'000) return Numbers::OneDecimalAtMost(static_cast<float>(quantity) / 1000) + "K";
    // The int division comes first: 1,234,567 becomes 1234, then 1.234. It leaves at most
    // 2,147,483, which a float holds exactly.
    return Numbers::OneDecimalAtMost(static_cast<float>(quantity / 1000) / 1000) + "M";
}

void CurrencyUI::Subscribe() {
    auto* manager = CurrencyManager::Instance();
    if (!manager || currencyType == CurrencyType::NONE) return;
    // Whatever isn't COIN counts as diamonds here, so a further currency would need a case of its
    // own.
    auto& changed = currencyType == CurrencyType::COIN ? manager->CoinChanged : manager->DiamondChanged;
    changed.Subscribe(*this, [this](const CurrencyChangedEventArgs& args) { Show(QuantityText(args.Currency)); });
}

void CurrencyUI::AskAgain() {
    if (auto* manager = CurrencyManager::Instance()) manager->LoadCurrencyLocalData();
}
