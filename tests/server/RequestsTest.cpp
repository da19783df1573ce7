/*
 * Checks which requests the server carries out and which it refuses. The first tests go over HTTP
 * with a TestPlayer and break one rule at a time. GeneratedForms calls Server::Requests directly
 * on a World, without a network, and feeds it thousands of random forms: first malformed ones,
 * then correctly signed ones with odd values. Its generator has a fixed seed, so a failing form
 * turns up again in the next run.
 */
#include <gtest/gtest.h>

#include <random>

#include "protocol/ServerReply.h"
#include "protocol/Settings.h"
#include "server/TestPlayer.h"
#include "server/World.h"
#include "server/operations/Operations.h"
#include "server/requests/Requests.h"

namespace {

using Fields = TestPlayer::Fields;

// The cases rely on the order in which the form is built: 0 is user_id, 1 check_id, 2 change_coin,
// 3 change_diamond, 4 use_type and 5 hash_data.
TEST(Requests, RefusesAWrongForm) {
    const Server::GameServer server;
    TestPlayer player(server);
    const int coins = player.Coins();
    const Fields good = player.Form({{"change_coin", "-1"}, {"change_diamond", "0"}, {"use_type", "99"}});

    // Changes one value and leaves the digest as it was. That is why "-2" in field 2 is reported
    // as a wrong digest, though it would be a valid number.
    const auto with = [&](std::size_t field, const std::string& value) {
        Fields form = good;
        form[field].second = value;
        return form;
    };
    Fields missing = good, repeated = good, unknown = good;
    missing.erase(missing.begin() + 4);
    repeated.push_back(good[2]);
    unknown.emplace_back("admin", "1");
    // Leaves out user_id and check_id and spoils the digest as well. The reply must name the
    // missing field, which shows that this is checked before the digest.
    Fields nobody(good.begin() + 2, good.end());
    nobody.back().second = "0";

    // The two cases with bad numbers build their form anew, so their digest is right and only the
    // number can be the reason for the refusal.
    const struct {
        const char* what;
        Fields form;
        const char* reason;
    } cases[] = {
        {"another account", with(0, "3b9ac9f0"), "認証エラー"},
        {"an account number beyond all", with(0, "ffffffffffffffff"), "認証エラー"},
        {"a wrong check", with(1, std::string(64, '0')), "認証エラー"},
        {"a wrong digest", with(5, std::string(64, '0')), "wrong digest"},
        {"a changed value", with(2, "-2"), "wrong digest"},
        {"a missing field", missing, "missing field"},
        {"no account, which is found before anything is computed", nobody, "missing field"},
        {"a repeated field", repeated, "repeated field"},
        {"an unknown field", unknown, "unknown field"},
        {"no number", player.Form({{"change_coin", "1e3"}, {"change_diamond", "0"}, {"use_type", "99"}}),
         "number out of range"},
        {"a number out of range",
         player.Form({{"change_coin", "-9999999"}, {"change_diamond", "0"}, {"use_type", "99"}}),
         "number out of range"},
        {"broken UTF-8", with(2, "\xC3("), "malformed form"},
    };
    for (const auto& [what, form, reason] : cases)
        EXPECT_EQ(ServerReply(player.Send("set_currency", form)).Failure(), reason) << what;
    EXPECT_EQ(player.Send("set_currencies", good), "0&unknown operation&&");
    // None of the refused forms may have taken a coin, not even those whose account and check were
    // right.
    EXPECT_EQ(player.Coins(), coins);
}

TEST(Requests, GoToOneServerOnly) {
    const Server::GameServer server;
    EXPECT_THROW(Server::GameServer({.port = server.Port()}), std::runtime_error);
}

TEST(Requests, BannersComeWhole) {
    const Server::GameServer server;
    TestPlayer player(server);
    // The end of the picture is compared because a transfer that was cut short would lose just
    // that.
    EXPECT_THAT(player.http.Get("/KX/img/event/rivals.svg")->body, testing::EndsWith("</svg>\n"));
}

TEST(Requests, SurvivesWhatNobodySends) {
    const Server::GameServer server;
    TestPlayer player(server);
    const std::string path = Protocol::OperationPath("login");
    EXPECT_EQ(player.http.Post(path, std::string(200'000, 'x'), TestPlayer::kFormType)->status, 413);
    const std::string part = "--x\r\nContent-Disposition: form-data; name=\"user_id\"\r\n\r\n1\r\n--x--\r\n";
    // The unknown address gets 415 as well, not 404, so the kind of body is judged before the
    // address.
    for (const std::string& address : {path, std::string("/nowhere")}) {
        EXPECT_EQ(player.http.Post(address, part, "multipart/form-data; boundary=x")->status, 415);
        EXPECT_EQ(player.http.Post(address, {{"Content-Encoding", "br"}}, "x", "text/plain")->status, 415);
    }
    EXPECT_EQ(player.http.Post("/" + std::string(400, 'x') + ".php", "", TestPlayer::kFormType)->status, 404);
    // Once with plain dots and once with encoded ones, as a path may be checked before or after it
    // is decoded.
    EXPECT_EQ(player.http.Get("/KX/img/../../tables/GameData.h")->status, 404);
    EXPECT_EQ(player.http.Get("/KX/img/%2e%2e/%2e%2e/tables/GameData.h")->status, 404);
    // Overlapping ranges would repeat the page within one reply. The body has to be the same as
    // without these headers.
    const httplib::Headers dear = {{"Range", "bytes=0-,0-,0-"}, {"Accept-Encoding", "br"}};
    EXPECT_EQ(player.http.Get("/policy/policy.php", dear)->body, player.http.Get("/policy/policy.php")->body);
    // A last ordinary question shows that the server still works after all this.
    EXPECT_GT(player.Lives(), 0);
}

TEST(Requests, TellWhatIsThereForThem) {
    const Server::GameServer server;
    TestPlayer player(server);
    const std::string login = Protocol::OperationPath("login");
    // The path is known and only the method is wrong, so the reply names the methods that would
    // do.
    EXPECT_EQ(player.http.Get(login)->get_header_value("Allow"), "POST");
    EXPECT_EQ(player.http.Delete("/policy/policy.php")->get_header_value("Allow"), "GET, HEAD");
    EXPECT_EQ(player.http.Put(login, "", TestPlayer::kFormType)->status, 405);
    EXPECT_THAT(player.http.Get("/")->body, testing::HasSubstr("DRUVAN_SERVER"));
}

/// What hurts parsers.
constexpr std::array<std::string_view, 26> kPieces = {
    "0",  "1",  "-1", "5",   "99999999999999999999", "nan",    "inf",   "1e9",          "0.5", "",  ",",  ";",
    ",,", ";;", "@",  "1,1", "0,0,1,1,0,0",          "4,1000", "-1,-1", "\xE9\xAD\x94", " ",   "'", "\"", "\\",
    "--", "{}"};

class GeneratedForms : public testing::Test {
protected:
    // The size must not be 0, as it is the divisor. The result runs from 0 to size - 1.
    std::size_t Below(std::size_t size) { return random() % size; }
    std::string Garbage() {
        std::string text;
        // Takes none to four pieces, so a text can also come out empty.
        for (std::size_t pieces = Below(5); pieces > 0; --pieces) text += kPieces[Below(kPieces.size())];
        return text;
    }
    // One time in six this is an end of the field's range, otherwise a number from -1 to 12:
    // Below(14) gives 0 to 13, and the cast comes before the subtraction because an unsigned 0 - 1
    // would wrap round.
    int NumberFor(const Server::Field& field) {
        const std::array<std::int64_t, 2> ends = {field.lowest, field.highest};
        return static_cast<int>(Below(6) == 0 ? ends[Below(2)] : static_cast<std::int64_t>(Below(14)) - 1);
    }
    const Server::Operation& AnyOperation() {
        const auto& all = Server::AllOperations();
        return *std::next(all.begin(), static_cast<std::ptrdiff_t>(Below(all.size())))->second;
    }
    std::string Answer(std::string_view operation, const std::string& form, std::string_view id = "") {
        return requests.Answer(operation, form, Server::Language::English, id);
    }

    // Each test gets a new fixture and so begins the same series again, whichever tests ran before
    // it.
    std::mt19937 random{7};
    // Must stay above requests, which is built from it and destroyed before it.
    Server::World world{Server::ServerSettings{}};
    Server::Requests requests{world};
};

TEST_F(GeneratedForms, AreRefusedWhenTheyAreMalformed) {
    constexpr std::array<std::string_view, 14> kParts = {"user_id=3b9ac9ff",
                                                         "check_id=",
                                                         "hash_data=",
                                                         "stage_type=0",
                                                         "stage_no=1",
                                                         "uuid=",
                                                         "%",
                                                         "%4",
                                                         "%00",
                                                         "%FF%FE",
                                                         "=",
                                                         "&&&&",
                                                         "+",
                                                         "name=%E9"};
    for (int i = 0; i < 100'000; ++i) {
        std::string form;
        // Up to eleven parts are joined, and about one time in three the "&" is left out, so that
        // neighbours run into each other.
        for (std::size_t parts = Below(12); parts > 0; --parts) {
            form += kParts[Below(kParts.size())];
            if (Below(3) != 0) form += '&';
        }
        // One form in four also gets a random byte somewhere, which may be a control character or
        // broken UTF-8.
        if (!form.empty() && Below(4) == 0) form[Below(form.size())] = static_cast<char>(random());
        const Server::Operation& operation = AnyOperation();
        // Operations open to anybody may succeed with such a form. The others need an account's
        // check, and no part supplies one.
        const bool needsNothing = operation.access == Server::Access::Anybody;
        const std::string reply = Answer(operation.name, form);
        ASSERT_TRUE(!reply.starts_with("1&") || needsNothing) << operation.name << " " << form;
    }
}

/// The right account and the right digest over values that no game sends.
TEST_F(GeneratedForms, NeverBreakAnOperationAndAreAnsweredTwiceInTheSameWay) {
    // With the clock standing still, no reply can differ at the second asking merely because time
    // went on.
    world.clock.Stop(*Dates::Read("2025-03-01 12:00:00"));
    const std::string uuid = NewGuid();
    const std::string registered = Answer("register", "os=&app_version=&uuid=" + uuid);
    // The fourth field of the reply begins with the account's number, which is eight characters
    // long.
    const std::string userId = Protocol::SplitReply(registered).at(3).substr(0, 8);
    const std::string account = "user_id=" + userId + "&check_id=" + Protocol::AccountCheck(uuid, userId);
    Answer("get_beginner_monster",
           account + "&list_id=1&hash_data=" + EncryptionHandler::GetDruvanSHA256(std::vector<std::string>{"1"}));
    int successes = 0;
    for (int i = 0; i < 10'000; ++i) {
        const Server::Operation& operation = AnyOperation();
        // It would end the account, and every later form would be refused for that alone.
        if (operation.name == "del_account") continue;
        std::string form = account;
        std::vector<std::string> digested;
        for (const Server::Field& field : operation.fields) {
            const bool isNumber = field.kind == Server::Field::Kind::Number;
            const int number = isNumber ? NumberFor(field) : 0;
            const std::string value = isNumber ? std::to_string(number) : Garbage();
            // Some fields are digested as another word than the one sent. The order must be that
            // of the operation's fields, as the digest covers them in a row.
            digested.push_back(field.digested ? field.digested(number) : value);
            form += "&" + FormText({{std::string(field.name), value}});
        }
        // An operation without fields gets no digest, as in Sender::Form.
        if (!digested.empty()) form += "&hash_data=" + EncryptionHandler::GetDruvanSHA256(digested);
        // Each round has its own id, so that it isn't taken for a repeat of an earlier one. Only
        // the second asking below uses the same id again.
        const std::string id = std::to_string(i), reply = Answer(operation.name, form, id);
        ASSERT_FALSE(reply.empty()) << operation.name << " " << form;
        // FormText encodes the values, and the one piece beyond ASCII is a whole UTF-8 character.
        // A malformed form would therefore never have reached the rules under test.
        ASSERT_EQ(reply.find("malformed form"), std::string::npos) << form;
        if (reply.front() != '1') continue;
        ++successes;
        ASSERT_EQ(Answer(operation.name, form, id), reply) << operation.name << " " << form;
    }
    // Without this the test would also pass if every form were refused early.
    EXPECT_GT(successes, 100) << "hardly anything reached its rule";
}

}  // namespace
