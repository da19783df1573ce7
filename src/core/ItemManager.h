#pragma once

#include <memory>
#include <vector>

#include "core/SingletonTool.h"
#include "core/records/MonsterItem.h"
#include "platform/object/Event.h"

struct BaseData;

/// The player's monsters as a scene works with them.
class ItemManager : public SingletonTool<ItemManager> {
public:
    using Monster = std::shared_ptr<MonsterItem>;

    /// In the order of the bag.
    std::vector<Monster> monster_items;
    /// The kind of each of them.
    std::vector<std::shared_ptr<BaseData>> baseDatas;

    /// A monster was changed: whoever stands for it takes the new record. It is the same monster when number and place
    /// in the bag are the same.
    static Event<const Monster&>& MonsterUpdated();

    /// The player has one more, or one less.
    static Event<const Monster&>& MonsterArrived();
    static Event<const Monster&>& MonsterLeft();

    void OnCreate() override;

    void LoadItemsFromLocalStore();
    void TurnMonsterItemToBaseData();

    // These also serve scenes without a manager.
    /// A new monster, full of health. It gets the usual skills when it has none.
    static Monster CreateMonsterItemInfo(MonsterItem monster);
    /// Stores a changed monster and tells everybody.
    static void UpdateMonsterItemInfo(const Monster& monster);
    /// It is the player's no longer.
    static void RemoveMonsterItemInfo(const Monster& monster);
};
