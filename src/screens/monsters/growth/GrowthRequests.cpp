#include "screens/monsters/growth/GrowthRequests.h"

#include "core/DataStorageHandler.h"
#include "core/popups/Message.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "home/RoomManager.h"
#include "net/ServerRequest.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "protocol/replies/Monsters.h"
#include "rewards/GetItemPopup.h"
#include "screens/monsters/bag/ItemBagManager.h"
#include "screens/monsters/bag/MonsterInfoSceneManager.h"

using namespace DataStorageHandler;

namespace {

/// What the server changes in a monster that grows. Its health is this device's.
void TakeGrowth(const ItemManager::Monster& monster, std::string_view json) {
    const auto grown = JsonConverter::GetMonsterItem(json);
    if (!grown || !grown->IsSameAs(*monster)) return Log::Error("The server answered with another monster");
    auto changed = std::make_shared<MonsterItem>(*monster);
    changed->Level = grown->Level;
    changed->LevelMaxLimit = grown->LevelMaxLimit;
    changed->PersonalNo = grown->PersonalNo;
    changed->SkillSerialNumbers = grown->SkillSerialNumbers;
    changed->SkillLevels = grown->SkillLevels;
    ItemManager::UpdateMonsterItemInfo(changed);
    if (auto* home = RoomManager::Instance(); home) home->UpdateRoomMonsterItemInfo(*changed);
}

void RemoveMonsters(const std::vector<ItemManager::Monster>& monsters) {
    for (const auto& monster : monsters) {
        if (auto* home = RoomManager::Instance()) home->RemoveRoomInfo(*monster);
        RemoveMonsterItem(*monster);
    }
}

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

/// The monsters change also when the box that asked for it is closed by then.
void Send(ServerRequest request, Component& owner, std::function<void(const ServerReply&)> keep,
          GrowthRequests::Handler done, GrowthRequests::Handler failed) {
    request.Keep(std::move(keep))
        .Any(Message::ShowRefusal)
        .Success([done = std::move(done)](const ServerReply&) { done(); })
        .Failure(std::move(failed))
        .Send(owner);
}

}  // namespace

void GrowthRequests::PHP_SetMonsterLevel(Component& owner, const ItemManager::Monster& monster, int add_level,
                                         Handler done, Handler failed) {
    const auto keep = [monster](const ServerReply& reply) {
        ServerDataCheck_SetItemQuantity(reply[LevelledMonster::Items], reply[LevelledMonster::ItemTotals], false);
        ServerDataCheck_SetCurrency(reply[LevelledMonster::Price], reply[LevelledMonster::CurrencyTotals], false);
        if (auto* bag = ItemBagManager::Instance()) bag->SetItemSlot();
        TakeGrowth(monster, reply[LevelledMonster::Monster]);
    };
    Send(ServerRequest(
             URLCommon::URL_SetMonsterLevel,
             {{"bag_index", Number(monster->BagIndex)}, {"add_level", Number(add_level)}, {"use_item_quantity", "0"}}),
         owner, keep, std::move(done), std::move(failed));
}

void GrowthRequests::HTTP_SetMonsterSkillLevelUp(Component& owner, const ItemManager::Monster& monster, int skill,
                                                 Handler done, Handler failed) {
    const auto keep = [monster](const ServerReply& reply) {
        ServerDataCheck_SetItemQuantity(reply[MonstersForItems::Items], reply[MonstersForItems::ItemTotals], false);
        TakeGrowth(monster, reply[MonstersForItems::Monsters]);
    };
    Send(ServerRequest(URLCommon::URL_SetSkillLevelUp, {{"bag_index", Number(monster->BagIndex)},
                                                        {"skill_index", Number(skill + 1)},
                                                        {"add_level", "1"},
                                                        {"use_item", "0"}}),
         owner, keep, std::move(done), std::move(failed));
}

void GrowthRequests::PHP_UseHammerItem(Component& owner, const ItemManager::Monster& monster, int hammer, Handler done,
                                       Handler failed) {
    const auto keep = [monster](const ServerReply& reply) {
        ServerDataCheck_SetItemQuantity(reply[HammeredMonster::Items], reply[HammeredMonster::ItemTotals], false);
        TakeGrowth(monster, reply[HammeredMonster::Monster]);
    };
    Send(ServerRequest(URLCommon::URL_UseHammerItem,
                       {{"item_id", Number(hammer)}, {"bag_index", Number(monster->BagIndex)}}),
         owner, keep, std::move(done), std::move(failed));
}

void GrowthRequests::PHP_MergeMonster(Component& owner, const ItemManager::Monster& monster,
                                      std::vector<ItemManager::Monster> materials, int newMonsterNo,
                                      std::function<void(const ItemManager::Monster&)> done, Handler failed) {
    const std::string places = PlacesOf(materials);
    materials.push_back(monster);
    const auto keep = [gone = std::move(materials)](const ServerReply& reply) {
        ServerDataCheck_SetCurrency(reply[MergedMonster::Price], reply[MergedMonster::CurrencyTotals], false);
        const auto newMonster = JsonConverter::GetMonsterItem(reply[MergedMonster::Monster]);
        if (!newMonster) throw std::runtime_error("the new monster can't be read");
        RemoveMonsters(gone);
        const ItemManager::Monster born = ItemManager::CreateMonsterItemInfo(*newMonster);
        MonsterInfoSceneManager::ShowMonsters();
        return born;
    };
    ServerRequest(
        URLCommon::URL_SetMonsterMerge,
        {{"bag_index", Number(monster->BagIndex)}, {"material_list", places}, {"monster_id", Number(newMonsterNo)}})
        .Any(Message::ShowRefusal)
        .Keep(keep, [done = std::move(done)](const ItemManager::Monster& born, const ServerReply&) { done(born); })
        .Failure(std::move(failed))
        .Send(owner);
}

void GrowthRequests::PHP_DeleteMonster(Component& owner, std::vector<ItemManager::Monster> monsters, Handler done,
                                       Handler failed) {
    std::vector<int> kinds;
    for (const auto& monster : monsters) kinds.push_back(monster->MonsterNo);
    const std::string places = PlacesOf(monsters);
    const auto keep = [monsters = std::move(monsters)](const ServerReply& reply) {
        ServerDataCheck_SetItemQuantity(reply[DiscardedMonsters::Items], reply[DiscardedMonsters::ItemTotals], true);
        ServerDataCheck_SetCurrency_Treasure(reply[DiscardedMonsters::Currencies],
                                             reply[DiscardedMonsters::CurrencyTotals]);
        RemoveMonsters(monsters);
        MonsterInfoSceneManager::ShowMonsters();
        ShowRefund(reply);
    };
    Send(ServerRequest(URLCommon::URL_DeleteMonsterItem, {{"bag_index", places}, {"monster_id", Numbers::List(kinds)}}),
         owner, keep, std::move(done), std::move(failed));
}
