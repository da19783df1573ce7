/*
 * Runs a game server over a state folder on the disk, then stops it, harms or alters its files and
 * starts it again to see what its players still have. The fixture owns one folder and at most one
 * server: Start opens a server on the folder, and Restart ends the old one first. A TestPlayer is
 * tied to the server it was made with, so tests keep a player's ids and call Back for one that
 * speaks to the present server.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "platform/Folders.h"
#include "platform/store/Database.h"
#include "platform/store/FolderLock.h"
#include "server/TestPlayer.h"
#include "server/state/SharedFolder.h"

namespace {

namespace fs = std::filesystem;

/// A server that keeps its players' state on the disk and can be started anew.
class Reliability : public testing::Test {
protected:
    ~Reliability() override { fs::remove_all(folder); }

    void Start() { server = std::make_unique<Server::GameServer>(Server::ServerSettings{.stateFolder = folder}); }
    // The old server must be gone first: Start builds the new one before the assignment would
    // destroy the old, and a second server on the same folder throws FolderLock::Taken.
    void Restart() {
        server.reset();
        Start();
    }
    /// The same player at the server of now.
    TestPlayer Back(const TestPlayer& player) {
        TestPlayer back(*server);
        back.userId = player.userId;
        back.uuid = player.uuid;
        return back;
    }
    static void Pay(TestPlayer player, const std::string& id) {
        player.Send("set_currency", player.Form({{"change_coin", "-1"}, {"change_diamond", "0"}, {"use_type", "99"}}),
                    id);
    }

    // The process id keeps test programs that run at the same time apart. Tests within one process
    // share the name one after another, so the destructor has to empty it.
    const fs::path folder = fs::temp_directory_path() / ("druvan-reliability-" + std::to_string(getpid()));
    std::unique_ptr<Server::GameServer> server;
};

TEST_F(Reliability, ARepeatedRequestIsCarriedOutOnce) {
    Start();
    const TestPlayer player(*server);
    Pay(Back(player), "one");
    // Read after the first payment, so this is the balance that repeats of "one" must leave alone.
    const int coins = Back(player).Coins();
    TestPlayer other(*server);
    // Thirty requests of somebody else come between, so a short list of recent ids shared by all
    // players would have forgotten "one".
    for (int i = 0; i < 30; ++i) Pay(Back(other), std::to_string(i));
    Pay(Back(player), "one");
    EXPECT_EQ(Back(player).Coins(), coins);
    Restart();
    Pay(Back(player), "one");
    EXPECT_EQ(Back(player).Coins(), coins) << "after a restart";
    Pay(Back(player), "two");
    EXPECT_EQ(Back(player).Coins(), coins - 1);
}

TEST_F(Reliability, AStateOfAnEarlierVersionIsBroughtUpToDate) {
    Start();
    const TestPlayer player(*server);
    // The server lets go of the database before the test alters it, and the block below closes the
    // test's own connection before Start opens the file again.
    server.reset();
    {
        Database database(folder / "server.sqlite");
        database.Run("ALTER TABLE accounts DROP COLUMN costume; DROP TABLE talents;");
    }
    Start();
    EXPECT_GT(Back(player).Coins(), 0);
    EXPECT_EQ(Back(player).Ask("get_header_info")[5], "400") << "what everybody wears at first";
    EXPECT_FALSE(Back(player).Ask("get_talent_info")[0].empty());
}

/// By its identity the games find their dungeons.
TEST_F(Reliability, ACopyFromBeforeServersHadAnIdentityBringsTheSameOne) {
    std::set<std::string> identities;
    Start();
    // This account is there before the first identity is dropped, while each round adds a newer
    // one.
    const TestPlayer oldest(*server);
    for (int time = 0; time < 2; ++time) {
        server.reset();
        Database(folder / "server.sqlite").Run("DROP TABLE identity");
        Start();
        // Equal answers leave one element in the set. An identity drawn anew at each start would
        // leave two.
        identities.insert(TestPlayer(*server).Ask("select_version_info", {{"os", "1"}})[2]);
    }
    EXPECT_EQ(identities.size(), 1u);
}

TEST_F(Reliability, ADamagedStateIsReplacedByItsCopy) {
    Start();
    const TestPlayer player(*server);
    const fs::path file = folder / "server.sqlite";
    const struct {
        const char* what;
        std::function<void()> harm;
    } cases[] = {{"overwritten", [&] { std::ofstream(file) << std::string(5000, 'x'); }},
                 {"emptied", [&] { std::ofstream(file).close(); }},
                 {"removed", [&] { fs::remove(file); }}};
    for (const auto& [what, harm] : cases) {
        // From the second round on, this also shows that a replaced state counts as sound at the
        // next start.
        Restart();  // which copies the state
        EXPECT_EQ(server->StateOutcome(), SpareCopy::Outcome::Sound);
        server.reset();
        harm();
        ASSERT_NO_THROW(Start()) << what;
        EXPECT_EQ(server->StateOutcome(), SpareCopy::Outcome::Replaced) << what;
        EXPECT_GT(Back(player).Coins(), 0) << what;
    }
    server.reset();
    // Now no file is spared, so there is nothing to restore from. The server must still start and
    // say that the state is lost.
    for (const auto& entry : fs::directory_iterator(folder)) std::ofstream(entry.path()) << std::string(5000, 'x');
    ASSERT_NO_THROW(Start()) << "the copy too";
    EXPECT_EQ(server->StateOutcome(), SpareCopy::Outcome::Lost);
}

TEST_F(Reliability, AFolderBelongsToOneServerAtATime) {
    Start();
    EXPECT_THROW(Server::GameServer({.stateFolder = folder}), FolderLock::Taken);
    EXPECT_NO_THROW(Restart());
}

/// Both had one folder once.
TEST_F(Reliability, AServerForSeveralRunsBesideTheOneForPlayingAlone) {
    const fs::path home = folder / "home";
    // This holds for the whole process, so the last line of the test has to set it back for the
    // tests after it.
    Folders::SetPlayerData(home);
    EXPECT_FALSE(fs::exists(Server::SharedFolder()));
    const Server::GameServer alone({.stateFolder = home / "server"});
    const TestPlayer owner(alone);
    EXPECT_FALSE(fs::exists(Server::SharedFolder())) << "there is nobody to take along";
    const TestPlayer guest(alone);
    // With the owner alone, asking for the shared folder created nothing. Now that a guest has
    // joined, the folder holds a state that knows the guest.
    server = std::make_unique<Server::GameServer>(Server::ServerSettings{.stateFolder = Server::SharedFolder()});
    EXPECT_EQ(server->StateOutcome(), SpareCopy::Outcome::Sound);
    EXPECT_GT(Back(guest).Coins(), 0);
    Folders::SetPlayerData({});
}

}  // namespace
