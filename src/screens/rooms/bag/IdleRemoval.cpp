/*
 * Takes the health a monster has at the moment it leaves, starts its recovery on this device and
 * reports it to the server. SendToRest does the whole of this for a monster pushed out of its
 * place, while Request is the report alone, for a caller that goes on in `then`. The records in
 * the server's answer replace the stored ones.
 */
#include "screens/rooms/bag/IdleRemoval.h"

#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "core/records/JsonConverter.h"
#include "core/state/ServerTime.h"
#include "home/Recovery.h"
#include "home/RoomManager.h"
#include "screens/rooms/bag/FloatingBagManager.h"

namespace {

/// As it stands in the dungeon, or as it stood there last.
float HealthRate(const MonsterItem& monster) {
    // Without a home or a figure in its rooms, the rate stored last is used.
    const RoomManager* home = RoomManager::Instance();
    const CharacterCore* character = home ? home->GetCharacterCoreInRooms(monster) : nullptr;
    return character ? character->baseAbility.Healthpoint() / character->baseAbility.MaxHealthpoint
                     : monster.HealthPointRate;
}

}  // namespace

void IdleRemoval::SendToRest(const MonsterItem& leaving) {
    // Changes the stored record, not the one passed in; if the bag no longer has it, nothing
    // happens.
    const auto monster = DataStorageHandler::GetMonsterItem(leaving.BagIndex);
    if (!monster) return;
    // Must come before Begin and the report, which both receive this record.
    monster->HealthPointRate = HealthRate(*monster);
    Recovery::Begin(*monster, ServerTime::Now());
    FloatingBagManager::Instance()->UpdateMonsterItemInfo(*monster);
    // The server heals only whom it knows to be wounded.
    Request(*FloatingBagManager::Instance(), *monster, [] {});
}

void IdleRemoval::Request(Component& owner, const MonsterItem& monster, std::function<void()> then) {
    Recovery::Report(monster, HealthRate(monster))
        .Keep([](const ServerReply& reply) {
            for (const auto& resting : JsonConverter::GetMonsterItemList(reply.Only()))
                if (resting) DataStorageHandler::SetMonsterItem(*resting, true);
        })
        .Any([then = std::move(then)](const ServerReply&) { then(); })
        .Send(owner);
}
