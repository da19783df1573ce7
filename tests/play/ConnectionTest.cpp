/*
 * Checks how requests, stored totals and the waiting overlay behave when the connection fails. The
 * tests stop the test server, or put a go-between in front of it that drops, delays or replaces
 * answers while it is in scope. Such a go-between runs on other threads than the test, which is
 * why its counters and flags are atomic. Expected amounts are measured against the coins read at
 * the beginning, and time has to pass before an answer can show in storage.
 */
#include <gtest/gtest.h>

#include "core/popups/PopUp.h"
#include "modes/main/MainBattleHandler.h"
#include "net/InternetLoadingHandler.h"
#include "net/URLCommon.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/engine/Engine.h"
#include "play/GoBetween.h"
#include "play/NewPlayer.h"
#include "protocol/ItemNumbers.h"
#include "protocol/Reply.h"
#include "stages/BossBattleProgress.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

constexpr int kFirstRoomType = 601;

/// A registered player at home.
class Connection : public testing::Test {
protected:
    Connection() {
        NewPlayer::Prepare(player);
        Open();
    }

    // Loads the scene afresh even if it is the current one, so a test can also use it to leave a
    // scene while a request is open.
    void Open() {
        Scenes::Load("MainScene");
        player.Seconds(1);
    }

    Player player{"Showroom"};
};

}  // namespace

/// Both messages lie at the same place.
TEST_F(Connection, OneTapRepeatsTwoLostRequests) {
    player.StopServer();
    // Coins and items are emptied while the server is away, so whatever is found there later must
    // have come from an answer.
    SetCurrencyCoin(0);
    SetItemDictionary({});
    CurrencyManager::Instance()->LoadCurrencyData();
    player.Frames(2);
    GetItemHandler::Instance()->GetItem(-1);
    player.Seconds(1);
    const auto messages = Scenes::FindShown<PopUp>();
    ASSERT_EQ(messages.size(), 2u);
    EXPECT_NE(messages[0]->Content->text.find("10-1"), std::string::npos);
    EXPECT_NE(messages[1]->Content->text.find("9-1"), std::string::npos);
    EXPECT_EQ(messages[0]->Get<Image>()->colour.a, 0) << "one box darkens the screen enough";
    EXPECT_GT(messages[1]->Get<Image>()->colour.a, 0);
    player.Picture("connection-lost");

    // The place is kept because the tests below press the same point twice, and one press there
    // has to repeat both requests.
    const Vec2 ok = player.Find("Ok").WorldPosition();
    player.TapAt(ok);
    player.Seconds(1);
    EXPECT_EQ(Scenes::FindShown<PopUp>().size(), 2u) << "nobody answers yet";

    player.StartServer();
    player.TapAt(ok);
    player.Seconds(2);
    EXPECT_GT(GetItemValue(kFirstRoomType), 0);
    EXPECT_GT(GetCurrencyCoin(), 0);
    EXPECT_FALSE(player.Sees("PopUp"));
}

TEST_F(Connection, AShortReplyChangesNothing) {
    const int coins = GetCurrencyCoin();
    // The reply reports success, so only the form of its payload can give it away. The purchase
    // must then fail exactly once and leave the coins alone.
    const GoBetween liar(player.Server(), "set_currency", Protocol::SuccessReply(std::vector<std::string>{"0;7"}));
    int refused = 0;
    CurrencyManager::Instance()->AddCoin(-1, 99, {}, [&] { ++refused; });
    player.Frames(2);
    EXPECT_TRUE(liar.HasLied());
    EXPECT_EQ(refused, 1);
    EXPECT_EQ(GetCurrencyCoin(), coins);
}

TEST_F(Connection, ALostAnswerIsNotPaidForTwice) {
    const int coins = GetCurrencyCoin();
    std::atomic asked = 0;
    const GoBetween thief(player.Server(), [&](const std::string& path, const GoBetween::Ask& ask) {
        // The server is asked before the answer is thrown away, so it has booked the purchase and
        // only the game doesn't know.
        const auto answer = ask();
        // The counter stands behind the path check and so counts only currency requests. The first
        // loses its answer, the later ones pass.
        return path == Protocol::OperationPath("set_currency") && ++asked == 1 ? std::nullopt : answer;
    });
    CurrencyManager::Instance()->AddCoin(-100, 99);
    player.WaitForShown("Ok");
    player.Tap("Ok");
    player.Seconds(1);
    // The repeated request must be known as the same purchase: from 500 coins it leaves 400, not
    // 300. Only the new purchase below takes the next 100.
    EXPECT_EQ(asked, 2);
    EXPECT_EQ(GetCurrencyCoin(), coins - 100);
    CurrencyManager::Instance()->AddCoin(-100, 99);
    player.Seconds(1);
    EXPECT_EQ(GetCurrencyCoin(), coins - 200) << "another purchase is one of its own";
}

