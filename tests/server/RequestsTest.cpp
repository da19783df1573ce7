#include <gtest/gtest.h>

#include <random>

#include "protocol/Settings.h"
#include "server/TestPlayer.h"
#include "server/World.h"
#include "server/requests/Requests.h"

namespace {

using Fields = TestPlayer::Fields;

TEST(Requests, RefusesAWrongForm) {
    const Server::GameServer server;
    TestPlayer player(server);
    const int coins = player.Coins();
    const Fields good = player.Form({{"change_coin", "-1"}, {"change_diamond", "0"}, {"use_type", "99"}});

    const auto with = [&](std::size_t field, const std::string& value) {
        Fields form = good;
        form[field].second = value;
        return form;
    };
    Fields missing = good, repeated = good, unknown = good;
    missing.erase(missing.begin() + 4);
    repeated.push_back(good[2]);
    unknown.emplace_back("admin", "1");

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
        {"a repeated field", repeated, "repeated field"},
        {"an unknown field", unknown, "unknown field"},
        {"no number", player.Form({{"change_coin", "1e3"}, {"change_diamond", "0"}, {"use_type", "99"}}),
         "number out of range"},
        {"a number out of range",
         player.Form({{"change_coin", "-9999999"}, {"change_diamond", "0"}, {"use_type", "99"}}),
         "number out of range"},
        {"broken UTF-8", with(2, "\xC3("), "malformed form"},
    };
    for (const auto& [what, form, reason] : cases) {
        EXPECT_EQ(player.Send("set_currency", form), std::string("0&") + reason + "&&") << what;
    }
    EXPECT_EQ(player.Send("set_currencies", good), "0&unknown operation&&");
    EXPECT_EQ(player.Coins(), coins);
}

TEST(Requests, SurvivesWhatNobodySends) {
    const Server::GameServer server;
    TestPlayer player(server);
    const std::string path = Protocol::OperationPath("login");
    EXPECT_EQ(player.http.Post(path, std::string(200'000, 'x'), TestPlayer::kFormType)->status, 413);
    EXPECT_EQ(player.http.Post("/" + std::string(400, 'x') + ".php", "", TestPlayer::kFormType)->status, 404);
    EXPECT_EQ(player.http.Get("/KX/img/../../tables/GameData.h")->status, 404);
    EXPECT_EQ(player.http.Get("/KX/img/%2e%2e/%2e%2e/tables/GameData.h")->status, 404);
    EXPECT_GT(player.Lives(), 0);
}

/// Forms that begin well and are then cut, doubled, shuffled and peppered with what hurts parsers.
TEST(Requests, SurvivesGeneratedForms) {
    constexpr std::array kNames = {"login",
                                   "set_currency",
                                   "get_stage_result",
                                   "life_info",
                                   "set_name",
                                   "set_bossbattle_room_info",
                                   "register",
                                   "get_online_Incremental_item",
                                   "get_stage_info",
                                   "set_monster_hpfull",
                                   "get_specific_hero_info"};
    constexpr std::array kPieces = {"user_id=3b9ac9ff",
                                    "check_id=",
                                    "hash_data=",
                                    "stage_type=0",
                                    "stage_no=1",
                                    "%",
                                    "%4",
                                    "%00",
                                    "%FF%FE",
                                    "=",
                                    "&",
                                    "&&&&",
                                    ";",
                                    ",",
                                    "-1",
                                    "99999999999999999999",
                                    "hero_list=1,1;;",
                                    "name=",
                                    "clear_time=nan",
                                    "room_list=0,5",
                                    "monster_list=0,0,1,1,inf,0",
                                    "+"};
    Server::World world{Server::ServerSettings{}};
    Server::Requests requests(world);
    std::mt19937 random(7);
    const auto below = [&](std::size_t size) { return random() % size; };
    for (int i = 0; i < 100'000; ++i) {
        std::string form;
        for (std::size_t pieces = below(12); pieces > 0; --pieces) {
            form += kPieces[below(kPieces.size())];
            if (below(3) != 0) form += '&';
        }
        if (!form.empty() && below(4) == 0) form[below(form.size())] = static_cast<char>(random());
        const std::string reply = requests.Answer(kNames[below(kNames.size())], form, Server::Language::English);
        ASSERT_EQ(reply.substr(0, 2), "0&") << form;
    }
}

}  // namespace
