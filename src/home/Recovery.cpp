/*
 * Converts between a monster's health and the time it still has to rest. One function sets the
 * revival time from the health when a monster leaves, Update reads the health back from the time
 * that is left, and Report lets the server correct the stored rest.
 */
#include "home/Recovery.h"

#include <algorithm>

#include "core/BaseDataLoadingHandler.h"
#include "core/records/JsonConverter.h"
#include "core/state/Monsters.h"
#include "net/URLCommon.h"
#include "platform/text/Numbers.h"
#include "protocol/Growth.h"

namespace {

int Rarity(const MonsterItem& monster) {
    const auto* kinds = BaseDataLoadingHandler::Instance();
    const auto kind = kinds ? kinds->GetMonsterBaseData(monster.MonsterNo) : nullptr;
    // An unknown kind counts as one star. The lower bound also keeps the full rest, by which
    // Update divides, from becoming zero.
    return std::clamp(kind ? kind->Rarity : 1, 1, Protocol::kHighestRarity);
}

}  // namespace

DateTime Recovery::CalcMonsterItemRevivalDateTime(DateTime now, const MonsterItem& monster) {
    // At an hour for each star, a monster of three stars with a quarter of its health rests 0.75 *
    // 3 * 3600 = 8100 seconds.
    const float seconds = (1 - monster.HealthPointRate) * static_cast<float>(Rarity(monster)) * kSecondsPerStar;
    return now + std::chrono::seconds(static_cast<int>(seconds));
}

ServerRequest Recovery::Report(const MonsterItem& resting) {
    return ServerRequest(URLCommon::URL_SetIdleRoomRemoveMonster, {{"monster_id", std::to_string(resting.MonsterNo)},
                                                                   {"bag_index", std::to_string(resting.BagIndex)},
                                                                   {"hp_rate", Numbers::Text(resting.HealthPointRate)}})
        .Keep([](const ServerReply& reply) {
            for (const auto& told : JsonConverter::GetMonsterItemList(reply.Only())) {
                // Meanwhile the player may have woken it with a potion, or given it away.
                const auto stored = told ? DataStorageHandler::GetMonsterItem(told->BagIndex) : nullptr;
                // The bag index alone isn't enough, as another monster may have taken that place
                // by now.
                if (stored && stored->IsSameAs(*told) && stored->HealthPointRate < 1)
                    DataStorageHandler::SetMonsterItem(*told, true);
            }
        });
}

void Recovery::Update(MonsterItem& monster, DateTime now) {
    const float full = static_cast<float>(Rarity(monster)) * kSecondsPerStar;
    // A clock that was ahead must not make the rest longer than the full one.
    monster.RevivalDateTime = std::min(monster.RevivalDateTime, now + std::chrono::seconds(static_cast<int>(full)));
    const float left = std::chrono::duration<float>(monster.RevivalDateTime - now).count();
    monster.TimeRemaining = std::max(left, 0.0f);
    // The reverse of the calculation above: with 5400 of 10800 seconds left, the rate is 0.5. Once
    // the time has passed it is exactly 1.
    monster.HealthPointRate = left > 0 ? (full - left) / full : 1;
}
