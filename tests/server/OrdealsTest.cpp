/*
 * Plays the daily trial through a test server: a fixture begins attempts, reports their results
 * and compares the text of the replies. An attempt goes through Begin and then End, and the damage
 * it brings decides about chests, the next difficulty, the ranking and the letters about a rank.
 * The server's clock is moved by hand to see what survives the end of a day. Two tests of the
 * ranking do without the server and the fixture and work on a bare World.
 */
#include <gmock/gmock.h>

#include "platform/text/Split.h"
#include "protocol/Lives.h"
#include "protocol/TrialStageType.h"
#include "server/DataFolder.h"
#include "server/ServerClock.h"
#include "server/TestPlayer.h"
#include "server/World.h"
#include "server/state/OrdealLetters.h"
#include "server/state/Ordeals.h"
#include "server/state/Player.h"
#include "server/tables/GameData.h"

namespace {

// The members depend on their order: the day is asked through the player, who needs the server,
// and the difficulty is looked up by that day in the data read before. Since the day comes from
// the server, the tests hold on whichever weekday they run.
class OrdealsTest : public testing::Test {
protected:
    /// The digest covers the day's name, the field its number.
    std::string Begin(int level) {
        // The number goes into the form and into the digest as the same text, and the digest takes
        // the day's name where the form has its number.
        const std::string number = std::to_string(level);
        const auto reply = Protocol::SplitReply(
            player.Send("set_ordeal_stage", player.Form({{"stage_type", std::to_string(day)}, {"stage_number", number}},
                                                        {TrialStageTypeName(day), number})));
        // A reply that starts with 1 is a success and its payload begins at field 3. Otherwise
        // field 1 holds the refusal, so one call can be compared with either.
        return reply.front() == "1" ? reply.at(3) : reply.at(1);
    }
    void End(int level, const std::string& damage, const std::string& heroes = "") {
        player.Ask("set_ordeal_result", {{"stage_type", std::to_string(day)},
                                         {"stage_number", std::to_string(level)},
                                         {"clear_time", "120"},
                                         {"hero_detail_id_list", heroes},
                                         {"total_damage", damage},
                                         {"monster_id_list", "-1,7"},
                                         {"treasure_id_list", "-1,-1"}});
    }

