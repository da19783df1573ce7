#include <gtest/gtest.h>

#include <algorithm>

#include "home/IdleWave.h"

namespace {

const std::vector<IdleModeInfo> kTable = {{1, {{2, 3}, {7, 1}}, 5}, {100, {{9, 1}}, 2}};

}  // namespace

TEST(IdleWaveTest, DifficultyBringsMoreHeroesThenStrongerOnes) {
    Random random(1);
    const struct {
        int level, difficulty;
        std::size_t heroes;
        int addedLevel;
    } cases[] = {{1, 0, 5, 0}, {1, 3, 8, 0},   {1, 5, 10, 0}, {1, 12, 10, 7},
                 {0, 0, 5, 0}, {250, 1, 3, 0}, {50, 9, 5, 0}};
    for (const auto& [level, difficulty, heroes, addedLevel] : cases) {
        const IdleWave wave = IdleWave::Draw(kTable, level, difficulty, random);
        EXPECT_EQ(wave.EnemyNos.size(), heroes) << level << " " << difficulty;
        EXPECT_EQ(wave.AddedLevel, addedLevel) << level << " " << difficulty;
    }
}

TEST(IdleWaveTest, KindsComeAsOftenAsTheirWeightSays) {
    Random random(1);
    int common = 0, all = 0;
    for (int i = 0; i < 400; i++)
        for (const int hero : IdleWave::Draw(kTable, 1, 0, random).EnemyNos) {
            common += hero == 2;
            all++;
        }
    EXPECT_NEAR(static_cast<float>(common) / static_cast<float>(all), 0.75f, 0.03f);
}

TEST(IdleWaveTest, DifficultyRisesWithWavesWithoutLosses) {
    const struct {
        int wave, killed, gain;
    } cases[] = {{1, 0, 1}, {1, 2, 0}, {10, 0, 11}, {10, 1, 10}, {20, 0, 13}, {30, 1, 15}, {31, 1, 0}, {40, 0, 1}};
    for (const auto& [wave, killed, gain] : cases)
        EXPECT_EQ(IdleWave::DifficultyGain(wave, killed), gain) << wave << " " << killed;
}

TEST(IdleWaveTest, HeroesAreReportedByKind) {
    EXPECT_EQ(IdleWave::GetStringOfHeroList(std::vector{22, 22, 1}), "22,2;1,1");
    EXPECT_EQ(IdleWave::GetStringOfHeroList(std::vector{13, 1, 13}), "13,2;1,1");
    EXPECT_EQ(IdleWave::GetStringOfHeroList({}), "");
}
