#pragma once

#include <string_view>

/// Replies carry what changed and the totals after it, each a field with ";" between its entries. The server's totals
/// are stored; that they differ from what this device expected is only logged. `plus` says whether the change was a
/// gain or a cost. A field that can't be read is logged and changes nothing.
namespace DataStorageHandler {

/// Changes: coins;diamonds. Totals: anything;coins;diamonds.
void ServerDataCheck_SetCurrency(std::string_view changes, std::string_view totals, bool plus);
/// The same, and the player sees the numbers count to the totals.
void ServerDataCheck_SetCurrency_Treasure(std::string_view changes, std::string_view totals);

/// The ruler's experience.
void ServerDataCheck_SetExp(std::string_view gain, std::string_view total);

/// Entries: item,quantity. A feature that is new to the player gets its animation.
void ServerDataCheck_SetItemQuantity(std::string_view changes, std::string_view totals, bool plus);
/// Entries: kind,number,quantity. Kind 1 are items, kind 2 the stars of the missions.
void ServerDataCheck_SetRewardItemQuantity(std::string_view changes, std::string_view totals, bool plus);
/// Entries: hero,quantity. Only compares.
void ServerDataCheck_SetHero(std::string_view changes, std::string_view totals);

}  // namespace DataStorageHandler
