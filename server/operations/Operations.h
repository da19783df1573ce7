/*
 * Declares the lookup of operations by name and the families from which it is gathered. A new
 * family needs its declaration here and its place in the list inside AllOperations; without the
 * latter its operations are never found. Its table has to outlive the call that returns it, since
 * pointers into it are kept and handed out by FindOperation. Names must differ across all
 * families, not just within one, or building the map throws.
 */
#pragma once

#include <map>
#include <span>
#include <string_view>

#include "server/requests/Operation.h"

namespace Server {

/// By their names.
const std::map<std::string_view, const Operation*>& AllOperations();
/// None when the server knows no operation of this name.
const Operation* FindOperation(std::string_view name);

// The families, each in the file of its name.
std::span<const Operation> AccountOperations();
std::span<const Operation> BackupOperations();
std::span<const Operation> MasterDataOperations();
std::span<const Operation> WalletOperations();
std::span<const Operation> LifeOperations();
std::span<const Operation> ItemOperations();
std::span<const Operation> RulerOperations();
std::span<const Operation> MonsterOperations();
std::span<const Operation> GrowthOperations();
std::span<const Operation> RoomOperations();
std::span<const Operation> StageOperations();
std::span<const Operation> IdleOperations();
std::span<const Operation> HeadHuntOperations();
std::span<const Operation> RaidOperations();
std::span<const Operation> RaidHistoryOperations();
std::span<const Operation> OrdealOperations();
std::span<const Operation> ExchangeOperations();
std::span<const Operation> DrawOperations();
std::span<const Operation> RewardVideoOperations();
std::span<const Operation> RegaliaOperations();
std::span<const Operation> ShopOperations();
std::span<const Operation> MissionOperations();
std::span<const Operation> MailOperations();
std::span<const Operation> PatrolOperations();

}  // namespace Server
