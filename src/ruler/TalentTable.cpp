#include "ruler/TalentTable.h"

#include "core/state/Values.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

using namespace DataStorageHandler;

const std::array<TalentKind, 6> kTalents{{
    {"Talent/Attack", "icon/attack", 10, "Talent/AttackEffect", 25, GetTalentAttackLevel, SetTalentAttackLevel},
    {"Talent/CriticalRate", "icon/critical", 1, "Talent/CriticalRateEffect", 20, GetTalentCriticalRateLevel,
     SetTalentCriticalRateLevel},
    {"Talent/CriticalDamage", "icon/bite", 3, "Talent/CriticalDamageEffect", 20, GetTalentCriticalDamageLevel,
     SetTalentCriticalDamageLevel},
    {"Talent/HealthPoint", "icon/health", 12, "Talent/HealthPointEffect", 25, GetTalentHealthPointLevel,
     SetTalentHealthPointLevel},
    {"Talent/Defence", "icon/defence", 10, "Talent/DefenceEffect", 25, GetTalentDefenceLevel, SetTalentDefenceLevel},
    {"Talent/Evasion", "icon/evasion", 10, "Talent/EvasionEffect", 25, GetTalentEvasionLevel, SetTalentEvasionLevel},
}};

void StoreTalentLevels(std::string_view levels) {
    for (const auto entry : Split(levels, ";")) {
        const auto values = Split(entry, ",");
        const auto talent = static_cast<std::size_t>(Numbers::Int(values.at(0)) - 1);
        if (talent < kTalents.size()) kTalents[talent].setLevel(Numbers::Int(values.at(1)));
    }
}
