#include "server/state/Dice.h"

#include <array>
#include <numeric>
#include <random>

#include "server/tables/GameData.h"

namespace Server {

namespace {

/// How many of a hundred heroes are of rarity 1 to 5.
constexpr std::array kHeroRarities = {42, 30, 18, 8, 2};
/// Never comes by chance.
constexpr int kDivineAvatar = 45;

std::mt19937& Engine() {
    thread_local std::mt19937 engine{std::random_device{}()};
    return engine;
}

}  // namespace

void Dice::Seed(unsigned seed) {
    Engine().seed(seed);
}

int Dice::Below(int count) {
    return std::uniform_int_distribution(0, count - 1)(Engine());
}

double Dice::Share() {
    return std::uniform_real_distribution(0.0, 1.0)(Engine());
}

int Dice::Hero(const GameData& data, std::optional<CharacterType> type) {
    int share = Below(std::accumulate(kHeroRarities.begin(), kHeroRarities.end(), 0));
    int rarity = 1;
    for (const int part : kHeroRarities) {
        if (share < part) break;
        share -= part;
        ++rarity;
    }
    std::vector<int> heroes;
    for (const auto& [number, kind] : data.heroes)
        if (kind.rarity == rarity && number != kDivineAvatar && (!type || kind.type == *type)) heroes.push_back(number);
    return heroes.at(static_cast<std::size_t>(Below(static_cast<int>(heroes.size()))));
}

int Dice::Personality(const GameData& data) {
    return std::next(data.hammerSkills.begin(), Below(static_cast<int>(data.hammerSkills.size())))->second;
}

}  // namespace Server
