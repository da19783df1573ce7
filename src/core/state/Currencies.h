#pragma once

#include "platform/object/Event.h"

namespace DataStorageHandler {

/// How those who show coins and diamonds follow new totals.
enum class Counters { Jump, Count };

/// The server's totals.
void SetCurrencies(int coins, int diamonds, Counters counters = Counters::Jump);
/// Raised when both are stored.
Event<Counters>& CurrenciesStored();

}  // namespace DataStorageHandler
