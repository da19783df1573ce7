/*
 * Tests the life of an account on the game server: registering, counting login days, naming,
 * moving to another device, and deletion. Most tests start a server and speak to it through
 * TestPlayer, where Ask() is for requests that should succeed and Refusal() for those that should
 * fail. A device proves itself by user ID and uuid; a transfer issues a new uuid, which shuts the
 * former device out.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>

#include "platform/text/Split.h"
#include "protocol/Reply.h"
#include "server/ServerClock.h"
#include "server/TestPlayer.h"
#include "server/World.h"
#include "server/requests/Requests.h"

namespace {

using namespace std::chrono_literals;

const TestPlayer::Fields kLogin = {{"os", "test"}, {"app_version", "1.32"}};

TEST(Accounts, CountTheDaysOfTheirLogins) {
    Server::GameServer server;
    // The game's day changes at 16:00 UTC.
    server.Clock().Stop(*Dates::Read("2025-03-01 15:30:00"));
    TestPlayer player(server);
    // The number of login days is the fourth part, counted from 0 as 3, of the first field in the
    // login's answer.
    const auto days = [&] { return Part(player.Ask("login", kLogin).front(), ";", 3); };
    EXPECT_EQ(days(), 1);
    EXPECT_EQ(days(), 1);
    // From 15:30 to 16:30, past the change of day at 16:00.
    server.Clock().Advance(1h);
    EXPECT_EQ(days(), 2);
    // Setting the clock back and forth visits only the two days already counted, so the number
    // stays at 2.
    for (const auto hours : {-24h, 24h, -24h, 24h}) {
        server.Clock().Advance(hours);
        EXPECT_EQ(days(), 2) << "a day that was counted before";
    }
}

TEST(Accounts, TakeOnlyNamesThatListsCanCarry) {
    const Server::GameServer server;
    TestPlayer player(server);
    // Refused are names with separators or control characters, and those made of blanks alone,
    // though an empty name is allowed. Length is counted in characters, not bytes: twenty Japanese
    // letters pass, 25 Latin ones don't.
    const struct {
        std::string name;
        bool isAllowed;
    } cases[] = {{"Druvan", true},
                 {"", true},
                 {"德魯凡 <b>", true},
                 {" \u3000", false},
                 {"a&b", false},
                 {"a;b", false},
                 {"a,b", false},
                 {"a@b", false},
                 {"a\nb", false},
                 {std::string("a\0b", 3), false},
                 {"ドルヴァンドルヴァンドルヴァンドルヴァン", true},
                 {std::string(25, 'x'), false}};
    // The last name that was accepted; a refused one must leave it in place.
    std::string stored;
    for (const auto& [name, isAllowed] : cases) {
        EXPECT_EQ(player.Post("set_name", {{"name", name}}).front() == '1', isAllowed) << name;
        if (isAllowed) stored = name;
        EXPECT_EQ(player.Ask("get_user_info").front(), stored);
    }
}

TEST(Accounts, MoveToAnotherDeviceWithTheirPassword) {
    const Server::GameServer server;
    TestPlayer old(server), device(server);
    old.Ask("set_name", {{"name", "mover"}});
    // Seven characters are too few, seventeen too many, and blanks aren't allowed.
    for (const char* bad : {"1234567", "12345678901234567", "with blank"})
        old.Refusal("Backup/backup_upload", {{"pw", bad}});
    const auto transfer = [&](const std::string& password) {
        const auto form = device.Form({{"backup_user_id", old.userId}, {"pw", password}});
        return device.Send("Backup/backup_download", form, "one request");
    };
    EXPECT_EQ(transfer(""), "0&The user ID or the password is wrong.&&") << "nothing has been saved yet";
    EXPECT_EQ(old.Post("Backup/backup_upload", {{"pw", "secret パス"}}).front(), '0');
    // Eight characters, though more bytes, so this just reaches the least length.
    EXPECT_EQ(old.Post("Backup/backup_upload", {{"pw", "secretパス"}}).front(), '1');
    EXPECT_EQ(transfer("secretPS").front(), '0');

    const std::string moved = transfer("secretパス"), identity = Protocol::SplitReply(moved).at(3);
    EXPECT_EQ(transfer("secretパス"), moved) << "one that is late, after its repeat has been answered";
    // The device takes over the account with the user ID and the new uuid, which is the second
    // value in field 3 of the reply.
    device.userId = old.userId;
    device.uuid = Split(identity, ",").at(1);
    EXPECT_EQ(device.Ask("get_user_info").front(), "mover");
    EXPECT_EQ(old.Refusal("login", kLogin), "認証エラー");
    // An ID copied in capitals with a blank at its end has to be understood as well.
    std::string noted = old.userId + ' ';
    std::ranges::transform(noted, noted.begin(), [](unsigned char letter) { return std::toupper(letter); });
    old.Ask("Backup/backup_download", {{"backup_user_id", noted}, {"pw", "secretパス"}});
    EXPECT_EQ(device.Refusal("login", kLogin), "認証エラー") << "it went back to the old device";
}

TEST(Accounts, AreNotOpenedByGuessing) {
    const Server::GameServer server;
    TestPlayer owner(server), thief(server);
    owner.Ask("Backup/backup_upload", {{"pw", "rightword"}});
    std::string wrong;
    // Ten wrong tries use up what one sender may do; after that even the right password is
    // refused, with another message.
    for (int i = 0; i < 10; ++i)
        wrong = thief.Refusal("Backup/backup_download", {{"backup_user_id", owner.userId}, {"pw", "wrongword"}});
    const TestPlayer::Fields right = {{"backup_user_id", owner.userId}, {"pw", "rightword"}};
    EXPECT_NE(thief.Refusal("Backup/backup_download", right), wrong) << "the right one isn't called wrong";
    // As a proxy on this machine passes on who asks.
    owner.http.set_default_headers({{"X-Forwarded-For", "192.0.2.7"}});
    owner.Ask("Backup/backup_download", right);
    // Whoever has one address of the newer kind has as many as he likes.
    const auto comeFrom = [&](int host) {
        // The hosts differ only in the last part of the address, so ten wrong tries from ten of
        // them count together and the eleventh is refused too.
        thief.http.set_default_headers({{"X-Forwarded-For", "2001:db8:1:2::" + std::to_string(host)}});
    };
    for (int i = 0; i < 10; ++i) {
        comeFrom(i);
        thief.Refusal("Backup/backup_download", {{"backup_user_id", owner.userId}, {"pw", "wrongword"}});
    }
    comeFrom(10);
    thief.Refusal("Backup/backup_download", right);
}

TEST(Accounts, AreDeletedWhole) {
    const Server::GameServer server;
    TestPlayer player(server), other(server);
    player.Ask("get_beginner_monster", {{"list_id", "1"}});
    // Without the player's confirmation, sent as 1, nothing is deleted.
    player.Refusal("del_account", {{"user_check", "0"}});
    EXPECT_EQ(player.Post("del_account", {{"user_check", "1"}}), "1&Your account has been deleted.&&");
    EXPECT_EQ(player.Refusal("login", kLogin), "認証エラー");
    EXPECT_GT(other.Lives(), 0);
    // A new account must not get the ID of a deleted one.
    EXPECT_NE(TestPlayer(server).userId, player.userId);
}

TEST(Accounts, AreNotMadeWithoutEnd) {
    // Requests are answered directly, without HTTP, so the test can name the sender itself.
    Server::World world{Server::ServerSettings{}};
    Server::Requests requests(world);
    const auto isMade = [&requests](std::string_view sender) {
        // A new uuid each time, so that every call asks for another account.
        const std::string form = "os=&app_version=&uuid=" + NewGuid();
        return requests.Answer("register", form, Server::Language::English, "", sender).front() == '1';
    };
    // The bound of 1000 ends the loop even if no limit takes hold. The limit of 200 belongs to one
    // sender; another can still register.
    int made = 0;
    while (made < 1000 && isMade("192.0.2.1")) ++made;
    EXPECT_EQ(made, 200);
    EXPECT_TRUE(isMade("192.0.2.2"));
}

TEST(Accounts, AreTurnedAwayWhileTheServerIsClosed) {
    // The message, with its slash, has to arrive unchanged behind the code -999, even for a
    // request to register.
    const Server::GameServer server({.closedMessage = "Back at noon./Have a rest."});
    httplib::Client http("127.0.0.1", server.Port());
    const auto reply = http.Post("/KX/Release_v132/register.php", "uuid=x&os=x&app_version=1", TestPlayer::kFormType);
    EXPECT_EQ(reply->body, "-999&Back at noon./Have a rest.&&");
}

}  // namespace
