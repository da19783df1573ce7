#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "platform/object/Scenes.h"
#include "play/Player.h"

using namespace DataStorageHandler;

TEST(OpeningTest, LeadsANewPlayerToHisDungeon) {
    Player player;
    player.Picture("title-loading");
    player.WaitForShown("Start");
    player.Picture("title");
    player.Tap("Start");
    player.WaitForScene("ComicScene");
    player.Seconds(2);
    player.Picture("comic-1");
    player.TapAt({0, 0});
    player.Seconds(2);
    player.Picture("comic-2");
    player.TapAt({0, 0});
    player.WaitForScene("TutorialScene_ChooseTeam");
    player.WaitForShown("OkButton");
    player.Seconds(0.5f);
    player.Picture("team-info");
    player.Tap("OkButton");
    player.Seconds(1);
    player.Picture("team-a");
    player.Tap("Choose");
    player.WaitForScene("MainScene");
    EXPECT_EQ(GetAllMonsterItems().size(), 2u);
}
