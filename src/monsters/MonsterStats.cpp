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
    // What is whole but for the last digits of a sum counts as whole.
    constexpr float kRounding = 0.002f;
    int power = 0;
    for (const float stat : {HealthPoint, Attack, Defense, Evasion}) power += static_cast<int>(stat + kRounding);
    return power;
}