/// The player is already on the way elsewhere when the message comes, and never sees it.
TEST_F(Connection, ALostAnswerIsAskedForAgainInTheNextScene) {
    std::atomic asked = 0;
    const GoBetween thief(player.Server(), [&](const std::string& path, const GoBetween::Ask& ask) {
        const auto answer = ask();
        return path == Protocol::OperationPath("set_item") && ++asked == 1 ? std::nullopt : answer;
    });
    GetItemHandler::Instance()->PHP_SetItem(ItemNumbers::kLastStep, 1);
    player.WaitForShown("Ok");
    // The message goes with the old scene and nobody taps its button, so the request has to be
    // repeated without it.
    Open();
    EXPECT_EQ(GetItemValue(ItemNumbers::kLastStep), 1);
}

/// The answer to the first of two purchases comes late, or not before it is asked for again.
TEST_F(Connection, TheLastAnswerBringsNoOldTotals) {
    for (const bool isLost : {false, true}) {
        const int coins = GetCurrencyCoin();
        std::atomic asked = 0;
        const GoBetween badRoad(player.Server(), [&](const std::string& path, const GoBetween::Ask& ask) {
            const auto answer = ask();
            // Other requests return before they are counted. Of the currency requests only the
            // first is held up, and the second overtakes it.
            if (path != Protocol::OperationPath("set_currency") || ++asked > 1) return answer;
            std::this_thread::sleep_for(std::chrono::milliseconds(200));
            return isLost ? std::nullopt : answer;
        });
        // From 1000 coins, the answer to the first purchase may say 900 and the one to the second
        // 700. If the older one arrives last, it must not put 900 back.
        for (const int price : {100, 200}) CurrencyManager::Instance()->AddCoin(-price, 99);
        player.Seconds(2);
        if (isLost) player.Tap("Ok");
        player.Seconds(1);
        EXPECT_EQ(GetCurrencyCoin(), coins - 300);
    }
}

/// Such as an order that the last run has left open.
TEST_F(Connection, WhatChangesDuringTheLoginStays) {
    struct Buyer : Component {
        // The coroutine keeps a reference to the flag, so the flag has to live until the wait is
        // over.
        Routine Buy(const std::atomic<bool>& isTime) {
            co_await Until([&isTime] { return isTime.load(); });
            GetItemHandler::Change(ItemNumbers::kLastStep, 1).Send(*this);
        }
    };
    std::atomic isAsked = false;
    const GoBetween slowRoad(player.Server(), [&](const std::string& path, const GoBetween::Ask& ask) {
        const auto answer = ask();
        // The flag is set after the server has given its list of items, so the list doesn't
        // contain the change that the buyer sends next. When the login stores the list, the change
        // must not be lost.
        if (path == Protocol::OperationPath("get_item")) isAsked = true;
        // The delay keeps the login open long enough for the purchase to fall into it.
        if (path == Protocol::OperationPath("get_treasure"))
            std::this_thread::sleep_for(std::chrono::milliseconds(300));
        return answer;
    });
    // On the persistent root the buyer survives the load of the title scene and can send during
    // the login.
    auto& buyer = Scenes::PersistentRoot().AddChild("Buyer").Add<Buyer>();
    buyer.Run(buyer.Buy(isAsked));
    Scenes::Load("TitleScene");
    player.Frames(2);
    player.WaitForShown("Start");
    EXPECT_EQ(GetItemValue(ItemNumbers::kLastStep), 1);
}

TEST_F(Connection, AnAnswerForAnAccountThatIsGoneChangesNothing) {
    const int coins = GetCurrencyCoin();
    CurrencyManager::Instance()->AddCoin(-100, 99);
    // The account changes between the request and its answer. The answer belongs to the old one
    // and must not touch the coins now in storage.
    SetUserID("another");
    player.Seconds(1);
    EXPECT_EQ(GetCurrencyCoin(), coins);
}

/// The lid was closed and opened, and the wireless network needs its time.
TEST_F(Connection, NothingLiesOverAFightAfterAPause) {
    NewPlayer::PlaceMonster();
    player.GoTo("GameScene_MainBattle");
    player.Tap("Start");
    player.Seconds(3);
    player.StopServer();
    Engine::SetPaused(true);
    // Pause and return follow each other at once while no server answers. Whatever the return asks
    // for may fail, but no message may show within the next second.
    Engine::SetPaused(false);
    player.Seconds(1);
    EXPECT_FALSE(player.Sees("PopUp"));
}

/// The battle is won while the server is away, and the player closes the game at the message.
TEST_F(Connection, AVictoryOutlastsTheProgram) {
    SetHasPlayerChosenInitialMonster();
    player.Tap("MainBattle");
    player.WaitForScene("GameScene_MainBattle");
    BossBattleProgress::Instance()->DueTime = 30;
    player.StopServer();
    MainBattleHandler::Instance()->SetStageWin();
    player.WaitForShown("PopUp");
    EXPECT_LE(GetBossBattleStageNo(), 1) << "the server hasn't heard of it";
    player.StartServer();
    // The server has to be back before the restart, since the login is where the kept victory is
    // reported and the stage moves on to 2.
    player.Restart();
    player.WaitForShown("Start");
    EXPECT_EQ(GetBossBattleStageNo(), 2);
    const int coins = GetCurrencyCoin();
    // The second restart shows that the report was dropped after it succeeded. Otherwise the coins
    // could be paid again.
    player.Restart();
    player.WaitForShown("Start");
    EXPECT_EQ(GetCurrencyCoin(), coins) << "it is reported once";
}

