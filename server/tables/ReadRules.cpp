/*
 * Fills the idle dungeon, ruler, challenge, monster care and growth parts of GameData, from
 * tab-separated tables or, for growth, from GrowthTables. The table readers go row by row and
 * refuse a row whose numbers leave their range or name something unknown. Skills, items, heroes
 * and monsters are looked up in the same GameData, so they must be loaded before the readers that
 * check against them. Tables counted by level or rarity go through CheckCount, which ties a row's
 * number to its position.
 */
#include <fmt/format.h>

#include <algorithm>

#include "protocol/Growth.h"
#include "protocol/GrowthTables.h"
#include "server/tables/Readers.h"

namespace Server::Readers {

namespace {

/// In the order in which the game reads them.
constexpr std::string_view kChallengeAttributes[] = {
    "Level",           "Attack", "Defense", "HealthPoint", "Evasion", "AttackIntervalData", "AttackAnimationSpeedData",
    "CriticalRateData"};

// Looks the serial up in data.skills, so the skills must be loaded first; with an empty map each
// serial would be refused.
int PersonalitySkill(const Table::Row& row, std::string_view column, const GameData& data) {
    const int serial = row.Whole(column, 1, 999);
    if (!data.skills.contains(serial)) row.Refuse(column, fmt::format("there is no skill {}", serial));
    return serial;
}

/// Rows that count up from 1 without a gap.
void CheckCount(const Table::Row& row, std::string_view column, std::size_t rowsBefore,
                int most = Protocol::kHighestLevel) {
    // With 4 rows before it, a row must say 5. This refuses gaps, repeats and swapped rows, and
    // the range check on the same value stops a table that runs past the highest number.
    const int expected = static_cast<int>(rowsBefore) + 1;
    if (row.Whole(column, 1, most) != expected) row.Refuse(column, fmt::format("must be {}", expected));
}

}  // namespace

void ReadIdleDungeon(GameData& data, const std::filesystem::path& folder) {
    for (const Table::Row& row : Table(folder / "idle-waves.tsv")) {
        CheckCount(row, "Level", data.idleWaves.size());
        // CheckCount has tied Level to the row's position, so idleWaves[4] holds level 5.
        IdleWave wave{.level = row.Whole("Level", 1, Protocol::kHighestLevel),
                      .quantity = row.Whole("Quantity", 1, 50)};
        for (const std::string& word : row.Words("Heroes")) {
            // "7:2.5" splits into hero 7 and weight 2.5. Without a colon, find gives npos, and
            // npos + 1 would wrap to 0, so that "12" would read as hero 12 with weight 12. Cutting
            // the position to the last character leaves the weight empty instead.
            const std::size_t colon = std::min(word.find(':'), word.size() - 1);
            const int hero = NumberIn(row, "Heroes", std::string_view(word).substr(0, colon));
            const float weight = DecimalIn(row, "Heroes", std::string_view(word).substr(colon + 1));
            if (!data.Hero(hero)) row.Refuse("Heroes", fmt::format("there is no hero {}", hero));
            if (weight <= 0) row.Refuse("Heroes", fmt::format("\"{}\" never comes", word));
            wave.heroes.push_back({hero, weight});
        }
        if (wave.heroes.empty()) row.Refuse("Heroes", "a wave needs at least one");
        data.idleWaves.push_back(std::move(wave));
    }
    std::size_t rarity = 0;
    for (const Table::Row& row : Table(folder / "spoils.tsv")) {
        CheckCount(row, "Rarity", rarity, Protocol::kHighestRarity);
        // The count of rows read is also the index: rarity 1 goes to place 0, and the increment
        // readies the count for the next CheckCount.
        data.spoils.at(rarity++) = {row.Whole("Coins", 0, 1'000'000), row.Whole("Experience", 0, 1'000'000)};
    }
}

void ReadRuler(GameData& data, const std::filesystem::path& folder) {
    std::size_t level = 0;
    for (const Table::Row& row : Table(folder / "ruler-levels.tsv")) {
        CheckCount(row, "Level", level);
        // The -1 lets the first level start at 0. Each later level must ask for more than the one
        // before: after a total of 100 the next must be at least 101.
        const int before = level == 0 ? -1 : data.rulerLevels[level - 1].totalExperience;
        data.rulerLevels.at(level++) = {row.Whole("TotalExperience", before + 1, 1'000'000'000),
                                        ReadAmounts(row, "Rewards", data)};
    }
    for (const Table::Row& row : Table(folder / "opening.tsv")) {
        const int item = row.Whole("Item", 0, 999'999);
        if (!data.FindItem(item)) row.Refuse("Item", "has no definition");
        data.opening.push_back({item, row.Whole("Quantity", 1, 1'000'000)});
    }
    for (const Table::Row& row : Table(folder / "challenge-factors.tsv")) {
        // The number of rows already read is the place in kChallengeAttributes that this row must
        // name, so the third row, at place 2, must be Defense.
        const std::size_t place = data.challengeFactors.size();
        if (row.OneOf("Attribute", kChallengeAttributes) != static_cast<int>(place))
            row.Refuse("Attribute", fmt::format("must be {}", kChallengeAttributes[place]));
        data.challengeFactors.push_back(
            {row.Text("Attribute"),
             {row.Decimal("Normal", 0, 100), row.Decimal("Hard", 0, 100), row.Decimal("Extreme", 0, 100)}});
    }
}

void ReadMonsterCare(GameData& data, const std::filesystem::path& folder) {
    for (const Table::Row& row : Table(folder / "hammers.tsv")) {
        const int item = row.Whole("Item", 300, 399);
        if (!data.FindItem(item)) row.Refuse("Item", "has no definition");
        // A hammer teaches one skill: Add refuses a second row with the same item.
        Add(data.hammerSkills, item, PersonalitySkill(row, "Skill", data), row, "Item");
    }
    for (const Table::Row& row : Table(folder / "starter-teams.tsv")) {
        // The teams exist before the file is read and their number sets the range. Teams count
        // from 1 and places from 0, and rows of the same team add their monsters in file order.
        const int team = row.Whole("Team", 1, static_cast<int>(data.starterTeams.size()));
        const int monster = row.Whole("Monster", 1, 999);
        if (!data.Monster(monster)) row.Refuse("Monster", fmt::format("there is no monster {}", monster));
        data.starterTeams.at(static_cast<std::size_t>(team - 1))
            .push_back(
                {monster, row.Whole("Level", 1, Protocol::kHighestLevel), PersonalitySkill(row, "Personality", data)});
    }
}

void ReadGrowth(GameData& data) {
    for (int rarity = 1; rarity <= Protocol::kHighestRarity; ++rarity) {
        auto& growth = data.growth.at(static_cast<std::size_t>(rarity - 1));
        // The first entry is the state before any step, so place n holds the sum of the first n
        // steps. A second call would append a second run behind the first, so this must run once
        // on fresh data.
        growth.emplace_back();
        for (const MonsterLevelingUpData& step : GrowthTables::LevelingUp(rarity)) {
            // The new entry is built in full from before and only then handed to push_back, so the
            // reference is no longer needed if the container moves its elements. Steps of 200 and
            // 300 add 2 and then 3 to the running total.
            const Growth& before = growth.back();
            growth.push_back({before.health + step.Hp_LevelingUp / 100, before.attack + step.Attack_LevelingUp / 100,
                              before.defense + step.Defense_LevelingUp / 100,
                              before.evasion + step.Evasion_LevelingUp / 100});
        }
    }
}

}  // namespace Server::Readers
