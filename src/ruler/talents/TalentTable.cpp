/*
 * Lists the six talents with their texts, icons and growth, each with the functions that read and
 * store its level.
 */
#include "ruler/talents/TalentTable.h"

#include "core/DataStorageHandler.h"

using namespace DataStorageHandler;

// SmallTalentItem looks a talent up by its number minus 1, so 1 is Attack and 6 is Evasion. Moving
// an entry would change which talent a number means.
const std::array<TalentKind, 6> kTalents{{
    {"Talent/Attack", "icon/attack", 10, "Talent/AttackEffect", GetTalentAttackLevel, SetTalentAttackLevel},
    {"Talent/CriticalRate", "icon/critical", 1, "Talent/CriticalRateEffect", GetTalentCriticalRateLevel,
     SetTalentCriticalRateLevel},
    {"Talent/CriticalDamage", "icon/bite", 3, "Talent/CriticalDamageEffect", GetTalentCriticalDamageLevel,
     SetTalentCriticalDamageLevel},
    {"Talent/HealthPoint", "icon/health", 12, "Talent/HealthPointEffect", GetTalentHealthPointLevel,
     SetTalentHealthPointLevel},
    {"Talent/Defence", "icon/defence", 10, "Talent/DefenceEffect", GetTalentDefenceLevel, SetTalentDefenceLevel},
    {"Talent/Evasion", "icon/evasion", 10, "Talent/EvasionEffect", GetTalentEvasionLevel, SetTalentEvasionLevel},
}};
