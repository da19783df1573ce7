/*
 * Ties each talent's texts, growth and highest level to the functions that read and store its
 * level. StoreTalentLevels uses these entries to spread the server's list over the stored values.
 */
#include "ruler/TalentTable.h"

#include "core/state/Values.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

using namespace DataStorageHandler;

// The order is part of the protocol: an entry's place plus 1 is the talent's number.
const std::array<TalentKind, 6> kTalents{{
    {"Talent/Attack", "ui/talent-attack", 10, "Talent/AttackEffect", 25, GetTalentAttackLevel, SetTalentAttackLevel},
    {"Talent/CriticalRate", "ui/talent-critical-rate", 1, "Talent/CriticalRateEffect", 20, GetTalentCriticalRateLevel,
     SetTalentCriticalRateLevel},
    {"Talent/CriticalDamage", "ui/talent-critical-damage", 3, "Talent/CriticalDamageEffect", 20,
     GetTalentCriticalDamageLevel, SetTalentCriticalDamageLevel},
    {"Talent/HealthPoint", "ui/talent-health", 12, "Talent/HealthPointEffect", 25, GetTalentHealthPointLevel,
     SetTalentHealthPointLevel},
    {"Talent/Defence", "ui/talent-defence", 10, "Talent/DefenceEffect", 25, GetTalentDefenceLevel,
     SetTalentDefenceLevel},
    {"Talent/Evasion", "ui/talent-evasion", 10, "Talent/EvasionEffect", 25, GetTalentEvasionLevel,
     SetTalentEvasionLevel},
}};

void StoreTalentLevels(std::string_view levels) {
    for (const auto entry : Split(levels, ";")) {
        const auto values = Split(entry, ",");
        // "1,5;6,3" sets Attack to 5 and Evasion to 3. Number 0 becomes -1, which wraps to a huge
        // unsigned index, so the check below skips it just like a 7.
        const auto talent = static_cast<std::size_t>(Numbers::Int(values.at(0)) - 1);
        if (talent < kTalents.size()) kTalents[talent].setLevel(Numbers::Int(values.at(1)));
    }
}
