/*
 * Turns one random engine per thread into numbers, heroes, captives and skills. Below and Share
 * draw plain numbers; Hero, Captives and Personality use Below to pick an entry from the game's
 * tables, while Heroes takes whole shares of a crowd from the engine at once. Hero and captive
 * draws leave out the divine avatar.
 */
#include "server/state/Dice.h"

#include <array>
#include <numeric>
#include <random>

#include "protocol/Exchanges.h"
#include "server/tables/GameData.h"

namespace Server {

namespace {

/// How many of a hundred heroes are of rarity 1 to 5.
constexpr std::array kHeroRarities = {42, 30, 18, 8, 2};

// Each thread has its own engine, seeded at its first use, so draws need no lock and Seed changes
// the luck of the calling thread alone.
std::mt19937& Engine() {
    thread_local std::mt19937 engine{std::random_device{}()};
    return engine;
}

}  // namespace

void Dice::Seed(unsigned seed) {
    Engine().seed(seed);
}

// The count must be at least 1, because the distribution needs a lower bound that isn't above the
// upper one.
int Dice::Below(int count) {
    return std::uniform_int_distribution(0, count - 1)(Engine());
}

double Dice::Share() {
    return std::uniform_real_distribution(0.0, 1.0)(Engine());
}

int Dice::Hero(const GameData& data, std::optional<CharacterType> type) {
    int share = Below(std::accumulate(kHeroRarities.begin(), kHeroRarities.end(), 0));
    int rarity = 1;
    // Walks down the table until the share falls into a part: 75 leaves 33 after the 42, then 3
    // after the 30, and 3 is below 18, so the rarity is 3.
    for (const int part : kHeroRarities) {
        if (share < part) break;
        share -= part;
        ++rarity;
    }
    std::vector<int> heroes;
    for (const auto& [number, kind] : data.heroes)
        if (kind.rarity == rarity && number != Exchanges::kDivineAvatar && (!type || kind.type == *type))
            heroes.push_back(number);
    return heroes.at(static_cast<std::size_t>(Below(static_cast<int>(heroes.size()))));
}

std::map<int, int> Dice::Heroes(const GameData& data, int count) {
    std::map<int, int> kinds;
    for (const auto& [number, kind] : data.heroes)
        if (number != Exchanges::kDivineAvatar) ++kinds[kind.rarity];
    std::vector<std::pair<int, double>> chances;
    // A rarity's part is split evenly among its heroes: with four of rarity 4 each weighs 8 / 4 =
    // 2.
    for (const auto& [number, kind] : data.heroes)
        if (number != Exchanges::kDivineAvatar)
            chances.emplace_back(
                number, 1.0 * kHeroRarities.at(static_cast<std::size_t>(kind.rarity - 1)) / kinds[kind.rarity]);
    // Kind after kind takes its share of those that are left; for the last one that is all.
    std::map<int, int> drawn;
    for (std::size_t i = 0; i < chances.size() && count > 0; ++i) {
        const double left = std::accumulate(chances.begin() + static_cast<std::ptrdiff_t>(i), chances.end(), 0.0,
                                            [](double sum, const auto& each) { return sum + each.second; });
        // The chance is relative to the weights still left, as earlier kinds have already taken
        // their part of the count.
        const int share = std::binomial_distribution(count, chances[i].second / left)(Engine());
        if (share > 0) drawn[chances[i].first] = share;
        count -= share;
    }
    return drawn;
}

std::map<int, int> Dice::Captives(const GameData& data, int count, int mostRarity) {
    std::vector<int> kinds;
    for (const auto& [number, kind] : data.heroes)
        if (kind.rarity <= mostRarity && number != Exchanges::kDivineAvatar) kinds.push_back(number);
    std::map<int, int> captives;
    for (int i = 0; i < count; ++i)
        ++captives[kinds.at(static_cast<std::size_t>(Below(static_cast<int>(kinds.size()))))];
    return captives;
}

int Dice::Personality(const GameData& data) {
    return std::next(data.hammerSkills.begin(), Below(static_cast<int>(data.hammerSkills.size())))->second;
}

}  // namespace Server
