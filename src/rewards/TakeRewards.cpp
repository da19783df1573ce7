/*
 * Takes rewards from replies to two places: the changes go into the Grant that is shown, the
 * totals into the stored data. Items also hands its totals to Treasures, which picks out the
 * treasures among them.
 */
#include "rewards/TakeRewards.h"

#include <fmt/format.h>

#include "core/ItemManager.h"
#include "core/records/Amounts.h"
#include "core/records/JsonConverter.h"
#include "core/state/Heroes.h"
#include "core/state/Items.h"
#include "core/state/Reconciliation.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "rewards/Grant.h"

namespace {

constexpr int kFirstTreasure = ItemNumbers::kTreasures + 1;
constexpr int kLastTreasure = ItemNumbers::kTreasures + ItemNumbers::kTreasureKinds;

}  // namespace

void TakeRewards::Currencies(Grant& grant, std::string_view changes, std::string_view totals) {
    // The changes are parsed first, so a number that can't be read throws before the totals are
    // stored.
    grant.AddCurrencies(changes);
    DataStorageHandler::ServerDataCheck_SetCurrency_Treasure(changes, totals);
}

void TakeRewards::Items(Grant& grant, std::string_view changes, std::string_view totals) {
    grant.AddItems(changes);
    DataStorageHandler::ServerDataCheck_SetItemQuantity(changes, totals, true);
    Treasures(totals);
}

void TakeRewards::Treasures(std::string_view itemTotals) {
    for (const auto entry : Split(itemTotals, ";")) {
        // Item and total, which some lists put behind a kind.
        const auto values = Split(entry, ",");
        if (values.size() < 2) continue;
        // Counted from the end, so "7,30" and "1,7,30" both mean item 7 with a total of 30.
        const int item = Numbers::Int(values[values.size() - 2]);
        if (item < kFirstTreasure || item > kLastTreasure) continue;
        // The treasure's record is written as a whole from item, total and level, so the stored
        // level has to be read and put back.
        const int level = DataStorageHandler::GetTreasure(item - ItemNumbers::kTreasures).Level;
        DataStorageHandler::SetTreasureDynamicInfo(Treasure(fmt::format("{},{},{}", item, values.back(), level)));
    }
}

std::vector<MonsterItem> TakeRewards::Monsters(const std::string& json) {
    std::vector<MonsterItem> taken;
    if (json.empty()) return taken;
    for (const auto& record : JsonConverter::GetMonsterItemList(json)) {
        if (!record) continue;
        MonsterItem monster = *record;
        // The level, skill points and level limit that the record brings are dropped; its other
        // fields are kept.
        monster.Level = 1;
        monster.RemainingSkillPoints = monster.LevelMaxLimit = 0;
        monster.UpgradedSkillPoints.clear();
        taken.push_back(*ItemManager::CreateMonsterItemInfo(std::move(monster)));
    }
    return taken;
}

void TakeRewards::Presents(Grant& grant, const std::string& json) {
    // Replaces the grant's monsters rather than adding to them. The grant's items must be in place
    // before this call, because only those present now are searched for shards.
    grant.monsters = Monsters(json);
    std::erase_if(grant.items, [](const Grant::Item& item) {
        // Shards go only if their quantity makes a whole monster; stars stay, whatever their
        // number.
        return item.type == MissionRewardType::Item && ItemNumbers::WholeMonster(item.number, item.quantity) != 0;
    });
}

void TakeRewards::Heroes(std::string_view totals) {
    for (const auto& [hero, quantity] : ReadAmounts(totals)) DataStorageHandler::SetNewEnemyQuantity(hero, quantity);
}
