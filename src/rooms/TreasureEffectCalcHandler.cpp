/*
 * Turns the treasures of a fighter's floor into changes of its stats and into two modifiers for
 * blows against it. Each of the three functions starts from TreasuresFor, which decides whose
 * treasures count for this fighter. SetRoomTreasureEffect then looks up a row by treasure ID and
 * writes into the fighter's own stats. It keeps no record of having done so, so a second call on
 * the same stats would apply the bonuses again; the other two functions only read.
 */
#include "rooms/TreasureEffectCalcHandler.h"

#include <algorithm>
#include <array>
#include <optional>

#include "combat/CharacterCore.h"
#include "core/state/Items.h"
#include "flow/PlayMode.h"
#include "rooms/Room.h"

namespace {

constexpr int kLessSkillDamage = 1;
constexpr int kMoreSkillDamage = 2;
constexpr int kNoTypeTriangle = 31;
constexpr float kSkillDamagePerLevel = 0.05f;

/// What a treasure adds for each of its levels, the first included.
struct Bonus {
    int treasure = 0;
    bool alsoHeroes = false;
    int rarity = 0;  ///< 0 for all
    // Empty for all types.
    std::optional<CharacterType> type;
    float health = 0, attack = 0, defense = 0, dodge = 0, speed = 0;
    float criticalRate = 0, criticalDamage = 0;
};

// The search takes the first row with a matching ID, so all the effects of a treasure belong in
// one row. Treasure 4 at level 2 gives 0.1 * 3, which is 30 percent more health.
constexpr Bonus kBonuses[] = {
    {.treasure = 3, .criticalRate = 0.01f, .criticalDamage = 0.1f},
    {.treasure = 4, .health = 0.1f},
    {.treasure = 5, .attack = 0.08f},
    {.treasure = 6, .dodge = 0.08f},
    {.treasure = 7, .defense = 0.08f},
    {.treasure = 8, .health = 0.2f},
    {.treasure = 9, .attack = 0.15f},
    {.treasure = 10, .dodge = 0.15f},
    {.treasure = 11, .defense = 0.15f},
    {.treasure = 12, .rarity = 1, .attack = 0.2f},
    {.treasure = 13, .rarity = 2, .health = 0.25f},
    {.treasure = 14, .type = CharacterType::MELEE, .health = -0.05f, .attack = 0.2f},
    {.treasure = 15, .type = CharacterType::RANGED, .health = 0.3f, .defense = -0.05f},
    {.treasure = 16, .type = CharacterType::SPEED, .defense = 0.2f, .dodge = -0.05f},
    {.treasure = 17, .type = CharacterType::DEMON, .attack = -0.03f, .dodge = 0.2f},
    {.treasure = 27, .alsoHeroes = true, .defense = -0.1f},
    {.treasure = 29, .alsoHeroes = true, .speed = 0.1f},
    {.treasure = 30, .alsoHeroes = true, .speed = -0.05f},
    {.treasure = 32, .health = 0.05f, .attack = 0.05f, .defense = 0.05f, .dodge = 0.05f},
};

/// Left first; a slot may be empty.
std::array<Treasure, 2> TreasuresFor(const CharacterCore& fighter) {
    const Room* room = fighter.Room.Get();
    if (!room) return {};
    // Unless heroes are being led, the slots come from the stored data by the room's index;
    // otherwise they come from the room itself.
    if (!PlayMode::Now().leadsHeroes)
        return {DataStorageHandler::GetRoomTreasure(room->Index, true),
                DataStorageHandler::GetRoomTreasure(room->Index, false)};
    if (fighter.IsPlayers()) return {};
    return {room->LeftTreasure ? *room->LeftTreasure : Treasure(),
            room->RightTreasure ? *room->RightTreasure : Treasure()};
}

bool IsFor(const Bonus& bonus, const CharacterCore& fighter) {
    const BaseAbility& stats = fighter.baseAbility;
    // All three conditions must hold, so a row with a rarity and no type reaches monsters of that
    // rarity whatever their type.
    return (bonus.alsoHeroes || fighter.IsMonster()) && (!bonus.type || *bonus.type == stats.CharacterType) &&
           (bonus.rarity == 0 || bonus.rarity == stats.baseData->Rarity);
}

void Apply(const Bonus& bonus, float levels, BaseAbility& stats) {
    // Taken before the maximum changes, so that a wounded fighter stays equally wounded: 50 of 100
    // with 20 percent more becomes 60 of 120. A maximum of 0 must not be divided by.
    const float share = stats.MaxHealthpoint > 0 ? stats.Healthpoint() / stats.MaxHealthpoint : 0;
    stats.MaxHealthpoint *= 1 + bonus.health * levels;
    stats.SetHealthpoint(stats.MaxHealthpoint * share);
    stats.Attack.AddRate(bonus.attack * levels);
    stats.Defense.AddRate(bonus.defense * levels);
    stats.Dodge.AddRate(bonus.dodge * levels);
    stats.MoveSpeed.AddRate(bonus.speed * levels);
    stats.RunSpeed.AddRate(bonus.speed * levels);
    // These are added as plain amounts: 0.01 for each of two levels adds 0.02, whatever the
    // fighter had before.
    stats.CriticalRate += bonus.criticalRate * levels;
    stats.CriticalDamage += bonus.criticalDamage * levels;
}

}  // namespace

void TreasureEffectCalcHandler::SetRoomTreasureEffect(CharacterCore& fighter) {
    for (const Treasure& treasure : TreasuresFor(fighter)) {
        const auto bonus = std::ranges::find(kBonuses, treasure.ID, &Bonus::treasure);
        // Treasures without a row, such as 1 or 31, change no stats.
        if (bonus != std::end(kBonuses) && IsFor(*bonus, fighter))
            Apply(*bonus, static_cast<float>(treasure.Level + 1), fighter.baseAbility);
    }
}

float TreasureEffectCalcHandler::GetTreasureSkillDamageEffect(const CharacterCore& victim) {
    float effect = 0;
    for (const Treasure& treasure : TreasuresFor(victim)) {
        const float change = kSkillDamagePerLevel * static_cast<float>(treasure.Level + 1);
        // Both slots count: two that add, at levels 0 and 1, give 0.05 + 0.1 = 0.15, while one of
        // each kind at the same level cancel out.
        if (treasure.ID == kLessSkillDamage) effect -= change;
        if (treasure.ID == kMoreSkillDamage) effect += change;
    }
    return effect;
}

float TreasureEffectCalcHandler::TypeTriangleShare(const CharacterCore& victim) {
    // If both slots hold this treasure, the left one alone decides.
    for (const Treasure& treasure : TreasuresFor(victim))
        if (treasure.ID == kNoTypeTriangle)
            return DamageCalculator::GetAttributeBonusTreasureEffectValue(treasure.Level);
    return 1;
}
