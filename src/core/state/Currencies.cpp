/*
 * Stores both totals before raising one event, so that its listeners can read the new pair
 * together.
 */
#include "core/state/Currencies.h"

#include "core/state/Values.h"

void DataStorageHandler::SetCurrencies(int coins, int diamonds, Counters counters) {
    SetCurrencyCoin(coins);
    SetCurrencyDiamond(diamonds);
    CurrenciesStored().Raise(counters);
}

Event<DataStorageHandler::Counters>& DataStorageHandler::CurrenciesStored() {
    static Event<Counters> event;
    return event;
}
