/*
 * Builds a trial for each day of the week and each row of ordeals.tsv, then the chests and the
 * rewards by rank. A day's heroes are read once and strengthened anew for each difficulty; their
 * health adds up to that of the trial. Chests derive their damage from this sum, so they come
 * after all trials.
 */
#include <algorithm>
#include <cmath>

#include "protocol/TrialStageType.h"
#include "server/tables/Readers.h"

namespace Server::Readers {

namespace {

constexpr int kDays = 7;
constexpr int kLevels = 3;
constexpr int kRoundDamage = 100;

/// One of a day's heroes as it comes at a difficulty.
int HeroNumber(int day, int level, int place) {
    // Day 2, difficulty 3 and place 1 give 1231. The numbers stay distinct as long as a place has
    // one digit.
    return 1000 + day * 100 + level * 10 + place;
}

std::vector<Detail> ReadHeroes(const GameData& data, const std::filesystem::path& folder, int day) {
    static const std::vector<std::string> names = [] {
        std::vector<std::string> all;
        for (int each = 1; each <= kDays; ++each) all.push_back(TrialStageTypeName(each));
        return all;
    }();
    const std::vector<std::string_view> days(names.begin(), names.end());
    std::vector<Detail> heroes;
    for (const Table::Row& row : Table(folder / "ordeal-heroes.tsv")) {
        // OneOf counts from 0, days from 1. Rows keep their order, and the first of a day becomes
        // its leader.
        if (row.OneOf("Day", days) + 1 != day) continue;
        const Kind* kind = data.Hero(row.Whole("Hero", 1, 999));
        if (!kind) row.Refuse("Hero", "doesn't exist");
        heroes.push_back({.kind = kind->number,
                          .name = ReadText(row, "Name", "&@"),
                          .health = row.Decimal("Health", 0.1f, 1000),
                          .attack = row.Decimal("Attack", 0.1f, 1000),
                          .scale = row.Decimal("Scale", 0.1f, 5),
                          .skills = kind->skills,
                          .skillLevels = kind->skillLevels});
    }
    return heroes;
}

// Rounds to whole hundreds, but never down to 0: 1249 becomes 1200, 1250 becomes 1300 and 30
// becomes 100.
int Rounded(float damage) {
    return std::max(1, static_cast<int>(std::lround(damage / kRoundDamage))) * kRoundDamage;
}

void ReadChests(GameData& data, const std::filesystem::path& folder) {
    for (const Table::Row& row : Table(folder / "ordeal-chests.tsv")) {
        // Names the difficulty, not the chest: further rows with the same number add further
        // chests to it on all seven days.
        const int level = row.Whole("No", 1, kLevels);
        const float share = row.Decimal("Share", 0.01f, 3);
        const auto reward = ReadAmounts(row, "Reward", data);
        if (reward.size() != 1) row.Refuse("Reward", "a chest holds one thing");
        for (int day = 1; day <= kDays; ++day) {
            Ordeal& ordeal = data.ordeals.at({day, level});
            const int place = static_cast<int>(ordeal.chests.size()) + 1;
            // With 12400 health, a share of 0.5 opens at 6200 damage; shares above 1 ask for more
            // than the heroes have together.
            ordeal.chests.push_back({HeroNumber(day, level, place), Rounded(share * static_cast<float>(ordeal.health)),
                                     reward[0].item, reward[0].quantity});
        }
    }
}

}  // namespace

void ReadOrdeals(GameData& data, const std::filesystem::path& folder) {
    for (int day = 1; day <= kDays; ++day) {
        const std::vector<Detail> heroes = ReadHeroes(data, folder, day);
        for (const Table::Row& row : Table(folder / "ordeals.tsv")) {
            Ordeal ordeal{
                .day = day, .level = row.Whole("No", 1, kLevels), .timeLimit = row.Whole("TimeLimit", 10, 3600)};
            // Must come before front(), which needs a first hero.
            if (heroes.empty()) row.Refuse("No", "nobody comes on one of the days");
            ordeal.leader = heroes.front().kind;
            float health = 0;
            // A copy, as the next difficulty starts from the unchanged heroes.
            for (Detail hero : heroes) {
                hero.number = HeroNumber(day, ordeal.level, static_cast<int>(ordeal.heroes.size()) + 1);
                hero.level = row.Whole("HeroLevel", 1, 100);
                // Health is still a factor here: 2 from the hero times 1.5 from the row makes 3,
                // which then multiplies the kind's points and its growth.
                hero.health *= row.Decimal("Health", 0.1f, 100);
                const Kind& kind = *data.Hero(hero.kind);
                health += kind.healthPoint * hero.health * data.GrowthOf(kind, hero.level).health;
                ordeal.heroes.push_back(hero.number);
                data.ordealHeroes.emplace(hero.number, std::move(hero));
            }
            ordeal.health = Rounded(health);
            Add(data.ordeals, {day, ordeal.level}, std::move(ordeal), row, "No");
        }
    }
    ReadChests(data, folder);
    for (const Table::Row& row : Table(folder / "ordeal-ranks.tsv")) {
        // Fills the ranks up to this one: rows for 1, 3 and 10 reward rank 1, then 2 and 3, then 4
        // to 10. A row that doesn't go beyond the ranks before it adds nothing.
        const auto lastRank = static_cast<std::size_t>(row.Whole("LastRank", 1, 100));
        const auto rewards = ReadAmounts(row, "Rewards", data);
        if (rewards.size() > 3) row.Refuse("Rewards", "players see only three");
        while (data.ordealRankRewards.size() < lastRank) data.ordealRankRewards.push_back(rewards);
    }
}

}  // namespace Server::Readers
