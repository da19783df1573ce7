/*
 * Keeps the scene's list of monsters in step with the store. Each change writes the store first,
 * then brings the list of the living manager up to date, if there is one, and raises its event
 * last, so that listeners find both changed.
 */
#include "core/ItemManager.h"

#include <algorithm>

#include "core/BaseDataLoadingHandler.h"
#include "core/state/Monsters.h"
#include "core/state/ServerTime.h"
#include "platform/object/ClassInfo.h"
#include "platform/store/Store.h"

SCENE_COMPONENT(ItemManager)

Event<const ItemManager::Monster&>& ItemManager::MonsterUpdated() {
    static Event<const Monster&> updated;
    return updated;
}

Event<const ItemManager::Monster&>& ItemManager::MonsterArrived() {
    static Event<const Monster&> arrived;
    return arrived;
}

Event<const ItemManager::Monster&>& ItemManager::MonsterLeft() {
    static Event<const Monster&> left;
    return left;
}

void ItemManager::OnCreate() {
    SingletonTool::OnCreate();
    // A second manager has just asked for its own scene object's removal and must not load
    // anything.
    if (IsInstance()) LoadItemsFromLocalStore();
}

void ItemManager::LoadItemsFromLocalStore() {
    monster_items = DataStorageHandler::GetAllMonsterItems();
}

void ItemManager::TurnMonsterItemToBaseData() {
    baseDatas.clear();
    const auto* kinds = BaseDataLoadingHandler::Instance();
    if (!kinds) return;
    // Entry i belongs to monster_items[i]. Loading or changing the monsters doesn't refill this
    // list, so it has to be run again afterwards.
    for (const auto& monster : monster_items) baseDatas.push_back(kinds->GetMonsterBaseData(monster->MonsterNo));
}

ItemManager::Monster ItemManager::CreateMonsterItemInfo(MonsterItem monster) {
    if (monster.SkillSerialNumbers.empty()) monster.SkillSerialNumbers = {21, 22, 23};
    if (monster.SkillLevels.empty()) monster.SkillLevels = {1, 1, 1};
    if (monster.UpgradedSkillPoints.empty()) monster.UpgradedSkillPoints = {20, 20, 20};
    monster.ObtainNo = monster.BagIndex;
    monster.HealthPointRate = 1;
    monster.TimeRemaining = 0;
    monster.RevivalDateTime = ServerTime::Now();

    // Lives until the function returns, so listeners of MonsterArrived still run within the
    // transaction.
    const Store::Transaction together(Store::Player());
    DataStorageHandler::SetMonsterItem(monster, true);
    // The mark rises by at least one: from 7, a monster at place 5 makes it 8, one at place 12
    // makes it 12.
    DataStorageHandler::SetMonsterItemsMaxBagIndex(
        std::max(DataStorageHandler::GetMonsterItemsMaxBagIndex() + 1, monster.BagIndex));
    auto created = std::make_shared<MonsterItem>(std::move(monster));
    if (auto* manager = Instance()) manager->monster_items.push_back(created);
    MonsterArrived().Raise(created);
    return created;
}

void ItemManager::UpdateMonsterItemInfo(const Monster& monster) {
    DataStorageHandler::SetMonsterItem(*monster, true);
    if (auto* manager = Instance()) manager->LoadItemsFromLocalStore();
    MonsterUpdated().Raise(monster);
}

// The list is searched by place in the bag, not by pointer, so another object for the same monster
// will do.
void ItemManager::RemoveMonsterItemInfo(const Monster& monster) {
    DataStorageHandler::RemoveMonsterItem(*monster);
    // Hundreds may leave at once: reading all others anew for each of them would take a second.
    if (auto* manager = Instance())
        std::erase_if(manager->monster_items,
                      [place = monster->BagIndex](const Monster& each) { return each->BagIndex == place; });
    MonsterLeft().Raise(monster);
}
