/*
 * Converts between health and resting time along a straight line: EndOfRest turns health into an
 * end time, and Rest does the reverse.
 */
#include "rooms/bag/Recovery.h"

#include <algorithm>

#include "core/BaseDataLoadingHandler.h"

namespace {

constexpr float kRestoreSecondsPerStar = 3600;

}  // namespace

float Recovery::FullRest(const MonsterItem& monster) {
    const auto* kinds = BaseDataLoadingHandler::Instance();
    const auto kind = kinds ? kinds->GetMonsterBaseData(monster.MonsterNo) : nullptr;
    // An unknown kind counts as one star, and the lower bound keeps Rest from dividing by zero.
    return static_cast<float>(std::clamp(kind ? kind->Rarity : 1, 1, 5)) * kRestoreSecondsPerStar;
}

DateTime Recovery::EndOfRest(DateTime now, const MonsterItem& monster) {
    // Three stars at a quarter of their health need 0.75 * 10800 = 8100 seconds.
    const float seconds = (1 - monster.HealthPointRate) * FullRest(monster);
    return now + std::chrono::milliseconds(static_cast<std::int64_t>(seconds * 1000));
}

void Recovery::Rest(MonsterItem& monster, DateTime now) {
    const float left = std::chrono::duration<float>(monster.RevivalDateTime - now).count();
    const float full = FullRest(monster);
    monster.TimeRemaining = std::max(left, 0.0f);
    monster.HealthPointRate = left > 0 ? (full - left) / full : 1;
}
