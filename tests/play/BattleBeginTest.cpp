/*
 * Checks for five kinds of battle that no fight starts before its price is paid, and that a battle
 * cut off by the end of the program still counts as ended. The fixture prepares a ruler with
 * tickets, teams and won stages, and Enter brings him to the start button by the way that the mode
 * needs. The test then sits between game and server, first withholding the answer to the price and
 * later watching for the request that ends the battle.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "flow/HubReturn.h"
#include "modes/GameCoreSystem.h"
#include "modes/attack/PlayerInfoList.h"
#include "modes/hunt/HeadHuntDetailStageLoadingHandler.h"
#include "modes/robbery/RobberyStages.h"
#include "play/GoBetween.h"
#include "play/GrownRuler.h"
#include "play/NewPlayer.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

struct Mode {
    const char* name;
    /// The operations that take the price and end the battle.
    const char *price, *result;
    GameState fight;
};
// GoogleTest finds this by its name and parameter type and prints the mode's name instead of the
// raw bytes of the struct.
void PrintTo(const Mode& mode, std::ostream* out) {
    *out << mode.name;
}

/// A ruler who may fight everywhere, just before the start button.
class BattleBegin : public testing::TestWithParam<Mode> {
protected:
    BattleBegin() {
        NewPlayer::Prepare(player);
        for (void (*open)() : {SetHasUnlockBattleScene, SetHasUnlockRobbery, SetHasUnlockHeadHunting, SetHasUnlockPvP})
            open();
        gifts = &Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        for (const int ticket : {24, 25}) gifts->PHP_SetItem(ticket, 5);
        WinStages(player, *gifts, 41);
        SetDruvanLevel(22);
        SetNewEnemyQuantity(1, 3);
        // One monster in the first place and -1 in the four others, which stay empty.
        const std::string team = fmt::format("{},1;-1,-1;-1,-1;-1,-1;-1,-1", GetMonsterItem(1)->MonsterNo);
        SetMainBattleModeRoomMonsterInfo(0, team);
        SetRobberyModeRoomMonsterInfo(0, team);
        SetTrialModeRoomMonsterInfo(0, team);
        const std::vector<int> heroes = {1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0};
        SetHeadHuntingEnemyTeam(1, heroes);
        SetPvPEnemyTeam(heroes);
    }

    // The main battle opens directly. Robbery and head hunting first fetch their stage, and the
    // scene may open only once ready has been called. The remaining two modes are reached through
    // the hub, where a flag set beforehand decides which part of it opens.
    void Enter(std::string_view mode) {
        if (mode == "GameScene_MainBattle") return Open(mode);
        bool isReady = false;
        const auto ready = [&] { isReady = true; };
        if (mode == "GameScene_Robbery") {
            HTTP_GetRobberyStages(*gifts, StageType::ROBBERY_TREASURE, ready, {});
        } else if (mode == "GameScene_HeadHunting") {
            HeadHuntingStage stage;
            stage.StageNo = 1;
            HeadHuntDetailStageLoadingHandler::HTTP_GetHeadHuntingStageDetail(*gifts, stage, ready);
        } else {
            return EnterFromHub(mode);
        }
        player.WaitFor([&] { return isReady; }, "the stage");
        Open(mode);
        player.Tap("Next");
        player.Seconds(1);
    }
    void EnterFromHub(std::string_view mode) {
        const bool isTrial = mode == "GameScene_Trial";
        (isTrial ? HubReturn::isTrialUIBackBtnPressed : HubReturn::isPvpUIBackBtnPressed) = true;
        Open("BattleScene");
        if (!isTrial) Scenes::FindShown<PlayerInfoList>().front()->Btn_ChooseThisPlayer();
        player.Seconds(0.5f);
        player.Tap(isTrial ? "Challenge" : "GoRaiding");
        if (isTrial) player.Tap("SureToGo");
        player.WaitForScene(mode);
        player.Seconds(1);
    }
    void Open(std::string_view scene) {
        player.GoTo(scene);
        player.Seconds(1);
    }

    Player player{"Showroom", true};
    Ref<GetItemHandler> gifts;
};

}  // namespace

TEST_P(BattleBegin, WaitsForItsPriceAndCountsFromThenOn) {
    const Mode& mode = GetParam();
    Enter(mode.name);
    std::atomic isAway = true, isOver = false;
    // While isAway holds, the request for the price gets no answer and everything else passes. For
    // the main battle, life_info is lost at the first tap, so the message comes and the state must
    // not change for 3 s. Once isAway is false, Ok sends it again and ask() lets it through.
    const GoBetween road(player.Server(), [&](const std::string& path, const GoBetween::Ask& ask) {
        if (path == Protocol::OperationPath(mode.result)) isOver = true;
        return isAway && path == Protocol::OperationPath(mode.price) ? std::nullopt : ask();
    });
    player.Tap("Start");
    player.WaitForShown("PopUp");
    player.Seconds(3);
    EXPECT_NE(GameCoreSystem::Instance()->State(), mode.fight) << "nobody fights behind the message";
    isAway = false;
    player.Tap("Ok");
    player.Seconds(1);
    EXPECT_EQ(GameCoreSystem::Instance()->State(), mode.fight);
    // Nothing has ended the battle yet, so the result request seen after the restart must come
    // from the new start.
    EXPECT_FALSE(isOver);
    player.Restart();  // as if the program had been killed before anybody fell
    player.WaitForShown("Start");
    EXPECT_TRUE(isOver) << "it could be begun again for nothing";
}
// Main battle and robbery use the same two operations and differ only in the state that they must
// reach.
INSTANTIATE_TEST_SUITE_P(
    Modes, BattleBegin,
    testing::Values(Mode{"GameScene_MainBattle", "life_info", "get_stage_result", GameState::MainBattleMode_Battle},
                    Mode{"GameScene_Robbery", "life_info", "get_stage_result", GameState::RobberyBattleMode_Battle},
                    Mode{"GameScene_HeadHunting", "set_item", "get_headhunt_stage_result",
                         GameState::HeadHunting_Battle},
                    Mode{"GameScene_AttackOtherDruvan", "use_pvp_ticket", "get_pvp_result", GameState::PvP_Battle},
                    Mode{"GameScene_Trial", "set_ordeal_stage", "set_ordeal_result", GameState::Trial_Battle}));
