/*
 * Puts a fallen monster to rest by storing zero health and the time of its revival. Record does so
 * at once by the local clock, then again by the server's time when the reply comes, so a failed
 * request still leaves a rest on record.
 */
#include "combat/IdleFall.h"

#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "net/ServerRequest.h"
#include "platform/Clock.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/RoomManager.h"

namespace {

void StoreRest(MonsterItem& monster, int rarity, DateTime now) {
    // Must come before the calculation, which turns missing health into time.
    monster.HealthPointRate = 0;
    monster.RevivalDateTime = IdleFall::CalcMonsterItemRevivalDateTime(now, monster, rarity);
    DataStorageHandler::SetMonsterItem(monster, true);
}

}  // namespace

DateTime IdleFall::CalcMonsterItemRevivalDateTime(DateTime now, const MonsterItem& monster, int rarity) {
    // An hour for each step of rarity at zero health: rarity 3 gives 10800 seconds, at half health
    // 5400.
    const float seconds = (1 - monster.HealthPointRate) * static_cast<float>(rarity) * 3600;
    return now + std::chrono::seconds(static_cast<int>(seconds));
}

void IdleFall::Record(CharacterCore& monster) {
    const std::shared_ptr<MonsterItem> record = monster.MonsterItem;
    RoomManager* home = RoomManager::Instance();
    if (!record || record->MonsterNo < 1 || !home) return;
    const int rarity = monster.baseAbility.baseData->Rarity;
    StoreRest(*record, rarity, Clock::UtcNow());
    if (monster.CharacterStandBase) home->RemoveRoomMonsterInfo(*monster.CharacterStandBase);
    ServerRequest(URLCommon::URL_GetGmt)
        .Quiet()
        .WithoutOverlay()
        .Success([record, rarity](const ServerReply& reply) {
            const auto now = Dates::Read(reply[3]);
            // Meanwhile the player may have woken it with a potion, or given it away.
            const auto stored = DataStorageHandler::GetMonsterItem(record->BagIndex);
            // The bag's place may hold another monster by now, so the number is compared too.
            const bool rests = stored && stored->MonsterNo == record->MonsterNo && stored->HealthPointRate < 1;
            if (now && rests) StoreRest(*stored, rarity, *now);
        })
        .Send(*home);
}
