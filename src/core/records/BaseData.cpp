#include "core/records/BaseData.h"

BaseData::BaseData(const BaseData& other, float ability_rate) : BaseData(other) {
    for (float* ability : {&HealthPoint, &Attack, &Defense, &Evasion, &CriticalRate, &CriticalDamage}) {
        *ability *= ability_rate;
    }
}
