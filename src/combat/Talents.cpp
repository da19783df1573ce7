#include "combat/Talents.h"

#include "core/DataStorageHandler.h"

Talents Talents::Stored() {
    using namespace DataStorageHandler;
    return {GetTalentAttackLevel(),  GetTalentDefenceLevel(),      GetTalentHealthPointLevel(),
            GetTalentEvasionLevel(), GetTalentCriticalRateLevel(), GetTalentCriticalDamageLevel()};
}
