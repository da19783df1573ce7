#include <gtest/gtest.h>

#include <algorithm>
#include <ostream>
#include <string>

#include "core/GameTest.h"
#include "fight/FightBench.h"
#include "fight/GameKinds.h"
#include "platform/engine/Engine.h"
#include "platform/object/EnumNames.h"
#include "platform/object/Scenes.h"
#include "ruler/TalentTable.h"

// The game's real stages, fought by teams such as players have when they reach them.

namespace {

struct Milestone {
    int stage, floors, level;
    int talents;  ///< levels of each of the ruler's
    int skills;   ///< the level of each
    std::vector<int> team;
    StageType type = StageType::BOSS_BATTLE;

    friend void PrintTo(const Milestone& milestone, std::ostream* stream) { *stream << "stage " << milestone.stage; }
};

/// The first summoning and the first tickets bring monsters of up to four stars, a month of them many with five.
const std::vector<int> kOneFloor = {51, 43, 28, 30, 24}, kTwoFloors = {50, 38, 36, 31, 32, 35, 43, 45, 40, 20},
                       kThreeFloors = {22, 38, 34, 50, 36, 41, 48, 47, 31, 32, 35, 43, 45, 40, 46},
                       kRobbers = {38, 34, 31, 43, 40},
                       kMasters = {22, 57, 38, 54, 34, 50, 56, 41, 48, 58, 53, 36, 55, 47, 59};

struct Campaign : GameTest, testing::WithParamInterface<Milestone> {
    static int Victories(int level) {
        const auto& [number, floors, ownLevel, talents, skills, team, type] = GetParam();
        const GameKinds kinds;
        const ::Stage stage = GameKinds::Stage(type, number);
        const float limit = std::min(180.0f, static_cast<float>(stage.TimeLimit));
        for (const TalentKind& talent : kTalents) talent.setLevel(talents);
        int victories = 0;
        for (const std::uint32_t seed : {1, 2, 3, 4, 5}) {
            FightBench bench(seed, 5, floors);
            bench.AddTeam(kinds.Monsters(team), level, skills);
            victories += bench.RunStage(stage, limit) < limit && bench.CountAlive(true) > 0;
            Scenes::Root().DestroyChildren();
            Engine::Frame(0);
        }
        return victories;
    }
};

}  // namespace

TEST_P(Campaign, MonstersOfItsTimeWinAndMuchWeakerOnesLose) {
    EXPECT_GE(Victories(GetParam().level), 3);
    EXPECT_LE(Victories(GetParam().level / 2), 1);
}

INSTANTIATE_TEST_SUITE_P(Stages, Campaign,
                         testing::Values(Milestone{20, 1, 13, 0, 1, kOneFloor}, Milestone{30, 1, 30, 0, 1, kOneFloor},
                                         Milestone{60, 2, 42, 2, 2, kTwoFloors},
                                         Milestone{100, 3, 72, 7, 3, kThreeFloors},
                                         Milestone{140, 3, 100, 12, 4, kMasters}),
                         [](const auto& info) { return std::to_string(info.param.stage); });

// The hardest ones, with monsters of the level that the game recommends.
INSTANTIATE_TEST_SUITE_P(Robberies, Campaign,
                         testing::Values(Milestone{3, 1, 55, 5, 1, kRobbers, StageType::ROBBERY_TREASURE},
                                         Milestone{3, 1, 55, 5, 1, kRobbers, StageType::ROBBERY_COIN},
                                         Milestone{3, 1, 55, 5, 1, kRobbers, StageType::ROBBERY_UPGRADE_MATERIAL}),
                         [](const auto& info) { return std::string(EnumNames<StageType>::Of(info.param.type)); });
