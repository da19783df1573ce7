/*
 * Gathers the operations of all families into one map by name and looks them up there. The map is
 * built at the first call and kept. It holds pointers to the operations, so the families must
 * return tables that live as long as the program.
 */
#include "server/operations/Operations.h"

#include <fmt/format.h>

#include <stdexcept>

namespace Server {

const std::map<std::string_view, const Operation*>& AllOperations() {
    static const auto operations = [] {
        std::map<std::string_view, const Operation*> byName;
        for (const auto family :
             {AccountOperations(),  BackupOperations(),  MasterDataOperations(),  WalletOperations(),
              LifeOperations(),     ItemOperations(),    RulerOperations(),       MonsterOperations(),
              GrowthOperations(),   RoomOperations(),    StageOperations(),       IdleOperations(),
              HeadHuntOperations(), RaidOperations(),    RaidHistoryOperations(), OrdealOperations(),
              ExchangeOperations(), DrawOperations(),    RewardVideoOperations(), RegaliaOperations(),
              ShopOperations(),     MissionOperations(), MailOperations(),        PatrolOperations()}) {
            // A name that is already taken makes emplace fail, and throwing keeps one operation
            // from silently hiding another. The map then stays unbuilt, and the next call tries
            // again.
            for (const Operation& operation : family)
                if (!byName.emplace(operation.name, &operation).second)
                    throw std::logic_error(fmt::format("two operations are called {}", operation.name));
        }
        return byName;
    }();
    return operations;
}

const Operation* FindOperation(std::string_view name) {
    const auto found = AllOperations().find(name);
    return found == AllOperations().end() ? nullptr : found->second;
}

}  // namespace Server
