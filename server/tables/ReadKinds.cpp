/*
 * Reads monsters and heroes into two separate tables, so one of each may share a number. Both go
 * through the same row reader, which sets the ranges for their values; what holds for just one of
 * the two is checked afterwards, before the kind is stored. Skills must have been read by then,
 * since monsters name some that are looked up.
 */
#include <fmt/format.h>

#include "server/tables/Readers.h"

namespace Server::Readers {

namespace {

/// Names also stand in item texts, whose separators are stricter.
constexpr std::string_view kNameSeparators = ",;&@";
constexpr std::string_view kSeparators = "&@";

// These lists turn words into numbers by position, so a new word belongs at the end: "None" is 0,
// "Flight" is 5.
constexpr std::string_view kTribes[] = {"None", "MagicalBeast", "Undead", "Yokai", "Demon", "Flight"};
constexpr std::string_view kMovementTypes[] = {"Goal",        "Random", "Direct",    "Remote",
                                               "Surrounding", "Static", "Horizontal"};
constexpr std::string_view kAttackTypes[] = {"Normal", "MagicSingle"};
constexpr std::string_view kAttackSpeeds[] = {"VeryFast", "Fast", "Normal", "Slow", "VerySlow", "NotAttackable"};

/// A character without them could neither be met nor fight.
constexpr float kShortestReach = 1.5f;

Kind ReadKind(const Table::Row& row, const GameData& data) {
    Kind kind;
    kind.number = row.Whole("No", 1, 999);
    kind.name = ReadText(row, "Name", kNameSeparators);
    kind.introduction = ReadText(row, "Introduction", kSeparators);
    // The position in kCharacterTypes becomes the enum's value, so both must keep the same order.
    kind.type = static_cast<CharacterType>(row.OneOf("Type", kCharacterTypes));
    kind.tribe = row.OneOf("Tribe", kTribes);
    kind.rarity = row.Whole("Rarity", 1, 5);
    kind.healthPoint = row.Decimal("HealthPoint", 1, 100'000);
    kind.attack = row.Decimal("Attack", 1, 100'000);
    kind.defense = row.Decimal("Defense", 0, 100'000);
    kind.evasion = row.Decimal("Evasion", 0, 100'000);
    kind.criticalRate = row.Decimal("CriticalRate", 0, 1);
    kind.criticalDamage = row.Decimal("CriticalDamage", 1, 10);
    kind.moveSpeed = row.Decimal("MoveSpeed", 0, 500);
    kind.runSpeed = row.Decimal("RunSpeed", 0, 500);
    kind.attackRange = row.Decimal("AttackRange", kShortestReach, 10);
    // Needs attackRange to be set already: with a reach of 3 the search may span 3 to 10, so that
    // no character strikes further than it looks.
    kind.searchRange = row.Decimal("SearchRange", kind.attackRange, 10);
    kind.movementType = row.OneOf("MovementType", kMovementTypes);
    kind.attackType = row.OneOf("AttackType", kAttackTypes);
    kind.attackSpeedType = row.OneOf("AttackSpeedType", kAttackSpeeds);
    kind.attackInterval = row.Decimal("AttackInterval", 0.1f, 10);
    kind.attackAnimationSpeed = row.Decimal("AttackAnimationSpeed", 0.1f, 10);
    kind.scale = row.Decimal("Scale", 0.1f, 5);
    kind.healthBarHeight = row.Decimal("HealthBarHeight", 0, 5);
    ReadSkillList(row, data, kind.skills, kind.skillLevels);
    return kind;
}

}  // namespace

void ReadKinds(GameData& data, const std::filesystem::path& folder) {
    for (const Table::Row& row : Table(folder / "monsters.tsv")) {
        Kind kind = ReadKind(row, data);
        if (kind.type == CharacterType::ANGEL)
            row.Refuse("Type", "no monster is an angel: it could never break through");
        // Counts what ReadSkillList has put into the kind, so it has to follow ReadKind. Heroes
        // aren't held to this number.
        if (kind.skills.size() != 2) row.Refuse("Skills", "a monster has two skills of its own");
        // Checks that these skills exist, but stores nothing in the kind.
        for (const std::string& skill : row.Words("ServantSkills"))
            if (!data.skills.contains(NumberIn(row, "ServantSkills", skill)))
                row.Refuse("ServantSkills", fmt::format("{} is no skill", skill));
        Add(data.monsters, kind.number, std::move(kind), row, "No");
    }
    for (const Table::Row& row : Table(folder / "heroes.tsv")) {
        Kind kind = ReadKind(row, data);
        if (kind.type == CharacterType::DEMON) row.Refuse("Type", "no hero is a demon: stages show four types");
        Add(data.heroes, kind.number, std::move(kind), row, "No");
    }
}

}  // namespace Server::Readers
