#pragma once

#include "missions/items/Grant.h"

class ServerReply;

/// What a battle has brought. Fields 3 to 8 of every battle's result: items, currencies and experience that were added,
/// then the totals of currencies, experience and items.
namespace BattleRewards {

/// Stores the totals and returns what is new. Throws when a number can't be read.
Grant Take(const ServerReply& reply);
/// The same with the monsters and heroes of fields 9 and 10, which only raids and hunts bring.
Grant TakeWithCaptives(const ServerReply& reply);

}  // namespace BattleRewards
