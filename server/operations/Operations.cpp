#include "server/operations/Operations.h"

#include <unordered_map>

namespace Server {

const Operation* FindOperation(std::string_view name) {
    static const auto operations = [] {
        std::unordered_map<std::string_view, const Operation*> byName;
        for (const auto family :
             {AccountOperations(),  BackupOperations(),  MasterDataOperations(),  WalletOperations(),
              LifeOperations(),     ItemOperations(),    RulerOperations(),       MonsterOperations(),
              GrowthOperations(),   RoomOperations(),    StageOperations(),       IdleOperations(),
              HeadHuntOperations(), RaidOperations(),    RaidHistoryOperations(), OrdealOperations(),
              ExchangeOperations(), DrawOperations(),    RewardVideoOperations(), RegaliaOperations(),
              ShopOperations(),     MissionOperations(), MailOperations(),        PatrolOperations()}) {
            for (const Operation& operation : family) byName.emplace(operation.name, &operation);
        }
        return byName;
    }();
    const auto found = operations.find(name);
    return found == operations.end() ? nullptr : found->second;
}

}  // namespace Server
