/*
 * Works out the factor by which an ability of a monster or hero grows. The total starts at 1 and
 * adds shares from passive skills, levels and, for monsters, talents. The shares are added, not
 * multiplied with each other. Each part returns a fraction, while skills and tables hold percents,
 * hence the divisions by 100.
 */
#include "combat/AbilityLevelingUpHandler.h"

#include <algorithm>
#include <array>

#include "core/records/BaseData.h"
#include "core/records/EnemyItem.h"
#include "core/records/MonsterItem.h"
#include "skills/SkillManager.h"

namespace {

float Boost(AbilityType ability, const SelfBoostingParameter& boost, const BaseData& baseData) {
    switch (ability) {
        case AbilityType::Attack:
            return boost.Attack;
        case AbilityType::Defense:
            return boost.Defense;
        case AbilityType::Evasion:
            return boost.Dodge;
        case AbilityType::HealthPoint:
            return boost.HealthPoint;
        case AbilityType::AttackRange:
            return boost.AttackRange;
        case AbilityType::SearchRange:
            return boost.SearchRange;
        case AbilityType::MoveSpeed:
            // A kind that doesn't move by itself gets nothing from a speed boost.
            return baseData.MoveSpeed > 0 ? boost.MoveSpeed : 0;
        case AbilityType::AttackSpeed:
            return boost.AttackSpeed;
        default:
            return 0;
    }
}

// Only these four abilities grow with levels; the others gain 0 here.
float Gain(AbilityType ability, const MonsterLevelingUpData& row) {
    switch (ability) {
        case AbilityType::Attack:
            return row.Attack_LevelingUp;
        case AbilityType::Defense:
            return row.Defense_LevelingUp;
        case AbilityType::Evasion:
            return row.Evasion_LevelingUp;
        case AbilityType::HealthPoint:
            return row.Hp_LevelingUp;
        default:
            return 0;
    }
}

}  // namespace

float AbilityLevelingUpHandler::GetTotalLevelingUpAbility(AbilityType ability, const BaseData& baseData,
                                                          const MonsterItem* monster, const EnemyItem* hero,
                                                          bool calcTalent) {
    // If both are given, the monster's level counts; with neither, level 1 does.
    const int level = monster ? monster->Level : hero ? hero->Level : 1;
    // Passive skills of 20 percent and level gains of 50 percent give 0.2 + 1 + 0.5 = 1.7. Talents
    // worth 0.5 would make it 2.2. Critical rate and damage get nothing from the first two parts,
    // so they start from 1.
    const float strength = GetPassiveSkillAbility(ability, baseData, monster, hero) + 1 +
                           GetLevelingUpAbility(ability, level, GrowthTables::LevelingUp(baseData.Rarity));
    // Talents are left out as soon as a hero is given, even beside a monster.
    const bool hasTalents = monster && !hero && calcTalent;
    return hasTalents ? strength + GetTalentAbility(ability, Talents::Stored()) : strength;
}

float AbilityLevelingUpHandler::GetPassiveSkillAbility(AbilityType ability, const BaseData& baseData,
                                                       const MonsterItem* monster, const EnemyItem* hero) {
    SkillManager* manager = SkillManager::Instance();
    // Without a manager or an owner there are no skills to count, so the share is 0.
    if (!manager || (!monster && !hero)) return 0;
    const std::vector<int>& numbers = monster ? monster->SkillSerialNumbers : hero->SkillSerialNumbers;
    const std::vector<int>& levels = monster ? monster->SkillLevels : hero->SkillLevels;
    float percent = 0;
    // Numbers and levels are paired by index; the shorter list sets the end, so an entry without
    // its partner is ignored.
    for (std::size_t i = 0; i < std::min(numbers.size(), levels.size()); i++) {
        const auto skill = manager->GetSkill(numbers[i], levels[i]);
        // Skills that aren't found or need a trigger add nothing to the lasting strength.
        if (!skill || skill->SkillTrigger.SkillTriggerCondition != SkillTriggerCondition::Passive) continue;
        if (HasOtherPurpose(skill->SkillContent.SkillContentType)) continue;
        percent += Boost(ability, skill->SkillContent.SelfBoostingParameter, baseData);
    }
    return percent / 100;
}

float AbilityLevelingUpHandler::GetLevelingUpAbility(AbilityType ability, int level,
                                                     std::span<const MonsterLevelingUpData> table) {
    // Levels outside 1 to 100 count as the nearest end, so 120 is read as 100.
    const int counted = std::clamp(level, 1, 100);
    float sum = 0, percent = 0;
    // Each row holds only the gain of its own level, so the sum runs along and is kept at the
    // wanted one. Rows must therefore stand in rising order. Gains of 0, 3 and 4 for levels 1 to 3
    // give 7 percent at level 3, so 0.07. A level without a row gives 0.
    for (const MonsterLevelingUpData& row : table) {
        sum += Gain(ability, row);
        if (row.NewLevel == counted) percent = sum;
    }
    return percent / 100;
}

float AbilityLevelingUpHandler::GetTalentAbility(AbilityType ability, const Talents& talents) {
    const int sum = talents.Sum();
    // Each talent level adds the given percent: 3 levels at 10 percent make 0.3.
    const auto perLevel = [](int level, float percent) { return static_cast<float>(level) * percent / 100; };
    // A bonus depends on the sum of all talents, not on the one asked for, and counts from the
    // threshold itself on.
    const auto extra = [sum](int from, float bonus) { return sum >= from ? bonus : 0.0f; };
    switch (ability) {
        case AbilityType::Attack:
            return perLevel(talents.Attack, 10) + extra(110, 0.8f);
        case AbilityType::Defense:
            // Bonuses pile up: Defence 20 with a sum of 130 gives 2 + 0.8 + 0.8 = 3.6.
            return perLevel(talents.Defence, 10) + extra(110, 0.8f) + extra(130, 0.8f);
        case AbilityType::Evasion:
            return perLevel(talents.Evasion, 10) + extra(110, 0.8f);
        case AbilityType::HealthPoint:
            return perLevel(talents.HealthPoint, 12) + extra(110, 0.8f) + extra(140, 3);
        case AbilityType::AttackRange:
            // Range, search and both speeds have no talent of their own; they gain only by the
            // sum.
            return extra(80, 0.2f);
        case AbilityType::SearchRange:
            return extra(30, 0.3f);
        case AbilityType::MoveSpeed:
            return extra(50, 0.2f);
        case AbilityType::AttackSpeed:
            return extra(10, 0.2f);
        case AbilityType::CriticalRate:
            // Level 8 with a sum of 90 gives 0.08 + 0.08 = 0.16.
            return perLevel(talents.CriticalRate, 1) + extra(90, 0.08f);
        case AbilityType::CriticalDamage:
            return perLevel(talents.CriticalDamage, 3) + extra(70, 0.4f);
    }
    return 0;
}
