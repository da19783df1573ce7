#include <gmock/gmock.h>

#include "core/DataStorageHandler.h"
#include "core/GetItemHandler.h"
#include "heroes/EnemyBagManager.h"
#include "heroes/HeadHuntingManager.h"
#include "play/NewPlayer.h"
#include "stages/HeadHuntDetailStageLoadingHandler.h"

using namespace DataStorageHandler;

namespace {

/// Twenty-two victories make the ruler old enough for the first stage.
Routine GrowUp(bool& isGrown) {
    for (int stage = 1; stage <= 22; ++stage)
        co_await ServerRequest(URLCommon::URL_GetStageResult, {{"stage_type", "0"},
                                                               {"stage_no", std::to_string(stage)},
                                                               {"clear_time", "60"},
                                                               {"hero_list", ""},
                                                               {"trap_list", ""}})
            .Sent();
    co_await ServerRequest(URLCommon::URL_GetKingLevelupInfo).Sent();
    isGrown = true;
}

class HeadHuntingTest : public testing::Test {
protected:
    HeadHuntingTest() {
        NewPlayer::Prepare(player);
        SetHasTutorialOver();
        SetDruvanLevel(12);
        for (const int hero : {1, 2, 3, 5, 7, 9, 17, 22, 29}) SetNewEnemyQuantity(hero, 3);
        gifts = &Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        gifts->PHP_SetItem(24, 5);
        bool isGrown = false;
        gifts->Run(GrowUp(isGrown));
        player.WaitFor([&] { return isGrown; });
    }
    void Enter(int stage) {
        bool isReady = false;
        HeadHuntingStage chosen;
        chosen.StageNo = stage;
        HeadHuntDetailStageLoadingHandler::HTTP_GetHeadHuntingStageDetail(*gifts, chosen, [&] { isReady = true; });
        player.WaitFor([&] { return isReady; });
        Scenes::Load("GameScene_HeadHunting");
        player.WaitForScene("GameScene_HeadHunting");
        player.Seconds(1);
    }

    Player player{"Showroom", true};
    Ref<GetItemHandler> gifts;
};

}  // namespace

TEST_F(HeadHuntingTest, HeroesRaidAStage) {
    Enter(1);
    player.Picture("hunt-difficulty");
    player.Tap("Next");
    player.Seconds(0.5f);
    player.Picture("hunt-team-empty");
    player.Tap("FillTeam");
    player.Seconds(0.5f);
    player.Picture("hunt-templates");
    player.Tap("BestTeam");
    player.Seconds(0.5f);
    player.Picture("hunt-team");
    player.Tap("Open");
    player.Seconds(0.5f);
    player.Picture("hunt-bag");
    player.Tap("BagClose");
    player.Tap("Start");
    for (int i = 0; i < 5; ++i) {
        player.Seconds(2.5f);
        player.Picture(fmt::format("hunt-raid-{}", i));
    }
    player.WaitForShown("Ok");
    player.Seconds(1);
    player.Picture("hunt-result");
    EXPECT_TRUE(GetHasClearHeadHuntingDifficult(1, 1));
    player.Tap("Ok");
    player.Seconds(3);
    player.Picture("hunt-rewards");
}
