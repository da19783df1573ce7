/*
 * Multiplies the base values of a kind by the growth of one monster and sums the results up to one
 * number.
 */
#include "monsters/MonsterStats.h"

#include "combat/AbilityLevelingUpHandler.h"
#include "core/records/BaseData.h"
#include "protocol/Growth.h"

MonsterStats MonsterStats::Of(const BaseData& kind, const MonsterItem& monster, bool isPlayers) {
    const auto grown = [&](AbilityType ability, float ownValue) {
        return ownValue *
               AbilityLevelingUpHandler::GetTotalLevelingUpAbility(ability, kind, &monster, nullptr, isPlayers);
    };
    // Filled by position, so the order must match the fields of the struct.
    return {grown(AbilityType::HealthPoint, kind.HealthPoint), grown(AbilityType::Attack, kind.Attack),
            grown(AbilityType::Defense, kind.Defense), grown(AbilityType::Evasion, kind.Evasion)};
}

int MonsterStats::CombatPower() const {
    int power = 0;
    // Converted one by one before adding, so the sum agrees with the four numbers shown.
    for (const float stat : {HealthPoint, Attack, Defense, Evasion}) power += Protocol::ShownNumber(stat);
    return power;
}