    const Server::GameData data = Server::ReadGameData(Server::DataFolder());
    Server::GameServer server{{.isTest = true}};
    TestPlayer player{server};
    // Field 1 lists the difficulties as day,number,flag, so the number before the first comma is
    // the day.
    const int day = Part(player.Ask("get_ordeal_stage_info")[1], ",", 0);
    const Server::Ordeal& first = data.ordeals.at({day, 1});
};

TEST_F(OrdealsTest, TwoAttemptsAreFreeAndAVideoBringsAThird) {
    // Field 3 stays empty until an attempt of the day has begun.
    EXPECT_EQ(player.Ask("get_ordeal_stage_info")[3], "");
    EXPECT_EQ(Begin(2), "the trial isn't open yet");
    // An attempt that was begun but not reported can be begun again. Both replies say day,
    // difficulty 1, damage 0 and 2 free attempts.
    for (const char* time : {"first", "again, since the game has never heard the answer"})
        EXPECT_EQ(Begin(1), fmt::format("{},1,0,2", day)) << time;
    End(1, "1000");
    // The repeated report changes nothing: the damage stays at 1000 instead of 2000, and one free
    // attempt is left instead of none.
    End(1, "1000");  // the same result once more
    EXPECT_EQ(Begin(1), fmt::format("{},1,1000,1", day));
    // Fractions are dropped: 1000 and 500.7 make the 1500 that the third attempt shows below.
    End(1, "500.7");
    EXPECT_EQ(Begin(1), "no attempt is left today");
    // On another device the game doesn't know that the video was watched, and shows it again.
    for (int device = 1; device <= 2; ++device)
        player.Ask("set_reward_video_info", {{"reward_type_id", "11"}, {"monster_bag_index", "0"}});
    // The video was reported twice but brings one attempt. The last number counts the free
    // attempts, so it is 0 although this one may begin.
    EXPECT_EQ(Begin(1), fmt::format("{},1,1500,0", day));
    // Unlike the repeated start above, an attempt can't be begun again from another device; it
    // counts as used.
    player.ChangeDevice();  // in the middle of it
    EXPECT_EQ(Begin(1), "no attempt is left today");
}

TEST_F(OrdealsTest, AnAttemptThatCantBePaidForDoesntCount) {
    // Spends a full supply of lives, battle by battle, so that nothing is left to pay for the
    // trial.
    for (int battle = 0; battle < Lives::kFull / Lives::kForABattle; ++battle)
        player.Ask("life_info", {{"changed_life", "-5"}, {"event_no", "0"}});
    EXPECT_EQ(Begin(1), "not enough lives");
    // The refusal came before anything was written down, so the day still looks untouched.
    EXPECT_EQ(player.Ask("get_ordeal_stage_info")[3], "");
}

TEST_F(OrdealsTest, DamageOpensChestsAndTheFallenOpenTheNextDifficulty) {
    EXPECT_EQ(player.Refusal("set_ordeal_reward", {{"check_date", "2025-01-01"}}),
              "There is no chest to open any more.");
    Begin(1);
    // A list of number,1 pairs, one for every hero of the first difficulty.
    std::string heroes;
    for (const int hero : first.heroes) heroes += fmt::format("{},1;", hero);
    // Exactly the damage that the second chest asks for, so the limit itself is enough to open it.
    End(1, std::to_string(first.chests[1].damage), heroes);
    // The date in the request doesn't matter: the chests of the current day open although the form
    // says 1999.
    const auto opened = player.Ask("set_ordeal_reward", {{"check_date", "1999-01-01"}});
    EXPECT_EQ(opened[6], fmt::format("{},{}", first.chests[0].number, first.chests[1].number));
    // The first chest holds an item. The second holds diamonds, which are part of the currencies
    // in field 0 and don't appear among the items.
    EXPECT_EQ(opened[2], fmt::format("{},{}", first.chests[0].item, first.chests[0].quantity));
    EXPECT_EQ(Part(opened[0], ";", 1), first.chests[1].quantity) << "diamonds";
    EXPECT_EQ(player.Refusal("set_ordeal_reward", {{"check_date", ""}}), "There is no chest to open any more.");
    EXPECT_EQ(player.Ask("get_ordeal_stage_info")[1], fmt::format("{0},1,1;{0},2,0;{0},3,0", day));
    EXPECT_THAT(player.Ask("get_mission_info")[1], testing::HasSubstr(",103,3,1,")) << "it is a battle that was won";
    // Before the victory this would have been refused because the difficulty isn't open yet. Now
    // it is open, but the day is bound to the one begun first.
    EXPECT_EQ(Begin(2), "today's difficulty is chosen");
}

/// The connection was lost at the end, and the player comes back days later.
TEST_F(OrdealsTest, AnAttemptCountsForItsDayWheneverItIsReported) {
    player.Ask("set_name", {{"name", "Grim"}});
    std::string heroes;
    for (const int hero : first.heroes) heroes += fmt::format("{},1;", hero);
    Begin(1);
    server.Clock().Advance(std::chrono::hours(48));
    // Taken after the clock has moved and right before the report, so the difference is what the
    // report itself paid.
    const int diamonds = player.Diamonds();
    const std::string damage = std::to_string(first.chests[1].damage);
    End(1, damage, heroes);
    EXPECT_EQ(player.Diamonds(), diamonds + first.chests[1].quantity) << "nobody can open that day's chests any more";
    // Begin still names the weekday on which the fixture was made, and that was two days ago.
    EXPECT_EQ(Begin(1), "this trial was held on another day");
    EXPECT_EQ(player.Ask("get_ordeal_stage_info")[3], "") << "the new day is untouched";
    EXPECT_THAT(player.Ask("get_ordeal_ranking", {{"check_date", ""}})[0], testing::HasSubstr("Grim,400," + damage));
    // Together with the 48 hours this makes seven days, so the same weekday is back and its beaten
    // difficulty must still be marked.
    server.Clock().Advance(std::chrono::hours(5 * 24));
    EXPECT_THAT(player.Ask("get_ordeal_stage_info")[1], testing::StartsWith(fmt::format("{},1,1", day)));
}

/// Two attempts are free, the third costs a video. Three perfect ones aren't always enough, and two sometimes are.
TEST(OrdealsRankingTest, TheFirstRankIsFoughtFor) {
    Server::World world{{}};
    constexpr int kToday = 20'815, kDays = 365, kHardest = 3;
    int withTwo = 0, withThree = 0;
    for (int day = kToday; day < kToday + kDays; ++day) {
        // The hardest difficulty of that weekday sets the measure: a perfect attempt deals its
        // whole health.
        const int health = world.data.ordeals.at({Server::DayOfWeek(day), kHardest}).health;
        const int best = Server::OrdealRanking(world, day, Server::Language::English).front().damage;
        // Counts the days on which two perfect attempts beat the best of the others. A bool in
        // braces becomes 0 or 1 without narrowing.
        withTwo += int{best < 2 * health};
        withThree += int{best < 3 * health};
    }
    // In whole numbers: two attempts must be enough on more than 36 of the 365 days, and three on
    // fewer than 273.
    EXPECT_GT(withTwo, kDays / 10);
    EXPECT_LT(withThree, kDays * 3 / 4);
}

TEST(OrdealsRankingTest, ALetterBringsWhatItsRankPromises) {
    Server::World world{{}};
    const DateTime now = world.clock.Now();
    const Server::Player player(world.database, world.data, Server::CreateAccount(world.database, "", now), now);
    // Letters are about a day that is over, so the record is written for yesterday. The damage is
    // meant to beat everyone and still fits into an int, which ends at 2'147'483'647.
    Save(world.database, player, {.day = player.GameDay() - 1, .damage = 2'000'000'000});
    const auto letters = OrdealLetters(world, player);
    const auto& prizes = world.data.ordealRankRewards.front();
    // One letter for each prize of the first rank. The sizes must agree before the second of each
    // is compared.
    ASSERT_EQ(letters.size(), prizes.size());
    EXPECT_EQ(letters.at(1).quantity, prizes.at(1).quantity);
}

TEST_F(OrdealsTest, RulersAreRankedByDamage) {
    player.Ask("set_name", {{"name", "Grim"}});
    // Field 4 is the player's own row. Without damage it stands one behind the last rank that has
    // a reward.
    EXPECT_EQ(player.Ask("get_ordeal_ranking", {{"check_date", ""}})[4],
              fmt::format("{},{},Grim,400,0", data.ordealRankRewards.size() + 1, player.userId))
        << "who has done nothing is promised nothing";
    Begin(1);
    // Five times the health is reported, and the ranking shows twice the health.
    End(1, std::to_string(first.health * 5));
    const auto ranking = player.Ask("get_ordeal_ranking", {{"check_date", ""}});
    EXPECT_THAT(ranking[0], testing::HasSubstr(fmt::format(",{},Grim,400,{}", player.userId, first.health * 2)))
        << "nobody deals more than there is to deal";
    EXPECT_THAT(ranking[3], testing::HasSubstr(",Grim,"));
    EXPECT_EQ(Split(ranking[5], ";").size(), data.ordealRankRewards.size());

    EXPECT_THAT(player.Ask("get_notification")[0], testing::Not(testing::HasSubstr("trial"))) << "the day isn't over";
    server.Clock().Advance(std::chrono::hours(24));
    player.Ask("login", {{"os", ""}, {"app_version", ""}});
    const auto letters = player.Ask("get_notification")[0];
    // A letter starts with its number, and the text up to the first comma is what the game sends
    // back to fetch it.
    const auto letter = letters.substr(0, letters.find(','));
    EXPECT_THAT(letters, testing::HasSubstr("Your rank in the trial"));
    player.Ask("set_notification", {{"notification_id_list", letter}});
    EXPECT_EQ(player.Refusal("set_notification", {{"notification_id_list", letter}}),
              "This letter isn't here any more.");
}

TEST_F(OrdealsTest, ARecordOutlastsTheNight) {
    const auto records = [&] {
        std::map<std::string, int> best;
        // The text needs a name of its own, because the rows are split from a view of it and it
        // has to live as long as the loop.
        const std::string ranking = player.Ask("get_ordeal_ranking", {{"check_date", ""}})[0];
        for (const auto row : Split(std::string_view(ranking), ";"))
            best[std::string(Split(row, ",").at(1))] = Part(row, ",", 4);
        return best;
    };
    const auto today = records();
    // Without this an empty ranking would pass, since the loop below would have nothing to
    // compare.
    ASSERT_FALSE(today.empty());
    server.Clock().Advance(std::chrono::hours(24));
    auto tomorrow = records();
    // A ruler who is gone tomorrow gets a 0 from the map's operator and so fails the comparison
    // too.
    for (const auto& [ruler, damage] : today) EXPECT_GE(tomorrow[ruler], damage) << ruler;
}

}  // namespace
