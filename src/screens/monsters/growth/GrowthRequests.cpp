/*
 * Sends the requests for levels, skills, hammers, merging and discarding, and stores the answers.
 * The Keep handlers take over the item or currency totals first and then change, add or remove
 * monsters through ItemManager, while refusals go to Message::ShowRefusal. Hammering and
 * discarding are sent for the window that asks and call it back; the others are sent for the
 * scene, so their results don't depend on an open window.
 */
#include "screens/monsters/growth/GrowthRequests.h"

#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "core/state/Monsters.h"
#include "core/state/Reconciliation.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "protocol/replies/Monsters.h"
#include "rewards/GetItemPopup.h"
#include "screens/monsters/MonsterSteps.h"
#include "screens/monsters/bag/MonsterInfoSceneManager.h"
#include "screens/monsters/bag/NewMonster.h"

using namespace DataStorageHandler;

namespace {

/// What the server changes in a monster that grows. Its health is this device's.
void TakeGrowth(std::string_view json) {
    const auto grown = JsonConverter::GetMonsterItem(json);
    const auto monster = grown ? GetMonsterItem(grown->BagIndex) : nullptr;
    // The place in the bag finds the monster, and IsSameAs makes sure that it is still the one
    // that was meant. If either fails, or the answer can't be read, nothing is copied.
    if (!monster || !grown->IsSameAs(*monster)) return Log::Error("The server answered with another monster");
    monster->Level = grown->Level;
    monster->LevelMaxLimit = grown->LevelMaxLimit;
    monster->PersonalNo = grown->PersonalNo;
    monster->SkillSerialNumbers = grown->SkillSerialNumbers;
    monster->SkillLevels = grown->SkillLevels;
    // This comes after the last field, so that whoever hears of the change reads a finished
    // record.
    ItemManager::UpdateMonsterItemInfo(monster);
}

void RemoveMonsters(const std::vector<ItemManager::Monster>& monsters) {
    for (const auto& monster : monsters) ItemManager::RemoveMonsterItemInfo(monster);
}

// Reads the amounts that were given, not the new totals, so the popup shows what this discard
// brought.
void ShowRefund(const ServerReply& reply) {
    Grant grant;
    grant.AddItems(reply[DiscardedMonsters::Items]);
    grant.AddCurrencies(reply[DiscardedMonsters::Currencies]);
    GetItemPopup::Show(std::move(grant));
}

std::string PlacesOf(const std::vector<ItemManager::Monster>& monsters) {
    std::vector<int> places;
    for (const auto& monster : monsters) places.push_back(monster->BagIndex);
    return Numbers::List(places);
}

std::string Number(int value) {
    return std::to_string(value);
}

/// The windows may be closed by then, but the scene sees what has come.
Component& Scene() {
    return *PopUpManager::Instance();
}

}  // namespace

// `add_level` is a number of steps and not the level to reach: going from 7 to 10 takes 3.
void GrowthRequests::PHP_SetMonsterLevel(const ItemManager::Monster& monster, int add_level) {
    ServerRequest(
        URLCommon::URL_SetMonsterLevel,
        {{"bag_index", Number(monster->BagIndex)}, {"add_level", Number(add_level)}, {"use_item_quantity", "0"}})
        .Once()
        .Keep([](const ServerReply& reply) {
            ServerDataCheck_SetItemQuantity(reply[LevelledMonster::Items], reply[LevelledMonster::ItemTotals], false);
            ServerDataCheck_SetCurrency(reply[LevelledMonster::Price], reply[LevelledMonster::CurrencyTotals], false);
            // The totals are stored before this, because the growth makes the levelling screen
            // compare its prices with what the player owns.
            TakeGrowth(reply[LevelledMonster::Monster]);
        })
        .Any(Message::ShowRefusal)
        .Send(Scene());
}

