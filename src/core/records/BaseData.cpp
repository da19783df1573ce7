#include "core/records/BaseData.h"

#include <algorithm>

BaseData::BaseData(const BaseData& other, float ability_rate) : BaseData(other) {
    for (float* ability : {&HealthPoint, &Attack, &Defense, &Evasion, &CriticalRate, &CriticalDamage}) {
        *ability *= ability_rate;
    }
    CriticalDamage = std::max(CriticalDamage, 1.0f);  // else a critical hit would be weaker than a plain one
}
