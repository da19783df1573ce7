/*
 * Tests the missions and the other rewards that depend on days and deeds: the daily and weekly
 * lists, main missions, achievements, the beginners' week, letters and patrols. A test does
 * something through an ordinary operation, moves the server's clock if days matter, and then reads
 * the mission lists to see what was counted. The lists are plain text, records divided by
 * semicolons and fields by commas, and the helpers of the fixture turn them into numbers. Days
 * count through logins, so moving the clock and logging in belong together.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "platform/text/Split.h"
#include "server/ServerClock.h"
#include "server/TestPlayer.h"

namespace {

class Missions : public testing::Test {
protected:
    struct Entry {
        int number, goal, now, state;
    };
    // Number, goal and progress stand at fixed places from the left, with the last two moved by
    // shift where a list has an extra column. The state is counted from the right: the last field
    // but one, or the last but two in an unshifted record of 10 fields. So 9 and 10 fields both
    // lead to index 7, and 13 fields to index 11. A missing or non-numeric field throws.
    static Entry Read(std::string_view record, std::size_t shift = 0) {
        const auto fields = Split(record, ",");
        const auto number = [&](std::size_t i) { return std::stoi(std::string(fields.at(i))); };
        return {number(1), number(2 + shift), number(3 + shift),
                number(fields.size() - (fields.size() == 10 && shift == 0 ? 3 : 2))};
    }
    // Types seen in these tests: 1 for the daily lists, the star rewards and the beginners' week,
    // 2 for achievements, 3 for main missions. Several ids are divided by commas.
    std::vector<std::string> Claim(int type, const std::string& ids) {
        return player.Ask("set_mission_info", {{"bonus_type", std::to_string(type)}, {"bonus_id", ids}});
    }
    std::string Refused(int type, const std::string& ids) {
        return player.Refusal("set_mission_info", {{"bonus_type", std::to_string(type)}, {"bonus_id", ids}});
    }
    void Login() { player.Ask("login", {{"os", ""}, {"app_version", ""}}); }
    // The login is needed: the clock alone would make the day pass without the player having been
    // there.
    void NextDay() {
        server.Clock().Advance(std::chrono::hours(24));
        Login();
    }
    // Type 0 is a main battle, type 2 one on the battle field.
    void Win(int stage, const std::string& type = "0") {
        player.Ask("get_stage_result", {{"stage_type", type},
                                        {"stage_no", std::to_string(stage)},
                                        {"clear_time", "9"},
                                        {"hero_list", ""},
                                        {"trap_list", ""}});
    }
    /// The states of a list's missions: 0 not reached, 1 claimable, 2 claimed.
    std::string States(const std::string& list) {
        std::string states;
        for (const std::string& record : Split(std::string(list), ";")) states += std::to_string(Read(record).state);
        return states;
    }
    std::vector<std::string> Lists() { return player.Ask("get_mission_info"); }
    /// Of one mission in a part of a list; -1 when it isn't there.
    int Progress(std::string_view list, std::size_t part, int mission) {
        const std::string missions = player.Ask(std::string(list))[part];
        // Records of the beginners' list have one more column before the goal. The flag converts
        // to a shift of 1 or 0.
        const bool isBeginner = list == "get_beginnermission_info";
        for (const auto& row : Split(std::string_view(missions), ";"))
            if (Read(row, isBeginner).number == mission) return Read(row, isBeginner).now;
        return -1;
    }

    Server::GameServer server{{.isTest = true}};
    TestPlayer player{server};
};

}  // namespace

TEST_F(Missions, GiveABonusForEveryDayOfTheWeek) {
    Login();
    // One digit for each day of the week; the first login makes only the first claimable.
    EXPECT_EQ(States(Lists()[0]), "1000000");
    const int coins = player.Coins();
    const auto reply = Claim(1, "1");
    EXPECT_EQ(reply.size(), 14u);
    EXPECT_EQ(reply[0], "3000;0");
    EXPECT_EQ(player.Coins(), coins + 3000);
    EXPECT_EQ(reply[2], "");
    EXPECT_EQ(States(reply[4]), "2000000");
    EXPECT_EQ(Refused(1, "1"), "the reward can't be claimed");

    NextDay();
    NextDay();
    EXPECT_EQ(States(Lists()[0]), "2110000") << "a day that wasn't claimed can be claimed later";
    EXPECT_EQ(Claim(1, "2,3")[2], "1,13,30;1,27,2");
    // Five more days lead to the eighth. The old week stays on show as long as something in it can
    // be claimed, so the new one is hidden until days 4 to 7 are taken.
    for (int day = 4; day <= 8; ++day) NextDay();
    EXPECT_EQ(States(Lists()[0]), "2221111") << "what is left of the last week";
    EXPECT_EQ(States(Claim(1, "4,5,6,7")[4]), "1000000") << "the next week begins";
    EXPECT_EQ(Refused(1, "4"), "the reward can't be claimed") << "of last week";
    // Ids go on with the second week: 11 is its first day.
    Claim(1, "11");
    for (int day = 0; day < 21; ++day) NextDay();
    // Three weeks later the second week is still shown, because six of its days wait to be
    // claimed.
    EXPECT_EQ(States(Lists()[0]), "2111111") << "nobody was there to take them, but the game stood open";
}

TEST_F(Missions, PayStarsForTheDaysDeeds) {
    Login();
    // Only the first three missions are compared; the login itself fulfils the first of them.
    EXPECT_EQ(States(Lists()[1]).substr(0, 3), "100");
    Win(1);
    EXPECT_EQ(States(Lists()[1]).substr(0, 3), "110");
    const auto reply = Claim(1, "101,102");
    EXPECT_EQ(reply[2], "2,1,2");
    EXPECT_EQ(reply[3], "2,1,2");
    // Two missions paid two stars, which is enough for the first two of the ten star rewards.
    EXPECT_EQ(States(reply[6]), "1100000000");
    // Without the pass this is refused although stars have been earned, while 201 and 202 are free
    // for everyone.
    EXPECT_EQ(Refused(1, "221"), "only with the premium pass");
    EXPECT_EQ(Claim(1, "201,202")[0], "500;0");
    NextDay();
    EXPECT_EQ(States(Lists()[1]).substr(0, 3), "100") << "every day begins anew";
    // The stars are gone with the day, and with them the rewards they had reached.
    EXPECT_EQ(States(Lists()[2]), "0000000000");
}

TEST_F(Missions, OfTheDayLeadElsewhereWhenAllMainBattlesAreWon) {
    constexpr int kMainBattles = 140;
    for (int stage = 1; stage <= kMainBattles; ++stage) Win(stage);
    // A new day is needed, both to clear the wins counted above and to get a list made after the
    // last main battle.
    NextDay();
    const auto fights = [&] {
        const std::string missions = Lists()[1];
        const auto records = Split(std::string_view(missions), ";");
        // Joins the states of the second and third mission with the last field of the third, which
        // says where the mission leads.
        return fmt::format("{} {}", States(missions).substr(1, 2), records.at(2).substr(records.at(2).rfind(',') + 1));
    };
    EXPECT_EQ(fights(), "00 40") << "to the battle field";
    for (int i = 0; i < 3; ++i) Win(1, "2");
    // Battles of type 2 now count for the missions that main battles would have fulfilled.
    EXPECT_EQ(fights(), "11 40");
}

TEST_F(Missions, LeadFromOneToTheNext) {
    Login();
    // The reply is a temporary that lives until the end of the full expression. Read returns plain
    // numbers, so nothing refers to it afterwards.
    const auto first = [&] { return Read(player.Ask("get_mainmission_info").at(0)); };
    EXPECT_EQ(first().number, 701);
    EXPECT_EQ(Refused(3, "701"), "the reward can't be claimed");
    // The mission exists, but not among those of type 1.
    EXPECT_EQ(Refused(1, "701"), "no such mission");
    Win(1);
    Win(2);
    EXPECT_EQ(first().now, 2);
    const auto reply = Claim(3, "701");
    EXPECT_EQ(reply[2], "1,13,20");
    // The claim already brings the next mission along, so the game needn't ask for it again.
    EXPECT_EQ(Read(reply[11]).number, 702);
}

TEST_F(Missions, AchievementsShowTheNextStepOfEachGoal) {
    const auto battles = [&] {
        std::vector<int> goals;
        const std::string achievements = Lists().at(4);
        // The list holds achievements of many kinds, so the ones about battles are picked out by
        // their text. A single goal in the result shows that only the next step is listed.
        for (const auto record : Split(std::string_view(achievements), ";"))
            if (record.starts_with("Win stage ")) goals.push_back(Read(record).goal);
        return goals;
    };
    Login();
    EXPECT_EQ(battles(), std::vector{10});
    for (int stage = 1; stage <= 60; ++stage) Win(stage);
    // Claimed one by one, in order, because a claim brings up the step after it. Sixty wins cover
    // all six, so the next goal is 70.
    for (const char* step : {"301", "302", "303", "304", "305", "306"}) Claim(2, step);
    EXPECT_EQ(battles(), std::vector{70}) << "a later row of the table";
}

TEST_F(Missions, OpenTheBeginnersWeekDayByDay) {
    Login();
    const std::string list = player.Ask("get_beginnermission_info")[0];
    const auto missions = Split(std::string_view(list), ";");
    ASSERT_EQ(missions.size(), 35u);
    for (const auto& mission : missions) EXPECT_EQ(Split(std::string_view(mission), ",").size(), 13u);
    // Shift 1 skips the extra column of these records.
    EXPECT_EQ(Read(missions[0], 1).now, 1) << "the first mission tells the day";
    for (int stage = 1; stage <= 5; ++stage) Win(stage);
    // Five wins fulfil the mission, but it belongs to the second day and can't be claimed before
    // that.
    EXPECT_EQ(Refused(1, "506"), "the reward can't be claimed") << "of tomorrow";
    NextDay();
    EXPECT_EQ(Claim(1, "506")[2], "2,2,2");
    EXPECT_EQ(Read(player.Ask("get_beginnermission_info")[1], 1).now, 2) << "the stars so far";
}

TEST_F(Missions, LettersAreReadOnce) {
    Login();
    const auto letters = player.Ask("get_notification")[0];
    EXPECT_EQ(Split(std::string_view(letters), ";").size(), 1u);
    EXPECT_EQ(player.Ask("set_notification", {{"notification_id_list", "1"}})[0], "0;50");
    // A letter that was read is gone from the list, and so a second reading can't pay its 50
    // diamonds again.
    EXPECT_EQ(player.Ask("get_notification")[0], "");
    EXPECT_EQ(player.Refusal("set_notification", {{"notification_id_list", "1"}}), "This letter isn't here any more.");
    // Six more days bring the letters that are read together below, here in no particular order.
    for (int day = 2; day <= 7; ++day) NextDay();
    const auto reply = player.Ask("set_notification", {{"notification_id_list", "8,5"}});
    EXPECT_EQ(reply[2], "97,10");
    EXPECT_NE(reply[6], "") << "the end of the premium pass";
    Win(1);
    Claim(1, "101,102");
    // 221 was refused without the premium pass in another test; here it has to be granted. The
    // stars for it must be claimed first.
    Claim(1, "201,221");
}

TEST_F(Missions, PatrolsBringHomeMoreTheLongerTheyAreOut) {
    const TestPlayer::Fields gate = {{"gate_id", "1"}};
    server.Clock().Stop(*Dates::Read("2025-03-01 12:00:00"));
    Login();
    EXPECT_EQ(player.Ask("get_offline_Incremental_list", gate)[0], "0,0,0,0,0,0") << "before it is open";
    for (int stage = 1; stage <= 5; ++stage) Win(stage);
    player.Ask("get_offline_Incremental_list", gate);
    // Collecting sends the patrol out anew, so the ten hours below start from a known moment, the
    // stopped clock.
    player.Ask("get_offline_Incremental_item", gate);
    EXPECT_EQ(player.Refusal("get_offline_Incremental_item", gate), "The patrol has only just left.");

    server.Clock().Advance(std::chrono::hours(10));
    const auto list = player.Ask("get_offline_Incremental_list", gate);
    // The first field is coins: 1300 in ten hours, or 130 an hour. The second is diamonds, as the
    // pair in items[2] shows.
    EXPECT_EQ(list[0], "1300,4,120,40,2,3");
    const int coins = player.Coins();
    const auto items = player.Ask("get_offline_Incremental_item", gate);
    EXPECT_EQ(items[2], "1300;4");
    EXPECT_EQ(player.Coins(), coins + 1300);
    EXPECT_EQ(items[3], "120");
    EXPECT_EQ(items[0].substr(0, 5), "13,40");
    server.Clock().Advance(std::chrono::hours(100));
    const std::string wholeDay = player.Ask("get_offline_Incremental_list", gate)[0];
    // 100 hours have passed, but only 24 of them count: 130 * 24 = 3120.
    EXPECT_EQ(Part(wholeDay, ",", 0), 130 * 24) << "a day at most";
    player.Ask("get_offline_Incremental_item", gate);
    // Collects every hour for a day and compares the sums with one collection of a whole day. Four
    // diamonds in ten hours are less than one an hour, so rounding down each time without keeping
    // the rest would yield none at all. The margin of 1 allows for a rest not yet paid out.
    std::array<int, 6> hourly{};
    for (int hour = 0; hour < 24; ++hour) {
        server.Clock().Advance(std::chrono::hours(1));
        const std::string spoils = player.Ask("get_offline_Incremental_list", gate)[0];
        for (std::size_t i = 0; i < hourly.size(); ++i) hourly[i] += Part(spoils, ",", i);
        player.Ask("get_offline_Incremental_item", gate);
    }
    for (std::size_t i = 0; i < hourly.size(); ++i)
        EXPECT_NEAR(hourly[i], Part(wholeDay, ",", i), 1) << "kind " << i << ", to whoever collects often";

    // Mode 1 costs 15 lives. Both modes draw on the same two patrols a day, as the count left in
    // reply[10] shows.
    const auto quick = [](const char* mode) { return TestPlayer::Fields{{"gate_id", "1"}, {"mode", mode}}; };
    const int lives = player.Lives();
    EXPECT_EQ(player.Ask("get_offline_Incremental_item_static", quick("1"))[10], "1,1");
    EXPECT_EQ(player.Lives(), lives - 15);
    EXPECT_EQ(player.Ask("get_offline_Incremental_item_static", quick("2"))[10], "1,0");
    EXPECT_EQ(player.Refusal("get_offline_Incremental_item_static", quick("2")),
              "There is no quick patrol left today.");
}

TEST_F(Missions, CountWhatWasDone) {
    player.Ask("get_beginner_monster", {{"list_id", "1"}});
    const std::string team = player.Ask("get_dynamic_monster_item", {{"bag_index", "-1"}})[0];
    // The searched text is 12 characters long, and stoi stops at the first character after the
    // number.
    const std::string kind = std::to_string(std::stoi(team.substr(team.find("\"MonsterNo\":") + 12)));
    player.Ask("set_item", {{"item_id", "13"}, {"changed_quantity", "9999"}});
    player.Ask("set_currency", {{"change_coin", "1000000"}, {"change_diamond", "0"}, {"use_type", "99"}});
    player.Ask("set_monster_level", {{"bag_index", "1"}, {"add_level", "5"}, {"use_item_quantity", "0"}});
    EXPECT_EQ(Progress("get_mission_info", 1, 105), 5) << "each level counts";
    player.Ask("discard_monster", {{"bag_index", "1"}, {"monster_id", kind}});
    // The monster is gone by now, but the mission must remember the level it had.
    EXPECT_EQ(Progress("get_beginnermission_info", 0, 510), 5) << "the highest level ever";

    player.Ask("set_purchase_info", {{"purchase_id", "7"}, {"order_number", "one"}});
    EXPECT_EQ(Progress("get_mission_info", 1, 107), 1) << "a pack for money";
    player.Ask("set_item", {{"item_id", "900003"}, {"changed_quantity", "1"}});
    player.Ask("get_offline_Incremental_item_static", {{"gate_id", "1"}, {"mode", "2"}});
    EXPECT_EQ(Progress("get_mission_info", 1, 108), 1) << "a quick patrol for a video";
    // Checked before the draw below, so that the 1 that follows can only come from it.
    EXPECT_EQ(Progress("get_mission_info", 1, 106), 0);
    player.Ask("set_reward_video_info", {{"reward_type_id", "6"}, {"monster_bag_index", "0"}});
    EXPECT_EQ(Progress("get_mission_info", 1, 106), 1) << "a free draw is a summoning";
    player.Ask("get_online_Incremental_item", {{"hero_list", "1,1"}, {"monster_hp_info", ""}});
    EXPECT_EQ(Progress("get_mission_info", 1, 111), 3) << "three waves bring a chest";
}

/// Asked again and again, they would do any mission.
TEST_F(Missions, CountNothingThatIsFree) {
    const std::string team = player.Ask("get_beginner_monster", {{"list_id", "1"}})[0];
    const std::string kind = std::to_string(std::stoi(team.substr(team.find("\"MonsterNo\":") + 12)));
    // Requests that cost nothing or change nothing, each with the achievement it might push
    // forward and the progress allowed after three tries.
    const struct {
        const char* operation;
        TestPlayer::Fields fields;
        int mission, done;
    } cases[] = {
        {"get_gacha_list", {{"gacha_type", "99"}, {"unit_count", "1"}, {"coin", "0"}, {"diamond", "0"}}, 341, 1},
        {"set_treasure", {{"treasure_id", "501"}, {"changed_quantity", "0"}, {"changed_level", "0"}}, 385, 0},
        {"get_online_Incremental_item", {{"hero_list", ";"}, {"monster_hp_info", kind + ",1,0.5"}}, 373, 0},
    };
    for (const auto& [operation, fields, mission, done] : cases) {
        // Repeating is the point: a request counted each time would show 3 instead of the expected
        // 1 or 0.
        for (int i = 0; i < 3; ++i) player.Ask(operation, fields);
        EXPECT_EQ(Progress("get_mission_info", 4, mission), done) << operation;
    }
}
