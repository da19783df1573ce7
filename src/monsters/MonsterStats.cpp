#include "monsters/MonsterStats.h"

#include "combat/AbilityLevelingUpHandler.h"
#include "core/records/BaseData.h"

MonsterStats MonsterStats::Of(const BaseData& kind, const MonsterItem& monster, bool isPlayers) {
    const auto grown = [&](AbilityType ability, float ownValue) {
        return ownValue *
               AbilityLevelingUpHandler::GetTotalLevelingUpAbility(ability, kind, &monster, nullptr, isPlayers);
    };
    return {grown(AbilityType::HealthPoint, kind.HealthPoint), grown(AbilityType::Attack, kind.Attack),
            grown(AbilityType::Defense, kind.Defense), grown(AbilityType::Evasion, kind.Evasion)};
}

int MonsterStats::CombatPower() const {
    return static_cast<int>(HealthPoint) + static_cast<int>(Attack) + static_cast<int>(Defense) +
           static_cast<int>(Evasion);
}
