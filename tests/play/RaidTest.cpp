/*
 * Plays raids on other rulers' floors, from the list of opponents through the fight to the spoils
 * or the offers after a defeat. The fixture grows a ruler who may raid and leaves him at the open
 * list; RaidWith and LoseWithOnePeasant lead from there to a fight that is soon lost. Tests then
 * watch the screen together with the stored diamonds, tickets and heroes, and some reach into the
 * AttackOtherDruvanHandler of the running scene to bring about rare situations. That handler
 * belongs to the raid, so its values are read before the scene is left.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "flow/HubReturn.h"
#include "modes/attack/AttackOtherDruvanHandler.h"
#include "modes/attack/PlayerInfoList.h"
#include "modes/attack/PvPHistoryInfo.h"
#include "modes/attack/PvPTarget.h"
#include "platform/ui/Button.h"
#include "play/GoBetween.h"
#include "play/GrownRuler.h"
#include "play/NewPlayer.h"
#include "protocol/OpponentLists.h"
#include "protocol/Reply.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

class RaidTest : public testing::Test {
protected:
    // Begins with the account, because the gifts and stages after it are stored for that player.
    // OpenList comes last and so finds all that was unlocked.
    RaidTest() {
        NewPlayer::Prepare(player);
        SetHasTutorialOver();
        SetHasUnlockBattleScene();
        SetHasUnlockPvP();
        SetHasUnlockRobbery();
        SetDruvanLevel(22);
        // Three of each kind are held, which later tests count on: a fallen hero 1 leaves 2.
        for (const int hero : {1, 2, 3, 5, 7, 9, 17, 22, 29, 33, 32}) SetNewEnemyQuantity(hero, 3);
        auto& gifts = Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        gifts.PHP_SetItem(25, 5);
        WinStages(player, gifts, 41);
        // Set again so that the list is opened at this level, whatever winning the stages has made
        // of it.
        SetDruvanLevel(22);
        OpenList();
    }

    void OpenList() {
        // Has to be set before the scene is loaded, as it makes the battle scene open at the
        // opponents.
        HubReturn::isPvpUIBackBtnPressed = true;
        player.GoTo("BattleScene");
        player.WaitForShown("Opponents");
        player.Seconds(1);
    }

    /// Two heroes at most, and weak ones.
    void RaidWith(int first, int second) {
        // A 0 is an empty place. The team is stored before the raid scene is entered, so it
        // needn't be put together there.
        SetPvPEnemyTeam(std::vector<int>{first, second, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0});
        Scenes::FindShown<PlayerInfoList>().front()->Btn_ChooseThisPlayer();
        player.WaitForShown("GoRaiding");
        player.Tap("GoRaiding");
        player.WaitForScene("GameScene_AttackOtherDruvan");
        player.Seconds(1);
        // Lowered before Start, so that the heroes go into the fight weak.
        SetDruvanLevel(1);
        player.Tap("Start");
    }
    void LoseWithOnePeasant() {
        // One hero and otherwise empty places: the offer to go on appears as soon as he has
        // fallen.
        RaidWith(1, 0);
        player.WaitForShown("DiamondOffer");
        EXPECT_LT(AttackOtherDruvanHandler::Instance()->PVPBattleTime, 18) << "nobody is awaited in empty rows";
    }

    Player player{"Showroom", true};
};

TEST_F(RaidTest, HeroesStormAnotherRulersFloor) {
    player.Picture("raid-list");
    const SceneObject& opponent = player.Find("Opponent");
    const SceneObject &name = *opponent.FindBelow("Name"), &floor = *opponent.FindBelow("Floor")->Parent();
    // Both edges are compared in world coordinates, since the two objects have different parents:
    // the right end of the name may at most touch the left edge of the floor's frame.
    EXPECT_LE((name.World() * name.Box().End()).x, (floor.World() * floor.Box().corner).x)
        << "long names run under the floor";
    Scenes::FindShown<PlayerInfoList>().front()->Btn_ChooseThisPlayer();
    player.WaitForShown("OpponentDetails");
    player.Seconds(0.4f);
    player.Picture("raid-details");
    player.Tap("GoRaiding");
    player.WaitForScene("GameScene_AttackOtherDruvan");
    player.Seconds(1);
    player.Tap("FillTeam");
    player.Seconds(0.3f);
    player.Tap("BestTeam");
    player.Seconds(0.4f);
    player.Picture("raid-team");
    player.Tap("TeamBack");
    player.Seconds(0.4f);
    player.Picture("raid-scouting");
    player.Tap("Next");
    player.Tap("Start");
    player.Seconds(7);
    player.Picture("raid-fight");
    player.Seconds(6);
    player.Picture("raid-fight-2");
    auto* referee = AttackOtherDruvanHandler::Instance();
    // The fight may be won or lost, and up to 100 seconds of game time are granted for it.
    player.WaitFor([&] { return referee->IsDecided(); }, "the end", 100);
    player.Seconds(2);
    // After a defeat the offer of further heroes lies before the result and must be declined
    // first.
    if (referee->IsLose) {
        player.Picture("raid-continue");
        player.Tap("Close");
    }
    player.WaitForShown("Ok");
    player.Seconds(1);
    player.Picture("raid-result");
    player.Tap("Ok");
}

TEST_F(RaidTest, WhoeverRaidedThePlayerIsPaidBack) {
    player.Tap("OpenHistory");
    player.Seconds(0.5f);
    player.Picture("raid-history");
    player.Tap("TakeCaptives");
    player.Seconds(2);
    player.Picture("raid-captives");
    player.WaitForShown("TapToClose");
    player.TapAt({0, -900});
    player.Seconds(1);

    // Nobody guards the dungeon yet, so every visitor has won.
    player.Tap("PayBack");
    player.WaitForShown("RevengeWords");
    player.Tap("GoRaiding");
    player.WaitForScene("GameScene_AttackOtherDruvan");
    player.Seconds(1);
    player.Tap("FillTeam");
    player.Tap("BestTeam");
    // Counted after the team is chosen and before the fight begins, to be compared when the raid
    // is over.
    const int tickets = GetItemValue(25);
    player.Tap("Start");
    const auto* referee = AttackOtherDruvanHandler::Instance();
    player.WaitFor([&] { return referee->IsDecided(); }, "the end", 100);
    EXPECT_TRUE(referee->IsWin);
    EXPECT_FALSE(player.Sees("Pause")) << "nobody leaves without the spoils";
    player.WaitForShown("Ok");
    player.Tap("Ok");
    // The spoils follow the result as a panel of their own; only closing it leads back to the
    // battle scene.
    player.Seconds(1);
    player.WaitForShown("TapToClose");
    player.TapAt({0, -900});
    player.WaitForScene("BattleScene");
    EXPECT_EQ(GetItemValue(25), tickets) << "revenge is free";
}

/// One peasant against a whole floor: five more of them don't help, for diamonds or for a video.
TEST_F(RaidTest, FallenHeroesAreFollowedByOthersTwice) {
    LoseWithOnePeasant();
    player.Seconds(0.5f);
    player.Picture("raid-continue");
    player.Tap("AgainForDiamonds");
    // WaitForShown is content with a panel that is still there, so the first offer gets time to go
    // before the second is awaited.
    player.Seconds(3);
    player.WaitForShown("Continuation");
    player.Seconds(0.5f);
    player.Picture("raid-continue-video");
    // Diamonds are taken once; the second offer is for a video alone, and after it NothingLeft has
    // to appear.
    EXPECT_FALSE(player.Sees("DiamondOffer"));
    player.Tap("AgainForVideo");
    player.WaitForShown("AdvertisementCard");
    player.WaitFor([this] { return !player.Sees("Continuation"); }, "the next ones");
    player.WaitForShown("NothingLeft");
    player.Seconds(0.5f);
    player.Picture("raid-continue-over");
    player.Tap("GiveUp");
    player.WaitForShown("Ok");
    EXPECT_TRUE(AttackOtherDruvanHandler::Instance()->IsLose);
    EXPECT_EQ(AttackOtherDruvanHandler::Instance()->SetDefeatedEnemiesIDListToPHPString(), "1,1");
    player.Seconds(1);
    player.Picture("raid-lost");
    player.Tap("GoRobbing");
    player.WaitForScene("BattleScene");
    player.WaitForShown("RobberyContent");
    // The opponents of the finished raid must not be kept, even when the player goes on to robbery
    // instead of back to the list.
    EXPECT_TRUE(GetPvPUserIDList().empty());
}

TEST_F(RaidTest, WhoBuysDiamondsComesBackToTheRaid) {
    LoseWithOnePeasant();
    CurrencyManager* purse = CurrencyManager::Instance();
    // Brings the purse to exactly 10 whatever was in it: from 250 it adds -240. That is too little
    // for the offer, so the game asks whether to go to the shop.
    purse->AddDiamond(10 - purse->GetDiamond(), 99);
    player.Seconds(0.5f);
    player.Tap("AgainForDiamonds");
    player.WaitForShown("Yes");
    player.Seconds(0.5f);
    player.Tap("Yes");
    player.WaitForShown("ShopCard");
    player.Seconds(0.5f);
    player.Picture("raid-diamonds");
    // Given as a path, because "Close" alone would mean the first shown object of that name, and
    // the offer waits beneath the shop.
    player.Tap("DiamondOffers/Panel/Trim/Close");
    player.Seconds(1);
    EXPECT_TRUE(player.Sees("DiamondOffer"));
}

/// The last defender dies of its wounds while the player still thinks about it.
TEST_F(RaidTest, NobodyPaysToMeetAnEmptyFloor) {
    LoseWithOnePeasant();
    const int diamonds = CurrencyManager::Instance()->GetDiamond();
    // Empties the floor behind the open offer. The tap must then lead to the result without taking
    // a diamond.
    AttackOtherDruvanHandler::Instance()->Monsters.clear();
    player.Tap("AgainForDiamonds");
    player.WaitForShown("Ok");
    EXPECT_EQ(CurrencyManager::Instance()->GetDiamond(), diamonds);
}

TEST_F(RaidTest, NobodyPaysToSendNobody) {
    LoseWithOnePeasant();
    const int diamonds = CurrencyManager::Instance()->GetDiamond();
    // Takes away the heroes who would be sent next. The player must get a message instead, keep
    // his diamonds and find the offer still open behind it.
    AttackOtherDruvanHandler::Instance()->ContinueEnemyDataList.clear();
    player.Tap("AgainForDiamonds");
    player.WaitForShown("Ok");
    player.Tap("Ok");
    player.Seconds(1);
    EXPECT_TRUE(player.Sees("DiamondOffer"));
    EXPECT_EQ(CurrencyManager::Instance()->GetDiamond(), diamonds);
}

TEST_F(RaidTest, ADoubleTapBringsOneNewList) {
    const int diamonds = GetCurrencyDiamond();
    for (int list = 1; list <= OpponentLists::kFreePerDay; ++list) {
        // Each double tap may count as one request, so the counter has to equal the round: 1 after
        // the first, 2 after the second.
        player.TapTwice("NewList");
        player.Seconds(1);
        EXPECT_EQ(GetPvPFreeRefreshCount(), list);
    }
    EXPECT_EQ(GetCurrencyDiamond(), diamonds) << "the second tap of the last free one was paid for";
    // The free lists are used up now; the double tap must cost the price once, not twice.
    player.TapTwice("NewList");
    player.Seconds(1);
    EXPECT_EQ(GetCurrencyDiamond(), diamonds - OpponentLists::kPrice);
}

TEST_F(RaidTest, APaidListOutlastsTheProgram) {
    const auto rulers = [] {
        std::vector<std::string> list;
        for (const auto& row : Scenes::FindShown<PlayerInfoList>()) list.push_back(row->UserID);
        return list;
    };
    // Uses up the free lists, so that the next one has to be paid for.
    for (int free = 0; free < OpponentLists::kFreePerDay; ++free) {
        player.Tap("NewList");
        player.Seconds(1);
    }
    const auto before = rulers();
    const int diamonds = GetCurrencyDiamond();
    {
        // Leaves the request for a list without a reply and passes everything else on through
        // ask(). It ends with this block, so the restarted program reaches the server again.
        const GoBetween brokenLine(player.Server(), [](const std::string& path, const GoBetween::Ask& ask) {
            return path == Protocol::OperationPath("get_pvp_user_list") ? std::nullopt : ask();
        });
        player.Tap("NewList");
        player.WaitForShown("Ok");
        // The price is gone although the list never arrived, and the old opponents still stand
        // there. What was paid for has to turn up after the restart.
        EXPECT_EQ(GetCurrencyDiamond(), diamonds - OpponentLists::kPrice);
        EXPECT_EQ(rulers(), before);
    }
    player.Restart();  // as if the program had been killed
    player.WaitForShown("Start");
    NewPlayer::KnowEverything();
    SetHasUnlockBattleScene();
    SetHasUnlockPvP();
    OpenList();
    EXPECT_EQ(rulers().size(), before.size());
    // As many rulers as before but not the same ones: this is the new list, not the old one stored
    // again.
    EXPECT_NE(rulers(), before);
}

TEST_F(RaidTest, ARaidThatCantBeReadHidesNoOther) {
    // Raids are parted by semicolons and their fields by commas. R1 and R3 have five fields, while
    // the name in R2 contains a comma and leaves it with three, so two rows are expected.
    const std::vector<std::string> history = {"R1,Sooty,5,0,400;R2,a name, with commas;R3,Damp,0,0,400", "0"};
    const GoBetween liar(player.Server(), "get_pvp_history", Protocol::SuccessReply(history, ""));
    // The liar is in place before the scene is loaded once more, so that the history is asked for
    // through it.
    HubReturn::isPvpUIBackBtnPressed = true;
    Scenes::Load("BattleScene");
    player.Seconds(1);
    player.Tap("OpenHistory");
    player.Seconds(0.5f);
    EXPECT_EQ(Scenes::FindShown<PvPHistoryInfo>().size(), 2u);
    EXPECT_TRUE(player.Find("TakeCaptives").Get<Button>()->interactable);
}

/// Nobody gets his heroes back by ending the game or leaving by the pause.
TEST_F(RaidTest, WhoFellInARaidThatIsBrokenOffIsLost) {
    LoseWithOnePeasant();
    player.Restart();  // as if the program had been killed
    player.WaitForShown("Start");
    // Of the three that the fixture gave, one fell before the program ended, and the loss must
    // already have been stored.
    EXPECT_EQ(GetNewEnemyQuantity(1), 2);

    NewPlayer::KnowEverything();
    SetHasUnlockBattleScene();
    SetHasUnlockPvP();
    // He leaves while one of them still fights, and after the last, before he is offered others.
    for (const int heroes : {2, 1}) {
        const int held = GetNewEnemyQuantity(2);
        OpenList();
        RaidWith(2, heroes == 2 ? 2 : 0);
        const auto* referee = AttackOtherDruvanHandler::Instance();
        const auto& fallen = referee->DefeatedEnemiesIDList;
        player.WaitFor([&] { return heroes == 1 ? referee->IsLose : !fallen.empty(); }, "the first to fall", 60);
        player.Tap("Pause");
        // Read while the game is paused, so nobody else can fall uncounted, and before leaving,
        // because the list belongs to the raid scene. If 3 were held and one fell, 2 must be left
        // in the main scene.
        const auto count = static_cast<int>(fallen.size());
        player.Tap("LeaveBattle");
        player.Tap("SureExit");
        player.WaitForScene("MainScene");
        player.Seconds(1);
        EXPECT_EQ(GetNewEnemyQuantity(2), held - count) << heroes;
    }
}

}  // namespace
