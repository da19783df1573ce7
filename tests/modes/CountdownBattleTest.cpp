/*
 * Checks how a battle against the clock is decided, using a small referee that counts its verdicts
 * in place of carrying them out. Begin starts the stage and then fills the lists of both sides,
 * and Pass lets frames run. The outcome follows from who is left in the lists and from the time
 * that has gone by.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "core/GameTest.h"
#include "modes/CountdownBattle.h"
#include "modes/GameCoreSystem.h"

namespace {

constexpr int kTimeLimit = 8;

class Referee : public CountdownBattle {
public:
    ::GameStageMode Mode() const override { return ::GameStageMode::RobberyMode; }
    GameState BattleState() const override { return GameState::RobberyBattleMode_Battle; }
    void DetermineWinLose() override { ++decisions; }

    /// The only hero comes after two seconds; three seconds later nobody else can.
    void Begin(std::size_t monsters, std::size_t heroes) {
        SpawnEnemyInfo hero;
        hero.SpawnTime = 2;
        BeginStage(kTimeLimit, {hero}, 3);
        BeginFight();
        // The entries are default-made, as these tests need just the sizes of the lists. They are
        // filled after the start of the fight.
        Monsters.resize(monsters);
        Enemies.resize(heroes);
    }
    float TimeLeft() const { return timeLeft; }

    int decisions = 0;
};

class CountdownBattleTest : public GameTest {
protected:
    CountdownBattleTest() {
        SceneObject& scene = NewObject();
        referee = &scene.Add<Referee>();
        scene.Add<GameCoreSystem>().SetState(GameState::RobberyBattleMode_Battle);
    }

    // Rounded, because the division may land just below a whole number and a plain cast would then
    // lose a frame.
    void Pass(float seconds) { Frames(static_cast<int>(std::round(seconds / kFrame))); }

    Referee* referee = nullptr;
};

}  // namespace

TEST_F(CountdownBattleTest, NobodyWinsBeforeTheLastHeroCouldCome) {
    referee->Begin(1, 0);
    // The hero is due at 2 and three more seconds are allowed, so an empty enemy list means
    // victory from second 5: not at 4.8, but at 5.2.
    Pass(4.8f);
    EXPECT_FALSE(referee->IsDecided());
    Pass(0.4f);
    EXPECT_TRUE(referee->IsWin);
    const float left = referee->TimeLeft();
    EXPECT_NEAR(left, kTimeLimit - 5, 0.1f);
    Pass(1);
    // The frames go on after the verdict, which must still be given a single time.
    EXPECT_EQ(referee->decisions, 1);
    EXPECT_EQ(referee->TimeLeft(), left) << "the clock stands still";
}

TEST_F(CountdownBattleTest, TimeRunsOutForThePlayer) {
    referee->Begin(1, 1);
    Pass(kTimeLimit + 0.2f);
    EXPECT_TRUE(referee->IsLose);
    // The clock stops at exactly zero although the frames run past the limit.
    EXPECT_EQ(referee->TimeLeft(), 0);
}

TEST_F(CountdownBattleTest, WhoFallsTogetherWithTheLastHeroHasLost) {
    // With both sides empty the loss is found at once, without the five seconds' wait that a win
    // needs.
    referee->Begin(0, 0);
    Pass(0.1f);
    EXPECT_TRUE(referee->IsLose);
    EXPECT_FALSE(referee->IsWin);
}
