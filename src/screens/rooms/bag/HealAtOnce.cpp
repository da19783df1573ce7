// Healing items: a monster needn't rest.

#include "core/popups/Message.h"
#include "core/records/JsonConverter.h"
#include "core/state/Monsters.h"
#include "core/state/Reconciliation.h"
#include "core/state/ServerTime.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Log.h"
#include "platform/store/Store.h"
#include "platform/text/Numbers.h"
#include "protocol/MonsterCare.h"
#include "protocol/replies/Monsters.h"
#include "screens/rooms/bag/FloatingBagManager.h"

// Heals the stored records first and asks the server afterwards; the answer then overwrites them
// with the server's own monsters and item counts. An empty list, or a heal request still on its
// way, ends the call without running `action`.
void FloatingBagManager::PHP_SetMonsterItemListHPFull(const Placement::Monsters& monster_item_list, int item_id,
                                                      std::function<void()> action) {
    // Two thumbs open two questions.
    if (monster_item_list.empty() || ServerRequest::IsOut(URLCommon::URL_SetOnlineMonsterHPFull)) return;
    // Any other item id returns here, before a record is changed or a request goes out.
    if (item_id != MonsterCare::kHealMany && item_id != MonsterCare::kHealOne)
        return Log::Error("使用了無效的物品ID，因此不處理任何資料上的改動 SetMonsterItemListHPFull() => item_id = {}",
                          item_id);
    // A list of two or more is turned down whole, not cut to its first monster.
    if (item_id == MonsterCare::kHealOne && monster_item_list.size() > 1)
        return Log::Error("使用了只能恢復單一一隻魔物的物品「まかない」 SetMonsterItemListHPFull() => Count = {}",
                          monster_item_list.size());
    // They are well from now on: if the program ends before the answer, the next start only asks again.
    const Store::Transaction together(Store::Player());
    // Collects who was healed here, so that the request names the same monsters.
    std::vector<int> bagIndexes;
    for (const auto& monster : monster_item_list) {
        if (monster->BagIndex == 0) continue;
        bagIndexes.push_back(monster->BagIndex);
        // Works on a copy: the entries of the list are what the failure branch stores again, so
        // the healed values must not be written into them.
        MonsterItem healed = *monster;
        // The rate is a share of the maximum, so 1 is full health.
        healed.HealthPointRate = 1;
        healed.RevivalDateTime = ServerTime::Now();
        DataStorageHandler::SetMonsterItem(healed, true);
    }
    ServerRequest(URLCommon::URL_SetOnlineMonsterHPFull,
                  {{"bag_index_list", Numbers::List(bagIndexes)}, {"item_id", std::to_string(item_id)}})
        .Once()
        .Lasting()
        .Keep([](const ServerReply& reply) {
            // What the server sends replaces the healing assumed above; empty entries are passed
            // over.
            for (const auto& monster : JsonConverter::GetMonsterItemList(reply[MonstersForItems::Monsters]))
                if (monster) DataStorageHandler::SetMonsterItem(*monster, true);
            DataStorageHandler::ServerDataCheck_SetItemQuantity(reply[MonstersForItems::Items],
                                                                reply[MonstersForItems::ItemTotals], false);
        })
        .Any(Message::ShowRefusal)
        .Failure([monster_item_list] {
            // Stores the records as the caller handed them in, in place of the healed copies.
            for (const auto& monster : monster_item_list) DataStorageHandler::SetMonsterItem(*monster, true);
        })
        .Success([action = std::move(action)](const ServerReply&) {
            // `action` may be empty, and it runs on success alone, so a caller can't count on it
            // to unlock something.
            if (action) action();
        })
        .Send(*this);
}
