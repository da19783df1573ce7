/*
 * Draws the heroes of a wave from the table row of the idle level, with the difficulty deciding
 * their number and extra level.
 */
#include "home/IdleWave.h"

#include <algorithm>

#include "protocol/WWWFormHelper.h"

namespace {

constexpr int kLowestLevel = 1;
constexpr int kHighestLevel = 100;
constexpr int kAnyWave[] = {1, 1, 13, 22, 22};

int DrawHero(const IdleModeInfo& row, Random& random) {
    // Picks by weight: for rates 1 and 3 a draw of 2.5 passes the first sum, 1, and stops at the
    // second, 4. An empty list gives 0, which Draw leaves out.
    float total = 0;
    for (const auto& rate : row.IdleModeEnemySpawnRateList) total += rate.enemy_spawn_rate;
    const float drawn = random.Float(0, total);
    float sum = 0;
    for (const auto& rate : row.IdleModeEnemySpawnRateList)
        if ((sum += rate.enemy_spawn_rate) >= drawn) return rate.enemy_no;
    return 0;
}

}  // namespace

IdleWave IdleWave::Draw(std::span<const IdleModeInfo> table, int idleLevel, int difficulty, Random& random) {
    const auto row =
        std::ranges::find(table, std::clamp(idleLevel, kLowestLevel, kHighestLevel), &IdleModeInfo::StageNo);
    if (row == table.end()) return {{std::begin(kAnyWave), std::end(kAnyWave)}, 0};
    IdleWave wave{{}, std::max(difficulty - row->Quantity, 0)};
    // For a quantity of 4 and a difficulty of 6, this draws 4 + 4 = 8 heroes, and the remaining 2
    // became the added level.
    for (int i = 0; i < row->Quantity + std::min(difficulty, row->Quantity); i++)
        if (const int hero = DrawHero(*row, random)) wave.EnemyNos.push_back(hero);
    return wave;
}

int IdleWave::DifficultyGain(int wave, int monstersKilled) {
    const int forCount = wave == 10 ? 10 : wave == 20 ? 12 : wave == 30 ? 15 : 0;
    return forCount + (monstersKilled == 0 ? 1 : 0);
}

std::string IdleWave::GetStringOfHeroList(std::span<const int> enemyNos) {
    return WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(enemyNos);
}