/// A hotel's network answers everything with its own page until somebody has paid.
TEST_F(Connection, AForeignPageTakesNoVictory) {
    SetHasPlayerChosenInitialMonster();
    player.Tap("MainBattle");
    player.WaitForScene("GameScene_MainBattle");
    BossBattleProgress::Instance()->DueTime = 30;
    const GoBetween hotel(player.Server(), "get_stage_result", "<html>Free network</html>");
    MainBattleHandler::Instance()->SetStageWin();
    player.WaitForShown("Ok");
    EXPECT_TRUE(hotel.HasLied());
    player.Tap("Ok");
    // The repeated request must reach the real server, although the go-between is still in place,
    // and the victory must count then.
    player.Seconds(1);
    EXPECT_EQ(GetBossBattleStageNo(), 2);
}

/// Its owner has fetched it on another device, while a fight goes on here.
TEST_F(Connection, ADungeonThatHasMovedIsMissedAtOnce) {
    SetHasPlayerChosenInitialMonster();
    player.Tap("MainBattle");
    player.WaitForScene("GameScene_MainBattle");
    auto& other = Scenes::PersistentRoot().AddChild("Other device").Add<Text>();
    // The same program plays the other device: it uploads the dungeon and fetches it again under
    // the same ID. The frames in between let the upload finish, as the download needs it.
    ServerRequest(URLCommon::URL_BackupUpload, {{"pw", "goldengate"}}).Send(other);
    player.Frames(2);
    ServerRequest(URLCommon::URL_BackupDownload, {{"backup_user_id", GetUserID()}, {"pw", "goldengate"}}).Send(other);
    player.Frames(2);
    MainBattleHandler::Instance()->SetStageWin();
    // The first round follows the refused victory. Loading the shop then starts the second, which
    // must end at the title with a message as well. The empty name ends the loop without another
    // load.
    for (const char* next : {"ShopScene", ""}) {
        player.WaitForScene("TitleScene");
        player.WaitForShown("PopUp");
        if (*next) Scenes::Load(next);
        player.Frames(2);
    }
}

/// All skills are too much for a slow line as they are.
TEST_F(Connection, AServerElsewhereMayPackItsAnswers) {
    std::string heard;
    TestServer elsewhere([&](const std::string& request) {
        heard = request;
        return TestServer::Page(Protocol::SuccessReply({}));
    });
    for (const std::string name : {"localhost", "127.0.0.1"}) {
        std::string address = elsewhere.Address("");
        URLCommon::SetBaseAddress(address.replace(address.find("127.0.0.1"), 9, name));
        ServerRequest(URLCommon::URL_GetGmt).Send(*CurrencyManager::Instance());
        player.Frames(2);
        EXPECT_EQ(heard.find("Accept-Encoding: gzip") != std::string::npos, name == "localhost");
    }
    // The base address is shared by the whole program, and the server it points to ends with this
    // test.
    URLCommon::SetBaseAddress(player.Server().Address());
}

TEST_F(Connection, ALongWaitCoversTheScreen) {
    auto* waits = InternetLoadingHandler::Instance();
    // Each wait gets the next number from 1 to 11. Zero means that no place was left, and ending
    // number 0 must not remove any of the others.
    for (int id = 1; id <= 11; ++id) EXPECT_EQ(waits->InternetWait(), id);
    EXPECT_EQ(waits->InternetWait(), 0) << "too many";
    waits->GetResult(0);
    EXPECT_EQ(waits->requests.size(), 11u);
    // The overlay is still hidden after 0.8 seconds and shown after 1.2, so short requests don't
    // make the screen flicker.
    player.Seconds(0.8f);
    EXPECT_FALSE(player.Sees("LoadingOverlay"));
    player.Seconds(0.4f);
    EXPECT_TRUE(player.Sees("LoadingOverlay"));
    for (int id = 1; id <= 11; ++id) {
        float dark = 0;
        // The sum over all open requests must be 1 in each round. When the request with the dark
        // overlay ends, another one has to take over the darkening.
        for (const Request& request : waits->requests) dark += request.popup->Get<AlphaGroup>()->alpha;
        EXPECT_EQ(dark, 1) << "one overlay darkens the screen enough";
        waits->GetResult(id);
    }
    player.Frames(1);
    EXPECT_FALSE(player.Sees("LoadingOverlay"));
}

/// Numbers begin anew in every scene.
TEST_F(Connection, ARequestOfTheLastSceneEndsNoOverlayOfThisOne) {
    auto early = InternetLoadingHandler::Begin();
    Open();
    auto late = InternetLoadingHandler::Begin();
    // The test means something only if both requests have the same number. Ending the early one
    // must then leave the late one in place, so the number alone can't decide.
    ASSERT_EQ(early.request_id, late.request_id);
    early.End();
    EXPECT_EQ(InternetLoadingHandler::Instance()->requests.size(), 1u);
    late.End();
    EXPECT_TRUE(InternetLoadingHandler::Instance()->requests.empty());
}
