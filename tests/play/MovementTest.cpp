/*
 * Plays a whole battle and watches every living fighter frame by frame, to find those who flicker
 * between left and right or walk against their own direction. A Trail per fighter's name keeps the
 * last place and counts the faults, which are judged when the battle has been decided.
 */
#include <gtest/gtest.h>

#include "combat/CharacterCore.h"
#include "modes/main/MainBattleHandler.h"
#include "play/NewPlayer.h"

namespace {

constexpr int kQuickTurnFrames = 24;
constexpr float kStep = 0.004f;  // a sixtieth of a second's walk is longer

/// How a fighter has moved so far, frame by frame.
struct Trail {
    bool facesLeft;
    Vec2 place;
    // Starts at the limit, so a fighter's first turn never counts as quick.
    int sinceTurn = kQuickTurnFrames;
    int quickTurns = 0;
    int stepsBackwards = 0;

    void Follow(const CharacterCore& fighter) {
        const Vec2 step = fighter.Position() - place;
        const bool nowLeft = fighter.Body.IsFacingToLeft;
        // Who goes up or down may drift to a side without turning.
        const bool goesSideways = std::abs(step.x) > std::max(kStep, std::abs(step.y));
        if (goesSideways && (step.x < 0) != nowLeft) ++stepsBackwards;
        ++sinceTurn;
        if (nowLeft != facesLeft) {
            // The counter has already gone up for this frame: a turn 23 frames after the last one
            // is quick, one after 24 isn't.
            if (sinceTurn < kQuickTurnFrames) ++quickTurns;
            sinceTurn = 0;
        }
        facesLeft = nowLeft;
        place = fighter.Position();
    }
};

}  // namespace

TEST(MovementTest, NobodyTurnsBackAndForthOrWalksBackwards) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    const auto entry = [](int bagIndex) {
        return fmt::format("{},{}", DataStorageHandler::GetMonsterItem(bagIndex)->MonsterNo, bagIndex);
    };
    DataStorageHandler::SetMainBattleModeRoomMonsterInfo(0, entry(1) + ";-1,-1;" + entry(2));
    player.GoTo("GameScene_MainBattle");
    player.Tap("Start");

    std::map<std::string, Trail> trails;
    const MainBattleHandler& battle = *MainBattleHandler::Instance();
    while (!battle.IsWin && !battle.IsLose) {
        player.Frames(1);
        for (const CharacterCore* fighter : Scenes::FindShown<CharacterCore>()) {
            if (!fighter->IsAlive()) continue;
            const Trail first{fighter->Body.IsFacingToLeft, fighter->Position()};
            // Inserts the trail only when the name is new; otherwise the old one goes on. A new
            // trail begins at the current place, so its first step is zero.
            trails.try_emplace(fighter->Object().name, first).first->second.Follow(*fighter);
        }
    }
    // Guards against a battle in which hardly anybody was followed.
    EXPECT_GE(trails.size(), 6u);
    for (const auto& [name, trail] : trails) {
        EXPECT_EQ(trail.quickTurns, 0) << name;
        EXPECT_LE(trail.stepsBackwards, 1) << name << ", which is more than anybody sees";
    }
}
