#include "screens/rooms/bag/IdleRemoval.h"

#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "core/records/JsonConverter.h"
#include "platform/Clock.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/Recovery.h"
#include "rooms/RoomManager.h"
#include "screens/rooms/bag/FloatingBagManager.h"

namespace {

/// As it stands in the dungeon; `otherwise` when it doesn't.
float HealthRate(const MonsterItem& monster, float otherwise) {
    const RoomManager* home = RoomManager::Instance();
    const CharacterCore* character = home ? home->GetCharacterCoreInRooms(monster) : nullptr;
    return character ? character->baseAbility.Healthpoint() / character->baseAbility.MaxHealthpoint : otherwise;
}

}  // namespace

void IdleRemoval::SendToRest(const CharacterStandBase& standBase) {
    if (!standBase.MonsterItem) return;
    const auto monster = DataStorageHandler::GetMonsterItem(standBase.MonsterItem->BagIndex);
    if (!monster) return;
    monster->HealthPointRate = HealthRate(*monster, monster->HealthPointRate);
    Recovery::Begin(*monster, Clock::UtcNow());
    FloatingBagManager::Instance()->UpdateMonsterItemInfo(*monster);
    // The server heals only whom it knows to be wounded.
    Request(*FloatingBagManager::Instance(), *monster, [] {});
}

void IdleRemoval::Request(Component& owner, const MonsterItem& monster, std::function<void()> then) {
    Recovery::Report(monster, HealthRate(monster, 1))
        .Any([then = std::move(then)](const ServerReply& reply) {
            then();
            if (!reply.IsSuccess()) return;
            for (const auto& resting : JsonConverter::GetMonsterItemList(reply[3]))
                if (resting && resting->BagIndex != 0 && resting->MonsterNo != 0)
                    FloatingBagManager::Instance()->UpdateMonsterItemInfo(*resting);
        })
        .Send(owner);
}
