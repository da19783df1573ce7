/*
 * Hands made-up server replies to the readers in LoginResults and checks what the player's store
 * holds afterwards. What matters is how a reply meets data that is already there: some replies
 * replace the former state, some leave unmentioned things alone, and a damaged one may be refused.
 * Several tests therefore send two or more replies in a row, and the order of these steps is part
 * of the test.
 */
#include <gmock/gmock.h>

#include "core/PlayerState.h"
#include "core/records/IdleModeInfo.h"
#include "core/records/MonsterItem.h"
#include "net/LoginResults.h"
#include "platform/Clock.h"
#include "protocol/Reply.h"
#include "protocol/ServerReply.h"

using namespace DataStorageHandler;

class LoginResultsTest : public testing::Test {
protected:
    // Packs the payload as a successful answer and parses it again, so the readers get it in the
    // form in which a server would send it.
    static ServerReply Reply(std::vector<std::string> payload) { return ServerReply(Protocol::SuccessReply(payload)); }

    // Declared before store, as members are initialised in this order and Store::Player() is to be
    // asked once the player state exists.
    PlayerState player;
    Store& store = Store::Player();
};

TEST_F(LoginResultsTest, LoginBringsCurrenciesPassAndProgress) {
    const Clock::Stopped now(*Dates::FromParts({2025, 2, 13, 17, 0, 0}));  // the 14th of the game's calendar
    struct Case {
        const char* passEnd;
        bool hasPass;
    };
    // The pass still holds on its last day, the 14th, and has run out with the 13th. An empty or
    // unreadable date means no pass and doesn't spoil the rest of the reply.
    for (const auto& [passEnd, hasPass] :
         {Case{"2025-02-14 00:00:00", true}, Case{"2025-02-13", false}, Case{"", false}, Case{"soon", false}}) {
        LoginResults::SetLoginResult(Reply({"0;120;30;5", passEnd, "3", "", "2-3,4-2,2", "7-1"}));
        EXPECT_EQ(GetPremiumPass(), hasPass) << passEnd;
    }
    EXPECT_EQ(GetCurrencyCoin(), 120);
    EXPECT_EQ(GetUserLoginCount(), 5);
    EXPECT_EQ(GetIdleLevel(), 1);
    EXPECT_EQ(GetBossBattleStageNo(), 4);
    EXPECT_TRUE(GetHasClearRobberyDifficult(StageType::ROBBERY_COIN, 3));
    EXPECT_FALSE(store.Has("ENDLESS_BATTLE.Difficult.1.Clear"));
    EXPECT_TRUE(GetHasClearHeadHuntingDifficult(7, 1));
    // This reply names difficulty 1 alone, so the win at 3 from the replies before is taken back:
    // the list replaces what was stored.
    LoginResults::SetLoginResult(Reply({"0;120;30;5", "", "3", "", "2-1", ""}));
    EXPECT_FALSE(GetHasClearRobberyDifficult(StageType::ROBBERY_COIN, 3)) << "the server knows what was won";
    EXPECT_FALSE(GetHasClearHeadHuntingDifficult(7, 1));

    // The 999 coins stand before the unreadable x. That 120 remains shows that nothing is stored
    // until the numbers have been read.
    EXPECT_ANY_THROW(LoginResults::SetLoginResult(Reply({"0;999;x;5", "", "", "", "", ""})));
    EXPECT_EQ(GetCurrencyCoin(), 120) << "a bad reply changes nothing";
}

TEST_F(LoginResultsTest, ItemsMakeTheBag) {
    LoginResults::GetItemResult(Reply({"100,1;101,0;111,3;5,7;5,8"}));
    EXPECT_EQ(GetMaxBagNumCount(), 80);
    EXPECT_EQ(GetItemValue(5), 8) << "of two entries the last holds";
    // The size of the bag is worked out anew from each of these replies and falls back to 30,
    // while the quantity of item 5, which isn't mentioned, stays.
    LoginResults::GetItemResult(Reply({""}));
    EXPECT_EQ(GetMaxBagNumCount(), 30);
    EXPECT_EQ(GetItemValue(5), 8);
}

