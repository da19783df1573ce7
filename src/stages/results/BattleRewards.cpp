/*
 * Turns a battle's reply into stored totals and a list of what is new. Take reads the added
 * amounts into the Grant first, then stores the totals, and lives last from the Grant itself.
 * TakeMonsters stands apart and creates a monster for each usable record of a JSON list.
 */
#include "stages/results/BattleRewards.h"

#include "core/DataStorageHandler.h"
#include "core/ItemManager.h"
#include "core/LifeCalculateHandler.h"
#include "core/records/JsonConverter.h"
#include "net/ServerReply.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

constexpr int kLives = 97;
constexpr int kFirstTreasure = Treasure::kItemNumberOffset + 1;
constexpr int kLastTreasure = Treasure::kItemNumberOffset + 32;

/// How many of a treasure there are changes; how far it has been built doesn't.
void SetTreasureInfo(const std::string& totals) {
    for (const auto entry : Split(std::string_view(totals), ";")) {
        const auto values = Split(entry, ",");
        if (values.size() < 2) continue;
        const int item = Numbers::Int(values[0]);
        // The totals list other items too; only the 32 numbers after the offset are treasures.
        if (item < kFirstTreasure || item > kLastTreasure) continue;
        const int level = DataStorageHandler::GetTreasure(item - Treasure::kItemNumberOffset).Level;
        // The stored level is put behind the entry: a count of 5 at level 2 gives "item,5,2".
        DataStorageHandler::SetTreasureDynamicInfo(Treasure(fmt::format("{},{}", entry, level)));
    }
}

void AddLives(const Grant& grant) {
    LifeCalculateHandler* life = LifeCalculateHandler::Instance();
    for (const Grant::Item& item : grant.items)
        if (life && item.number == kLives) life->PHP_UpdateLifeInfo(item.quantity, 0);
}

}  // namespace

Grant BattleRewards::Take(const ServerReply& reply) {
    Grant grant;
    grant.AddItems(reply[3]);
    grant.AddCurrencies(reply[4]);
    grant.experience = Numbers::Int(reply[5]);

    // Stays open until Take returns, so it spans all the writes below. The experience has been
    // parsed by then: if that throws, nothing is stored.
    const Store::Transaction together(Store::Player());
    if (!reply[3].empty()) DataStorageHandler::ServerDataCheck_SetItemQuantity(reply[3], reply[8], true);
    DataStorageHandler::ServerDataCheck_SetCurrency(reply[4], reply[6], true);
    DataStorageHandler::ServerDataCheck_SetExp(reply[5], reply[7]);
    SetTreasureInfo(reply[8]);
    AddLives(grant);
    return grant;
}

std::vector<MonsterItem> BattleRewards::TakeMonsters(const std::string& json) {
    std::vector<MonsterItem> taken;
    if (json.empty()) return taken;
    for (const auto& record : JsonConverter::GetMonsterItemList(json)) {
        if (!record) continue;
        MonsterItem monster = *record;
        // A captive starts at level 1 with no skill points left or spent, whatever its record
        // says.
        monster.Level = 1;
        monster.RemainingSkillPoints = monster.LevelMaxLimit = 0;
        monster.UpgradedSkillPoints.clear();
        taken.push_back(*ItemManager::CreateMonsterItemInfo(std::move(monster)));
    }
    return taken;
}
