/*
 * Turns the measures of a monster into the keys of terms, so that the caller looks up the wording.
 * Each function reads one field of the record and keeps no state.
 */
#include "screens/shop/gacha/MonsterWords.h"

#include "core/records/BaseData.h"

// The words are one step milder than the names of the enum: VeryFast reads as Fast, and Fast as
// RatherFast.
std::string_view MonsterWords::AttackSpeed(const BaseData& kind) {
    switch (kind.AttackSpeedType) {
        case AttackSpeedType::VeryFast:
            return "MonsterWords/Fast";
        case AttackSpeedType::Fast:
            return "MonsterWords/RatherFast";
        case AttackSpeedType::Normal:
            return "MonsterWords/Normal";
        case AttackSpeedType::Slow:
            return "MonsterWords/RatherSlow";
        case AttackSpeedType::VerySlow:
            return "MonsterWords/Slow";
        case AttackSpeedType::NotAttackable:
            return "MonsterWords/Never";
    }
    // Reached only by a value that the enum doesn't name.
    return "MonsterWords/Normal";
}

// Upper bounds belong to the lower word: 1.2 is still narrow and 3.5 still normal.
std::string_view MonsterWords::AttackRange(const BaseData& kind) {
    if (kind.AttackRange <= 1.2f) return "MonsterWords/Narrow";
    return kind.AttackRange <= 3.5f ? "MonsterWords/Normal" : "MonsterWords/Wide";
}

// Here the last bound is exclusive: 9 is rather wide, 10 is wide.
std::string_view MonsterWords::SearchRange(const BaseData& kind) {
    if (kind.SearchRange <= 2) return "MonsterWords/Narrow";
    if (kind.SearchRange <= 4) return "MonsterWords/Normal";
    return kind.SearchRange < 10 ? "MonsterWords/RatherWide" : "MonsterWords/Wide";
}

std::string_view MonsterWords::RunSpeed(const BaseData& kind) {
    if (kind.RunSpeed <= 40) return "MonsterWords/Slow";
    return kind.RunSpeed <= 60 ? "MonsterWords/Normal" : "MonsterWords/Fast";
}
