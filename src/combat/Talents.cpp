/*
 * Gathers the stored talent levels into one value; the calls must follow the order of the fields.
 */
#include "combat/Talents.h"

#include "core/state/Values.h"

Talents Talents::Stored() {
    using namespace DataStorageHandler;
    return {GetTalentAttackLevel(),  GetTalentDefenceLevel(),      GetTalentHealthPointLevel(),
            GetTalentEvasionLevel(), GetTalentCriticalRateLevel(), GetTalentCriticalDamageLevel()};
}
