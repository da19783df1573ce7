/*
 * Sorts the player's monsters into those a mode's stored layout uses and those still free. Placed
 * resolves the layout's entries to monster records, and its result is what Free takes away from
 * the whole bag. RecoveryRank gives a sort key by health.
 */
#include "rooms/Placement.h"

#include <algorithm>

#include "core/state/Items.h"
#include "core/state/Monsters.h"
#include "platform/Log.h"
#include "platform/text/Split.h"
#include "rooms/RoomLayout.h"
#include "rooms/StoredLayout.h"

Placement::Monsters Placement::Placed(GameStageMode mode) {
    Monsters placed;
    const StoredLayout& stored = *StoredLayout::Of(mode);
    for (int floor = 0; floor < DataStorageHandler::GetMaxFloor(); floor++)
        for (const std::string& entry : Split(stored.monsters(floor), ";")) {
            const auto occupant = RoomLayout::ReadOccupant(entry);
            if (occupant && occupant->IsNobody()) continue;
            auto monster = occupant ? DataStorageHandler::GetMonsterItem(occupant->BagIndex) : nullptr;
            if (monster && occupant->Is(*monster))
                placed.push_back(std::move(monster));
            else
                Log::Error("RoomInfo資料格式錯誤: {}", entry);
        }
    return placed;
}

Placement::Monsters Placement::Free(const Monsters& placed) {
    Monsters free = DataStorageHandler::GetAllMonsterItems();
    // Records with number 0 or bag index 0 are dropped as well, whether or not a layout names
    // them.
    std::erase_if(free, [&](const auto& monster) {
        return monster->MonsterNo == 0 || monster->BagIndex == 0 ||
               std::ranges::any_of(placed, [&](const auto& other) { return monster->IsSameAs(*other); });
    });
    return free;
}

// Full health gives 0. A rate of 0 with time remaining gives 1. The rest gives 2, which covers a
// rate of 0.5 and also a rate of 0 whose time has run out.
int Placement::RecoveryRank(const MonsterItem& monster) {
    if (monster.HealthPointRate == 1) return 0;
    return monster.HealthPointRate == 0 && monster.TimeRemaining > 0 ? 1 : 2;
}
