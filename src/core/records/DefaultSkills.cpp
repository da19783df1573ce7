#include "core/records/DefaultSkills.h"

#include <algorithm>
#include <array>

namespace {

struct MonsterSkills {
    int monster;
    std::array<int, 2> numbers;
};

/// Ordered by monster.
constexpr MonsterSkills kMonsters[] = {
    {1, {24, 43}},   {2, {35, 25}},   {3, {22, 52}},  {4, {24, 52}},  {5, {29, 25}},  {6, {34, 24}},  {7, {53, 42}},
    {8, {36, 22}},   {9, {54, 23}},   {10, {21, 23}}, {11, {1, 52}},  {12, {22, 43}}, {13, {13, 35}}, {14, {23, 44}},
    {15, {33, 52}},  {16, {42, 52}},  {17, {14, 22}}, {18, {21, 23}}, {19, {13, 23}}, {20, {45, 34}}, {21, {6, 52}},
    {22, {88, 83}},  {23, {18, 42}},  {24, {21, 25}}, {25, {1, 43}},  {26, {24, 34}}, {27, {14, 22}}, {28, {34, 44}},
    {29, {21, 34}},  {30, {44, 43}},  {31, {28, 24}}, {32, {45, 23}}, {33, {66, 25}}, {34, {84, 40}}, {35, {1, 48}},
    {36, {75, 48}},  {37, {12, 34}},  {38, {6, 85}},  {39, {16, 23}}, {40, {55, 27}}, {41, {90, 22}}, {42, {21, 34}},
    {43, {42, 27}},  {44, {6, 48}},   {45, {4, 52}},  {46, {21, 52}}, {47, {6, 86}},  {48, {87, 33}}, {49, {21, 44}},
    {50, {78, 34}},  {51, {3, 22}},   {52, {77, 76}}, {53, {20, 27}}, {54, {26, 52}}, {55, {2, 34}},  {56, {71, 44}},
    {57, {68, 19}},  {58, {5, 19}},   {59, {69, 23}}, {60, {39, 70}}, {61, {94, 52}}, {62, {95, 70}}, {63, {105, 106}},
    {998, {74, 72}}, {999, {73, 72}},
};

/// A skill number of 0 ends the list.
struct HeroSkills {
    int hero;
    std::array<int, 3> numbers;
    std::array<int, 3> levels;
};

/// Ordered by hero.
constexpr HeroSkills kHeroes[] = {
    {2, {21}, {1}},
    {3, {82}, {1}},
    {4, {34}, {1}},
    {5, {21}, {1}},
    {6, {21}, {8}},
    {9, {21}, {2}},
    {10, {21}, {3}},
    {11, {47}, {1}},
    {12, {21}, {8}},
    {13, {46}, {1}},
    {14, {54}, {4}},
    {15, {80}, {7}},
    {16, {81}, {5}},
    {17, {89}, {1}},
    {19, {83}, {5}},
    {20, {89}, {5}},
    {21, {91}, {1}},
    {22, {1}, {2}},
    {23, {3}, {8}},
    {24, {1}, {8}},
    {25, {12}, {2}},
    {26, {93}, {4}},
    {27, {79, 42}, {3, 10}},
    {28, {4}, {4}},
    {29, {9}, {1}},
    {30, {41}, {1}},
    {32, {15}, {4}},
    {33, {15}, {7}},
    {34, {16}, {7}},
    {36, {7}, {1}},
    {38, {21}, {5}},
    {39, {92, 19}, {1, 3}},
    {40, {26, 70}, {7, 10}},
    {41, {3, 70}, {2, 10}},
    {42, {81, 70}, {10, 10}},
    {43, {26, 70}, {10, 10}},
    {44, {21, 27, 83}, {5, 10, 10}},
    {46, {103}, {1}},
    {47, {104}, {1}},
};

const HeroSkills* FindHero(int enemyNo) {
    const auto found = std::ranges::lower_bound(kHeroes, enemyNo, {}, &HeroSkills::hero);
    return found != std::end(kHeroes) && found->hero == enemyNo ? found : nullptr;
}

std::vector<int> Filled(const std::array<int, 3>& list) {
    return {list.begin(), std::ranges::find(list, 0)};
}

}  // namespace

namespace DataStorageHandler {

std::vector<int> GetGeneralMonsterSkillNumbers(int monsterNo) {
    const auto found = std::ranges::lower_bound(kMonsters, monsterNo, {}, &MonsterSkills::monster);
    if (found == std::end(kMonsters) || found->monster != monsterNo) return {};
    return {found->numbers.begin(), found->numbers.end()};
}

std::vector<int> GetGeneralEnemySkillNumbers(int enemyNo) {
    const auto hero = FindHero(enemyNo);
    return hero ? Filled(hero->numbers) : std::vector<int>();
}

std::vector<int> GetGeneralEnemySkillLevel(int enemyNo) {
    const auto hero = FindHero(enemyNo);
    return hero ? Filled(hero->levels) : std::vector<int>();
}

}  // namespace DataStorageHandler
