/*
 * Gives a mode its first layout when nobody stands on any of its floors. The player's monsters are
 * written to floor 0 in the order of the bag's list, and nothing is changed if a single place is
 * taken.
 */
#include "rooms/FirstLayout.h"

#include <algorithm>

#include "core/DataStorageHandler.h"
#include "core/records/MonsterItem.h"
#include "platform/text/Split.h"
#include "rooms/RoomLayout.h"
#include "rooms/StoredLayout.h"

namespace {

bool IsAnybodyIn(const std::string& layout) {
    return std::ranges::any_of(Split(std::string_view(layout), ";"), [](std::string_view entry) {
        const auto occupant = RoomLayout::ReadOccupant(entry);
        // An entry whose monster the player no longer has counts as empty.
        return occupant && !occupant->IsNobody() && DataStorageHandler::GetMonsterItem(occupant->BagIndex);
    });
}

}  // namespace

void FillEmptyLayout(GameStageMode mode) {
    const StoredLayout& stored = *StoredLayout::Of(mode);
    for (int floor = 0; floor < DataStorageHandler::GetMaxFloor(); floor++)
        if (IsAnybodyIn(stored.monsters(floor))) return;
    std::string layout(DataStorageHandler::kEmptyRoomMonsterInfo);
    int position = 0;
    // Each step works on the layout that the last one returned: the first monster takes position
    // 0, the second position 1.
    for (const auto& monster : DataStorageHandler::GetAllMonsterItems())
        layout = RoomLayout::WithEntry(layout, position++, RoomLayout::Entry(*monster));
    stored.setMonsters(0, layout);
    // Stand bases with stored positions keep them.
    if (stored.positions(0).empty()) stored.setPositions(0, DataStorageHandler::DefaultStandBasePositions(0));
}
