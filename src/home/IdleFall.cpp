#include "home/IdleFall.h"

#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "core/records/JsonConverter.h"
#include "core/state/ServerTime.h"
#include "home/Recovery.h"
#include "home/RoomManager.h"
#include "rooms/CharacterStandBase.h"

DateTime IdleFall::CalcMonsterItemRevivalDateTime(DateTime now, const MonsterItem& monster, int rarity) {
    const float seconds = (1 - monster.HealthPointRate) * static_cast<float>(rarity) * Recovery::kSecondsPerStar;
    return now + std::chrono::seconds(static_cast<int>(seconds));
}

void IdleFall::Record(CharacterCore& monster) {
    const std::shared_ptr<MonsterItem> record = monster.MonsterItem;
    RoomManager* home = RoomManager::Instance();
    if (!record || record->MonsterNo < 1 || !home) return;
    record->HealthPointRate = 0;
    record->RevivalDateTime =
        CalcMonsterItemRevivalDateTime(ServerTime::Now(), *record, monster.baseAbility.baseData->Rarity);
    DataStorageHandler::SetMonsterItem(*record, true);
    if (monster.CharacterStandBase) home->RemoveRoomMonsterInfo(*monster.CharacterStandBase);
    Recovery::Report(*record, 0)
        .Quiet()
        .WithoutOverlay()
        .Keep([](const ServerReply& reply) {
            for (const auto& resting : JsonConverter::GetMonsterItemList(reply.Only())) {
                // Meanwhile the player may have woken it with a potion, or given it away.
                const auto stored = resting ? DataStorageHandler::GetMonsterItem(resting->BagIndex) : nullptr;
                if (stored && stored->IsSameAs(*resting) && stored->HealthPointRate < 1)
                    DataStorageHandler::SetMonsterItem(*resting, true);
            }
        })
        .Send(*home);
}
