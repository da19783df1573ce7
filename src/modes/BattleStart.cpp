/*
 * Keeps a battle from starting without monsters; on true the caller must not go on.
 */
#include "modes/BattleStart.h"

#include <algorithm>

#include "core/popups/Message.h"
#include "platform/text/Terms.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"

bool BattleStart::RefuseWithoutMonsters(const IRoomManager& floors, std::string_view modeTerm) {
    // A manager without rooms counts as having no monsters.
    if (std::ranges::any_of(floors.Rooms(), [](const auto& room) { return room->IsMonsterExist(); })) return false;
    Message::Show(Terms::Fill("Popup/CannotStartBattle", "xx", Terms::Find(modeTerm)));
    return true;
}