void GrowthRequests::HTTP_SetMonsterSkillLevelUp(const ItemManager::Monster& monster, int skill) {
    ServerRequest(URLCommon::URL_SetSkillLevelUp, {{"bag_index", Number(monster->BagIndex)},
                                                   {"skill_index", Number(skill + 1)},
                                                   {"add_level", "1"},
                                                   {"use_item", "0"}})
        .Once()
        .Keep([](const ServerReply& reply) {
            ServerDataCheck_SetItemQuantity(reply[MonstersForItems::Items], reply[MonstersForItems::ItemTotals], false);
            TakeGrowth(reply[MonstersForItems::Monsters]);
        })
        .Any(Message::ShowRefusal)
        .Send(Scene());
}

void GrowthRequests::PHP_UseHammerItem(Component& owner, const ItemManager::Monster& monster, int hammer,
                                       std::function<void()> done) {
    ServerRequest(URLCommon::URL_UseHammerItem, {{"item_id", Number(hammer)}, {"bag_index", Number(monster->BagIndex)}})
        .Once()
        .Keep([](const ServerReply& reply) {
            ServerDataCheck_SetItemQuantity(reply[HammeredMonster::Items], reply[HammeredMonster::ItemTotals], false);
            TakeGrowth(reply[HammeredMonster::Monster]);
        })
        .Any(Message::ShowRefusal)
        .Success([done = std::move(done)](const ServerReply&) { done(); })
        .Send(owner);
}

void GrowthRequests::PHP_MergeMonster(const ItemManager::Monster& monster, std::vector<ItemManager::Monster> materials,
                                      int newMonsterNo) {
    // The list is written before the monster joins the vector; otherwise it would be sent as a
    // material of its own merging.
    const std::string places = PlacesOf(materials);
    // From here on the vector holds all that will disappear: with three materials, four monsters
    // are removed.
    materials.push_back(monster);
    const auto keep = [gone = std::move(materials)](const ServerReply& reply) {
        ServerDataCheck_SetCurrency(reply[MergedMonster::Price], reply[MergedMonster::CurrencyTotals], false);
        const auto newMonster = JsonConverter::GetMonsterItem(reply[MergedMonster::Monster]);
        // This stands before RemoveMonsters, so an answer without a readable monster leaves the
        // old ones in the bag.
        if (!newMonster) throw std::runtime_error("the new monster can't be read");
        RemoveMonsters(gone);
        const ItemManager::Monster born = ItemManager::CreateMonsterItemInfo(*newMonster);
        MonsterInfoSceneManager::ShowMonsters();
        return born;
    };
    ServerRequest(
        URLCommon::URL_SetMonsterMerge,
        {{"bag_index", Number(monster->BagIndex)}, {"material_list", places}, {"monster_id", Number(newMonsterNo)}})
        .Once()
        .Any(Message::ShowRefusal)
        .Keep(keep, [](const ItemManager::Monster& born, const ServerReply&) { NewMonster::Show(born); })
        .Send(Scene());
}

void GrowthRequests::PHP_DeleteMonster(Component& owner, const std::vector<ItemManager::Monster>& monsters,
                                       std::function<void()> done) {
    std::vector<int> kinds;
    // The kinds are listed in the same order as the places, so the same position in both lists
    // means the same monster.
    for (const auto& monster : monsters) kinds.push_back(monster->MonsterNo);
    ServerRequest(URLCommon::URL_DeleteMonsterItem,
                  {{"bag_index", PlacesOf(monsters)}, {"monster_id", Numbers::List(kinds)}})
        .Once()
        .Keep([monsters](const ServerReply& reply) {
            ServerDataCheck_SetItemQuantity(reply[DiscardedMonsters::Items], reply[DiscardedMonsters::ItemTotals],
                                            true);
            ServerDataCheck_SetCurrency_Treasure(reply[DiscardedMonsters::Currencies],
                                                 reply[DiscardedMonsters::CurrencyTotals]);
            RemoveMonsters(monsters);
            MonsterInfoSceneManager::ShowMonsters();
            ShowRefund(reply);
            MonsterSteps::Taken().Raise(MonsterStep::Discarded);
        })
        .Any(Message::ShowRefusal)
        .Success([done = std::move(done)](const ServerReply&) {
            // MonsterDelete passes an empty function, and calling one would throw.
            if (done) done();
        })
        .Send(owner);
}
