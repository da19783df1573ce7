/*
 * Plays through the life of an account by tapping the game's own buttons against game servers run
 * by the tests. It covers the rules for passwords and ids, the move to another device, deletion
 * that is interrupted, and dungeons kept apart for several servers. Player::Restart stands for
 * ending and starting the program, and emptying Store::Player() before it stands for a new device.
 * The store, the base address and the open orders are global, so what one step leaves there is
 * what the next start finds.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "combat/Talents.h"
#include "core/DataStorageHandler.h"
#include "core/PlayerStores.h"
#include "core/state/ServerTime.h"
#include "flow/HubReturn.h"
#include "flow/UserName.h"
#include "home/RoomManager.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Folders.h"
#include "platform/draw/Text.h"
#include "platform/engine/Engine.h"
#include "platform/object/SceneObject.h"
#include "platform/services/Device.h"
#include "platform/store/Database.h"
#include "platform/store/Store.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "play/GoBetween.h"
#include "play/NewPlayer.h"
#include "screens/flow/settings/AccountRules.h"
#include "screens/flow/settings/DataOptionHandler.h"
#include "shop/services/OpenOrders.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

// The length is judged before the spaces: 20 characters with spaces among them are too long, while
// 10 with a space get the fault for spaces. The empty password is an exception, since it gets that
// fault too and not the one for being too short. Both 8 and 16 are still allowed.
TEST(AccountRules, PasswordsHaveEightToSixteenCharactersAndNoSpaces) {
    const struct {
        std::string_view password;
        std::string_view fault;
    } cases[] = {
        {"12345678", ""},
        {"1234567890123456", ""},
        {"1234567", "Popup/Popup_DataOption_PasswordError_LowerLength"},
        {"12345678901234567", "Popup/Popup_DataOption_PasswordError_OverLength"},
        {"123456789 123456789 ", "Popup/Popup_DataOption_PasswordError_OverLength"},
        {"12345 7890", "Popup/Popup_DataOption_PasswordError_Nowords"},
        {"", "Popup/Popup_DataOption_PasswordError_Nowords"},
    };
    for (const auto& [password, fault] : cases) EXPECT_EQ(AccountRules::PasswordFault(password), fault) << password;
}

// The id is 1000000000 minus the number, in hexadecimal without leading zeros. Thus 123456789
// gives 876543211, which is 343efceb. A number above 1000000000 wraps around in 32 bits, so
// 1000000001 gives ffffffff.
TEST(AccountRules, AnAccountsNumberGivesItsUserId) {
    const std::pair<int, std::string_view> cases[] = {
        {999999999, "1"}, {0, "3b9aca00"}, {1000000000, "0"}, {123456789, "343efceb"}, {1000000001, "ffffffff"}};
    for (const auto& [number, id] : cases) EXPECT_EQ(AccountRules::UserIdOf(number), id);
}

TEST(AccountTest, MovesToAnotherDeviceAndIsDeletedThere) {
    Player player;
    player.WaitForShown("Start");
    const std::string id = GetUserID(), uuid = GetUserUUID();
    UserName::Change(*DataOptionHandler::Instance(), "Mortimer", [] {});
    player.Tap("Account");
    player.Seconds(0.3f);
    player.Picture("account");
    player.Tap("Move");
    player.Picture("account-move");
    player.Tap("StoreIt");
    EXPECT_EQ(player.Find("IdToNote").Get<Text>()->Shown(), "ID: " + id);
    player.Tap("NewPassword");
    // The space makes this password invalid although its length is fine, so the first Upload ends
    // in a message. The field is then filled with goldengate and the second Upload succeeds.
    player.Type("golden gate");
    player.Tap("Upload");
    player.WaitForShown("PopUp");
    player.Seconds(0.5f);
    player.Tap("Ok");
    player.Seconds(0.6f);
    player.Find("NewPassword").GetBelow<InputField>()->SetValue("goldengate");
    player.Picture("account-store");
    player.Tap("Upload");
    player.WaitForShown("PopUp");
    EXPECT_EQ(player.Find("ContentText").Get<Text>()->Shown(), Terms::Find("Account/Stored"));

    // A new device.
    Store::Player().DeleteAll();
    player.Restart();
    player.WaitForShown("Start");
    EXPECT_NE(GetUserID(), id);
    player.Tap("Account");
    player.Tap("Move");
    player.Tap("FetchIt");
    player.Tap("OldId");
    player.Type(id);
    player.Tap("OldPassword");
    // Differs from the stored password only in the case of its last letter, which must be enough
    // to be refused.
    player.Type("goldengatE");
    player.Picture("account-fetch");
    player.Tap("Fetch");
    player.WaitForShown("PopUp");
    player.Seconds(0.5f);
    EXPECT_NE(GetUserID(), id);
    player.Tap("Ok");
    player.Seconds(0.6f);
    player.Find("OldPassword").GetBelow<InputField>()->SetValue("goldengate");
    player.Tap("Fetch");
    player.WaitForShown("PopUp");
    player.Seconds(0.5f);
    player.Tap("Ok");
    player.Seconds(1);
    player.WaitForShown("Start");
    EXPECT_EQ(GetUserID(), id);
    // The account keeps its id but gets a new UUID when it is fetched. The device that still holds
    // the old UUID is thereby shut out, which is the state that AbandonedDevice starts from.
    EXPECT_NE(GetUserUUID(), uuid);
    EXPECT_EQ(GetUserName(), "Mortimer");

    OpenOrders::Add({2, "order-1"});
    player.Tap("Account");
    player.Tap("DeleteAccount");
    player.Picture("account-delete");
    // The button stays locked at first, and waiting 5.1 s gets just past the delay.
    EXPECT_FALSE(player.Find("DeleteYes").Get<Button>()->interactable);
    player.Seconds(5.1f);
    player.Tap("DeleteYes");
    player.WaitForShown("PopUp");
    player.Seconds(0.5f);
    // The message alone changes nothing on the device. Only its Ok clears the registration and
    // ends the program, and the open order outlives both.
    EXPECT_TRUE(GetUserHasRegistered());
    player.Tap("Ok");
    player.Seconds(0.3f);
    EXPECT_FALSE(GetUserHasRegistered());
    EXPECT_EQ(OpenOrders::All().size(), 1u) << "what was paid for and hasn't come yet";
    EXPECT_TRUE(Engine::IsQuitting());
}

namespace {

/// A game whose account has moved to another device.
class AbandonedDevice : public testing::Test {
protected:
    // Plays both devices from one program. The account is stored and then fetched with bare
    // requests instead of the Fetch button, so this device keeps its old data while the server has
    // given the account away. The next start therefore shows the message that the account is gone.
    AbandonedDevice() {
        Device::SetBrowser([](const std::string&) { return true; });
        player.WaitForShown("Start");
        id = GetUserID();
        DataOptionHandler& account = *DataOptionHandler::Instance();
        ServerRequest(URLCommon::URL_BackupUpload, {{"pw", "goldengate"}}).Send(account);
        player.Frames(2);
        ServerRequest(URLCommon::URL_BackupDownload, {{"backup_user_id", id}, {"pw", "goldengate"}}).Send(account);
        player.Frames(2);

        player.Restart();
        player.WaitForShown("PopUp");
        player.Seconds(0.5f);
        player.Picture("account-gone");
        player.Tap("Ok");
        player.Seconds(0.6f);
        player.Tap("Account");
    }
    // The browser is set for the whole process, so it must not stay replaced for later tests.
    ~AbandonedDevice() override { Device::SetBrowser({}); }

    Player player;
    std::string id;
};

}  // namespace

TEST_F(AbandonedDevice, GetsItsDungeonBack) {
    player.Tap("Move");
    player.Tap("FetchIt");
    player.Tap("OldId");
    player.Type(id);
    player.Tap("OldPassword");
    player.Type("goldengate");
    player.Tap("Fetch");
    player.WaitForShown("PopUp");
    // The fetched account has to be found again although nobody tapped Ok, unlike a deletion,
    // which clears the registration only then.
    player.Restart();  // without a look at the message
    player.WaitForShown("Start");
    EXPECT_EQ(GetUserID(), id);
}

TEST_F(AbandonedDevice, BeginsAnewWhenItsAccountIsDeleted) {
    player.Tap("DeleteAccount");
    player.Seconds(5.1f);
    player.Tap("DeleteYes");
    player.WaitForShown("PopUp");
    player.Seconds(0.5f);
    player.Tap("Ok");
    player.Seconds(0.3f);
    player.Restart();
    player.WaitForShown("Start");
    EXPECT_NE(GetUserID(), id);
}

/// Wherever the program ends: before the server has heard of it, before its answer, before the answer is read.
TEST(Deletion, IsFinishedAtTheNextStart) {
    Player player;
    for (const bool arrives : {false, true}) {
        player.WaitForShown("Start");
        const std::string id = GetUserID();
        player.Tap("Account");
        player.Tap("DeleteAccount");
        player.Seconds(5.1f);
        {
            // Giving back nullopt means that the game gets no answer. With arrives false the
            // request is dropped before the server sees it; with true, ask() lets the server
            // delete the account and only the answer is lost. As the id must change in both cases,
            // the device itself has to remember that a deletion was begun.
            const GoBetween road(player.Server(), [&](const std::string&, const GoBetween::Ask& ask) {
                return arrives ? (ask(), std::nullopt) : std::nullopt;
            });
            player.Tap("DeleteYes");
            player.WaitForShown("PopUp");
        }
        // The go-between is gone by now, so this start reaches the server undisturbed.
        player.Restart();
        player.WaitForShown("Start");
        EXPECT_NE(GetUserID(), id) << arrives;
    }
}

/// A hotel's page comes in place of the answer.
TEST(Deletion, WhoSaysNoAfterAllKeepsHisDungeon) {
    Player player;
    player.WaitForShown("Start");
    const std::string id = GetUserID();
    player.Tap("Account");
    player.Tap("DeleteAccount");
    player.Seconds(5.1f);
    {
        const GoBetween hotel(player.Server(), "del_account", "<html>Free network</html>");
        player.Tap("DeleteYes");
        player.WaitForShown("PopUp");
    }
    player.Seconds(0.5f);
    player.Tap("Ok");
    player.Seconds(0.6f);
    // The failed attempt leaves a deletion pending, which the next start would finish as in the
    // test above. Saying no has to withdraw it, or the id would change after the restart.
    player.Tap("DeleteNo");
    player.Restart();
    player.WaitForShown("Start");
    EXPECT_EQ(GetUserID(), id);
}

namespace {

/// Somebody who plays alone, on a friend's server and on another's.
class SeveralServers : public testing::Test {
protected:
    /// Whose dungeon opens.
    std::string Play(const Server::GameServer& server) {
        // Servers are told apart by their place in memory: only the player's own counts as not
        // shared. The choice and the address have to be set before the restart, because the start
        // opens the dungeon that belongs to them. The UUID returned serves as the dungeon's
        // identity.
        const bool isShared = &server != &player.Server();
        PlayerStores::Choose(isShared);
        URLCommon::SetBaseAddress(server.Address());
        player.Restart();
        player.WaitForShown("Start");
        return GetUserUUID();
    }

    Player player;
    const Server::GameServer friends, others;
};

}  // namespace

TEST_F(SeveralServers, EachHasADungeonThatIsFoundAgain) {
    // It is a directory with the name of a database file, and the search for the dungeons must get
    // past it.
    std::filesystem::create_directory(Folders::PlayerData() / "locked.db");  // one that can't be opened
    const std::string alone = Play(player.Server()), first = Play(friends), second = Play(others);
    EXPECT_EQ((std::set{alone, first, second}).size(), 3u);
    EXPECT_EQ(Play(friends), first);
    EXPECT_EQ(Play(player.Server()), alone);
    EXPECT_EQ(Play(others), second);
}

/// Its owner could act for the player there.
TEST_F(SeveralServers, NoneIsToldWhatProvesAnAccountOnAnother) {
    Play(friends);
    // The whole text of every request to the stranger is searched for this value, so it would be
    // noticed in the address, a header or the body.
    const std::string proof = PlayerStores::Check();
    std::atomic isTold = false;
    const TestServer stranger([&](const std::string& request) {
        if (request.find(proof) != std::string::npos) isTold = true;
        return TestServer::Page("");
    });
    URLCommon::SetBaseAddress(stranger.Address(""));
    player.Restart();
    player.Seconds(1);
    EXPECT_FALSE(isTold);
}

/// Whoever is quick would store or delete the dungeon that he has on another server.
TEST_F(SeveralServers, NobodyGetsAtADungeonBeforeItsServerIsKnown) {
    Play(friends);
    // While the address is empty the account button stays hidden, and it appears once an address
    // is set.
    URLCommon::SetBaseAddress("");  // it hasn't answered yet
    player.Restart();
    player.Seconds(1);
    EXPECT_FALSE(player.Sees("Account"));
    URLCommon::SetBaseAddress(others.Address());
    player.WaitForShown("Account");
    EXPECT_TRUE(PlayerStores::GetServer().empty()) << "a new one";
}

/// Once there was one file, later two, and none told to which server its dungeon belongs.
TEST_F(SeveralServers, FilesOfEarlierVersionsHoldAnyOfThem) {
    const Server::GameServer* const orders[][3] = {{&player.Server(), &friends, &others},
                                                   {&friends, &player.Server(), &others},
                                                   {&friends, &others, &player.Server()}};
    // The first server of each row owns the old file. The game then visits the two others before
    // it returns, so neither may take over the dungeon or spoil it for its owner. The rows put the
    // player's own server first, second and last.
    for (const auto& [owner, next, last] : orders) {
        // The store has to be closed before its files are removed. Directories are spared, since
        // the server keeps its state in one of them.
        Store::ClosePlayer();
        for (const auto& file : std::filesystem::directory_iterator(Folders::PlayerData()))
            if (file.is_regular_file()) std::filesystem::remove(file);
        PlayerStores::Choose(false);
        URLCommon::SetBaseAddress(owner->Address());
        player.Restart();
        player.WaitForShown("Start");
        const std::string old = GetUserUUID();
        // Without these two entries the file no longer tells to which server it belongs, as in
        // earlier versions.
        for (const char* since : {"UserInfo.Server", "UserInfo.Check"}) Store::Player().Delete(since);
        EXPECT_NE(Play(*next), old);
        EXPECT_NE(Play(*last), old);
        EXPECT_EQ(Play(*owner), old);
    }
}

/// The owner of a server puts an older copy in the place of its state, and later the newer one again.
TEST_F(SeveralServers, WhomTheServerHasLostBeginsAnewAndIsFoundWithItsState) {
    const std::filesystem::path state = Folders::PlayerData() / "server", newer = Folders::PlayerData() / "newer";
    const std::string first = Play(player.Server());
    OpenOrders::Add({2, "order-1"});
    player.StopServer();
    std::filesystem::copy(state, newer);
    {
        // Emptying the accounts makes the state look older than the player's account. The block
        // closes the database before the server opens it again.
        Database older(state / "server.sqlite");
        older.Run("DELETE FROM accounts");
    }
    player.StartServer();
    const auto readThatItIsLost = [&] {
        const std::string id = GetUserID();
        player.Restart();
        player.WaitForShown("PopUp");
        player.Seconds(0.5f);
        player.Picture("account-lost");
        EXPECT_TRUE(player.Find("ContentText").Get<Text>()->Shown().ends_with("ID: " + id)) << "to fetch it with";
        player.Tap("Ok");
    };
    readThatItIsLost();
    player.WaitFor([] { return !GetUserHasRegistered(); });  // the program ends before the new one is there
    EXPECT_NE(Play(player.Server()), first);
    EXPECT_EQ(OpenOrders::All().size(), 1u) << "what was paid for and hasn't come yet";

    player.StopServer();
    // The old state must go first, because a directory can't be renamed onto one that isn't empty.
    // The restored state knows the first account but not the one made in the meantime, so the
    // message comes once more, and then the first dungeon is found again instead of a third being
    // made.
    std::filesystem::remove_all(state);
    std::filesystem::rename(newer, state);
    player.StartServer();
    readThatItIsLost();
    EXPECT_EQ(Play(player.Server()), first);
}

/// On a device where somebody else has played until now.
TEST(FetchedDungeon, ComesWholeAndAlone) {
    constexpr int kTalentStar = 34, kSecondFloor = 200, kSmallRoom = 601;
    Player player{"Showroom", true};
    NewPlayer::Prepare(player);
    // The frames after each request let it finish before the next one, which may build on it.
    const auto ask = [&](const Operation& operation, ServerRequest::Fields fields) {
        ServerRequest(operation, std::move(fields)).Send(Scenes::Root().AddChild("Sender").Add<Text>());
        player.Frames(2);
    };
    auto& gifts = Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
    for (const int item : {kTalentStar, kSecondFloor, kSmallRoom}) gifts.PHP_SetItem(item, 1);
    player.Frames(2);
    ask(URLCommon::URL_SetTalentInfo, {{"talent_id", "-1"}});
    ask(URLCommon::URL_SetStageRoomInfo, {{"room_list", "1,1"}, {"monster_list", ""}});
    ask(URLCommon::URL_SetName, {{"name", "Mortimer"}});
    ask(URLCommon::URL_SetIdleRoomRemoveMonster,
        {{"monster_id", std::to_string(GetMonsterItem(1)->MonsterNo)}, {"bag_index", "1"}, {"hp_rate", "0"}});
    ask(URLCommon::URL_BackupUpload, {{"pw", "goldengate"}});
    const std::string id = GetUserID();

    Store::Player().DeleteAll();
    player.Restart();
    player.WaitForShown("Start");
    // Another player's traces, set to values that differ from a fresh start. After the fetch the
    // stage must be back from 41 to 1, the cleared robbery and the room's monsters gone, and the
    // talents down to a sum of 1. Only the sound switch has to stay as it is.
    SetSoundSwitch(false);
    SetBossBattleStageNo(41);
    SetTalentAttackLevel(20);
    SetHasClearRobberyDifficult(StageType::ROBBERY_TREASURE, 1);
    SetIdleModeRoomMonsterInfo(0, "305,1;-1,-1;-1,-1;-1,-1;-1,-1");
    player.GoTo("GameScene");
    // The reference turns false once its object is destroyed. Loading the title scene alone
    // doesn't do that, so the later check shows that fetching did.
    const Ref<RoomManager> oldHome = RoomManager::Instance();
    ASSERT_TRUE(oldHome);
    HubReturn::isRobberyUIBackBtnPressed = true;
    Scenes::Load("TitleScene");
    player.Frames(2);
    player.WaitForShown("Start");

    for (const char* button : {"Account", "Move", "FetchIt", "OldId"}) player.Tap(button);
    player.Type(id);
    player.Tap("OldPassword");
    player.Type("goldengate");
    player.Tap("Fetch");
    player.WaitForShown("PopUp");
    player.Seconds(0.5f);
    player.Tap("Ok");
    player.Seconds(1);
    player.WaitForShown("Start");
    EXPECT_EQ(GetUserName(), "Mortimer");
    EXPECT_EQ(Talents::Stored().Sum(), 1);
    EXPECT_EQ(GetIdleModeRoomID(1), 1);
    EXPECT_GT(GetMonsterItem(1)->RevivalDateTime, ServerTime::Now()) << "the way heals nobody";
    EXPECT_EQ(GetLifeAdsQuantity(), 3) << "its day begins here";

    EXPECT_FALSE(oldHome) << "the floors that outlive every scene";
    EXPECT_FALSE(HubReturn::isRobberyUIBackBtnPressed) << "where the other player was";
    EXPECT_EQ(GetBossBattleStageNo(), 1);
    EXPECT_FALSE(GetHasClearRobberyDifficult(StageType::ROBBERY_TREASURE, 1));
    EXPECT_EQ(GetIdleModeRoomMonsterInfo(0), kEmptyRoomMonsterInfo);
    EXPECT_FALSE(GetSoundSwitch()) << "settings belong to the device";
}
