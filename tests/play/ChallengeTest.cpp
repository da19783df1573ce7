/*
 * Plays a challenge from the main scene through the battle and back, and checks that the victory
 * opens the next stage. Storage and the list of stages are set up first, and everything after that
 * happens by taps. The list outlives the scene changes, so the test can read the result from it at
 * the end.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "core/records/MonsterItem.h"
#include "play/NewPlayer.h"
#include "stages/StageInfoHandler.h"

TEST(ChallengeTest, AVictoryOpensTheNextOne) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    DataStorageHandler::SetHasTutorialOver();
    DataStorageHandler::SetHasUnlockChallengeMode();
    std::string team;
    for (int index = 1; index <= 2; ++index) {
        const auto monster = DataStorageHandler::GetMonsterItem(index);
        monster->Level = 100;
        DataStorageHandler::SetMonsterItem(*monster, true);
        // Each entry is the monster's number and its bag index. Two monsters and three pairs of -1
        // fill the five places of the floor.
        team += fmt::format("{},{};", monster->MonsterNo, index);
    }
    DataStorageHandler::SetMainBattleModeRoomMonsterInfo(0, team + "-1,-1;-1,-1;-1,-1");
    // It hangs on the persistent root because the reference is still used after two changes of
    // scene. For the same reason the test has to destroy it itself.
    auto& stages = Scenes::PersistentRoot().AddChild("Stages").Add<StageInfoHandler>();
    stages.NormalStageClearInfoList = {ChallengeStageClearInfo("11,1,0,0,0,0,0"),
                                       ChallengeStageClearInfo("11,2,0,0,0,0,0")};
    player.GoTo("MainScene");
    player.Seconds(1);
    player.Tap("Challenge");
    player.Seconds(0.5f);
    // The first stage isn't cleared yet, so this tap brings a message with "Ok" and no "Fight".
    player.Tap("NormalStage2");
    player.WaitForShown("Ok");
    player.Tap("Ok");
    player.Seconds(1);
    player.Tap("NormalStage1");
    player.WaitForShown("Fight");
    player.Seconds(0.5f);
    player.Tap("Fight");
    player.WaitForScene("GameScene_MainBattle");
    player.Seconds(2);
    player.Tap("Start");
    player.WaitFor([&] { return player.Sees("Result"); }, "the end of the battle", 200);
    player.WaitForShown("Ok");
    player.Seconds(0.5f);
    player.Picture("challenge-won");
    player.Tap("Ok");
    player.WaitForShown("TapToClose");
    player.TapAt({0, -900});
    player.WaitForScene("MainScene");
    player.WaitForShown("ChallengePopup");
    player.Seconds(0.5f);
    EXPECT_EQ(stages.NormalStageClearInfoList[0].ClearCheck, ClearCheck::Cleared);
    // An animation would catch the taps meant for the window, and another may follow it, so this
    // repeats until none is seen.
    while (player.Sees("LevelUpAnimation")) {
        player.TapAt({0, 0});
        player.Seconds(1);
    }
    player.Picture("challenge-next");
    EXPECT_TRUE(player.Sees("MainMission")) << "it waits below the window";
    player.Tap("NormalStage2");
    player.WaitForShown("Fight");
    stages.Object().Destroy();
}