TEST_F(LoginResultsTest, RoomsOfTheMainBattle) {
    SetIdleModeRoomID(0, 2);
    LoginResults::GetStageRoomInfoResult(Reply({"0,3;1,4;x", "1,2,17,305,1.5,-20.0", "3,0;0,0;5,0;0,0;0,0;0,0"}));
    EXPECT_EQ(GetStageModeRoomID(0), 3);
    EXPECT_EQ(GetIdleModeRoomID(0), 2);
    EXPECT_EQ(GetIdleModeRoomID(1), 4) << "a new device takes over the rooms that were bought";
    // The reply gives room, place, bag index and monster number; the store wants the number first,
    // so 17,305 becomes 305,17 at place 2, counted from 0.
    EXPECT_EQ(GetMainBattleModeRoomMonsterInfo(1), "-1,-1;-1,-1;305,17;-1,-1;-1,-1");
    // The position from the server is kept as it was written, 1.5,-20.0, and the other four places
    // get their default positions.
    EXPECT_EQ(GetMainBattleModeRoomStandBasePositionInfo(1),
              "0.00,-22.30;-2.50,-21.00;1.5,-20.0;-3.20,-19.20;3.20,-19.20");
    EXPECT_EQ(GetRoomTreasureInfo(1, true), 5);
}

TEST_F(LoginResultsTest, NothingIsLeftOfAnotherAccount) {
    SetMonsterItem({.BagIndex = 1, .MonsterNo = 7}, true);
    SetMonsterItem({.BagIndex = 2, .MonsterNo = 8, .HealthPointRate = 0.5f}, true);
    SetMonsterItemsMaxBagIndex(2);
    SetNewEnemyQuantity(3, 4);
    SetTreasureDynamicInfo(Treasure("505,2,3"));

    LoginResults::GetMonsterItemResult(Reply({R"({"BagIndex":2,"MonsterNo":8}@{"BagIndex":"x"})"}));
    EXPECT_NE(GetMonsterItem(1), nullptr) << "a list with a damaged entry is not complete";
    // Now that both entries can be read, the list counts as complete: monster 1 is gone, 9 is new,
    // and 2 keeps its HealthPointRate because the reply doesn't mention one.
    LoginResults::GetMonsterItemResult(Reply({R"({"BagIndex":2,"MonsterNo":8}@{"BagIndex":9,"MonsterNo":1})"}));
    EXPECT_EQ(GetMonsterItem(1), nullptr);
    EXPECT_EQ(GetMonsterItem(2)->HealthPointRate, 0.5f);
    EXPECT_EQ(GetAllMonsterItems().size(), 2u);

    // A place in a room holds only as long as number and bag index both fit. Bag place 9 passes
    // from monster 1 to 5, so 1,9 is emptied and 8,2 stays.
    SetIdleModeRoomMonsterInfo(0, "1,9;8,2");
    LoginResults::GetMonsterItemResult(Reply({R"({"BagIndex":2,"MonsterNo":8}@{"BagIndex":9,"MonsterNo":5})"}));
    EXPECT_EQ(GetIdleModeRoomMonsterInfo(0), "-1,-1;8,2") << "another monster has that place in the bag now";

    // What the reply leaves out drops to 0, here hero 3 and, in the next reply, treasure 5.
    LoginResults::GetHeroItemResult(Reply({"5,1"}));
    EXPECT_EQ(GetNewEnemyQuantity(3), 0);
    EXPECT_EQ(GetNewEnemyQuantity(5), 1);

    LoginResults::GetTreasureResult(Reply({"501,1,0;502,3"}));
    EXPECT_EQ(GetTreasure(5).Quantity, 0);
    EXPECT_EQ(GetTreasure(1).Quantity, 1);
}

TEST_F(LoginResultsTest, RaidsOnTheIdleDungeon) {
    // A line holds level, hero list and quantity, with quotation marks round the list because of
    // its commas. Of the four heroes of level 1 two remain: 4 has no readable rate and 7 has none.
    LoginResults::GetIdleModeSpawnEnemyInfoResult("1,\"3,50;4,abc;7;5,0.5\",2\r\n2,\"3,1\",4\r\n3,,2");
    ASSERT_EQ(GetIdleModeInfoList().size(), 3u) << "a level without heroes needs no quotation marks";
    EXPECT_EQ(GetIdleModeInfoList()[0].IdleModeEnemySpawnRateList.size(), 2u);
    EXPECT_EQ(GetIdleModeInfoList()[0].IdleModeEnemySpawnRateList[1].enemy_spawn_rate, 0.5f);
    EXPECT_EQ(GetIdleModeInfoList()[1].Quantity, 4);
    // Refused are an empty text, a line break at the end, a missing quantity and a level that is
    // no number. The three levels read before must survive them.
    for (const char* bad : {"", "1,\"3,50\",2\r\n", "1,\"3,50\"", "x,\"3,50\",2"}) {
        EXPECT_ANY_THROW(LoginResults::GetIdleModeSpawnEnemyInfoResult(bad)) << bad;
    }
    EXPECT_EQ(GetIdleModeInfoList().size(), 3u);
}
