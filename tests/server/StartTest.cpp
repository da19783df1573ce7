/*
 * Checks what a game meets when it starts: the replies to the title scene, the list formats it
 * reads, the time, and the web pages for its players. Most tests start a server of their own and
 * ask it through a TestPlayer, looking at the shape of the replies more than at their values. One
 * test runs the server program itself as a separate process to see that it starts and ends
 * properly.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "platform/text/Dates.h"
#include "platform/text/Split.h"
#include "protocol/EncryptionHandler.h"
#include "protocol/Reply.h"
#include "server/TestPlayer.h"

namespace {

/// Everything the title scene asks for, with the number of fields that it insists on.
TEST(Start, AnswersEveryRequestOfTheTitleScene) {
    const Server::GameServer server;
    TestPlayer player(server);
    player.Ask("set_item", {{"item_id", "601"}, {"changed_quantity", "1"}});
    const struct {
        const char* operation;
        TestPlayer::Fields fields;
        // The count has to be greater than this, so 4 means at least five fields.
        std::size_t moreFieldsThan;
    } requests[] = {
        {"select_version_info", {{"os", "1"}}, 4},
        {"login", {{"os", "Linux"}, {"app_version", "1.32"}}, 8},
        {"get_item", {{"item_id", "-1"}}, 3},
        {"get_online_room_info", {{"target_id", player.userId}}, 7},
        {"get_bossbattle_room_info", {{"target_id", player.userId}}, 5},
        {"get_dynamic_monster_item", {{"bag_index", "-1"}}, 3},
        {"get_treasure", {{"treasure_id", "-1"}}, 3},
        {"get_dynamic_hero_item", {{"hero_id", "-1"}}, 3},
        {"get_static_item_data", {{"item_id", "-1"}}, 3},
        {"get_static_monster_data", {{"monster_id", "-1"}}, 3},
        {"get_general_hero_info", {}, 3},
        {"get_static_skill_info", {{"skill_serial_number", "-1"}, {"skill_level", "-1"}}, 3},
        {"get_event_list", {}, 3},
        {"get_gmt_daychange_test", {}, 3},
    };
    for (const auto& [operation, fields, moreFieldsThan] : requests) {
        const std::string reply = player.Post(operation, fields);
        // The game's own check decides whether the reply counts as a success, in addition to the
        // number of fields.
        EXPECT_EQ(EncryptionHandler::GetDruvanServerSuccess(reply), "Success") << operation;
        EXPECT_GT(Protocol::SplitReply(reply).size(), moreFieldsThan) << operation;
    }
    // Read with empty fields left out.
    for (const auto& [operation, field] : {std::pair{"get_specific_hero_info", "hero_id_array"},
                                           std::pair{"get_specific_monster_info", "monster_id_array"}}) {
        // Since empty fields are dropped here, a field left empty would lower the count. An id
        // that nobody has, as in the next line, must therefore still give five filled ones.
        EXPECT_EQ(SplitFilled(player.Post(operation, {{field, "-1"}}), "&").size(), 5u) << operation;
        EXPECT_EQ(SplitFilled(player.Post(operation, {{field, "999999"}}), "&").size(), 5u) << operation;
    }
    // Read without a frame.
    EXPECT_EQ(Split(player.Post("test_get_challenge_difficulty"), "&").size(), 8u);
    const std::string waves = player.Post("get_online_spawn_enemy_info_test");
    EXPECT_EQ(waves.front(), '1');
    // The pieces between line ends are counted, and there have to be exactly 100.
    EXPECT_EQ(Split(waves, "\r\n").size(), 100u);
}

/// As a service has none.
TEST(Start, NeedsNoHomeWhenTheFolderIsNamed) {
    // The server program is looked for beside the running test program, whose own path Linux gives
    // under /proc.
    const auto programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const auto folder = std::filesystem::temp_directory_path() / ("druvan-service-" + std::to_string(getpid()));
    // Two variables are taken out of the environment, so the folder can come only from --data.
    // Port 0 lets the system choose a free one. After three seconds timeout sends the signal to
    // end, and --preserve-status hands on the server's own exit status, where timeout would
    // otherwise report 124.
    const std::string serve = fmt::format(
        "env -u DRUVAN_DATA -u XDG_DATA_HOME timeout --preserve-status 3 '{}/druvan-server' --port 0 --data {}",
        programs.string(), folder.string());
    EXPECT_EQ(std::system(serve.c_str()), 0) << "it serves until it is told to end";
    std::filesystem::remove_all(folder);
}

TEST(Start, SendsRecordsThatReadAsJson) {
    const Server::GameServer server;
    TestPlayer player(server);
    // Gives the player a monster first, so that the list of his own monsters has a record to
    // check.
    player.Ask("get_beginner_monster", {{"list_id", "1"}});
    const auto records = {player.Ask("get_static_monster_data", {{"monster_id", "-1"}}).front(),
                          player.Ask("get_general_hero_info").front(),
                          player.Ask("get_dynamic_monster_item", {{"bag_index", "-1"}}).front()};
    for (const std::string& list : records) {
        // A list is no JSON by itself: its records are joined by "@", and each has to be read
        // alone. The function accept answers false for bad text instead of throwing.
        for (const auto& record : Split(std::string_view(list), "@")) {
            EXPECT_TRUE(nlohmann::json::accept(record)) << record;
        }
    }
}

TEST(Start, TellsTheTimeToGamesWithoutAnAccount) {
    const Server::GameServer server;
    TestPlayer player(server);
    // There is no account to check against, so any check_id must do here. The time is the reply's
    // fourth field.
    const auto reply = player.Send("get_gmt", {{"user_id", ""}, {"check_id", "anything"}});
    EXPECT_TRUE(Dates::ReadExact(Protocol::SplitReply(reply).at(3))) << reply;
}

TEST(Start, OpensThePagesInTheVisitorsLanguage) {
    const Server::GameServer server;
    TestPlayer player(server);
    const std::string support = "/KX/Release_v132/support/?user_id=";
    EXPECT_NE(player.http.Get(support + player.userId)->body.find(player.userId), std::string::npos);
    // The id from the address is shown on the page, so markup in it must not come back as markup.
    EXPECT_EQ(player.http.Get(support + "%3Cb%3E")->body.find("<b>"), std::string::npos);
    // The language comes from the browser's header here, and from the address itself in the last
    // line.
    const auto rules = player.http.Get("/KX/Release_v132/support/rule.php", {{"Accept-Language", "zh-TW"}});
    EXPECT_NE(rules->body.find("使用條款"), std::string::npos);
    EXPECT_NE(player.http.Get("/policy/policy.php?l=en")->body.find("Privacy"), std::string::npos);
}

}  // namespace
