/*
 * Tests the raids on head hunting stages: the stage texts, the spoils and losses, and the order in
 * which stages open. The fixture wins main battles first, because a young ruler is turned away,
 * and then reports raids as the game would. Stages come from the same game data folder as the
 * expected values, so rewards are computed from the tables instead of written down. One test sends
 * the server's stage text through the parser of the game to show that both agree on the format.
 */
#include <gmock/gmock.h>

#include "platform/text/Split.h"
#include "server/DataFolder.h"
#include "server/TestPlayer.h"
#include "server/tables/Downloads.h"
#include "server/tables/GameData.h"
#include "stages/StageText.h"

namespace {

class HeadHunts : public testing::Test {
protected:
    /// The ruler needs level 10 for the first stage.
    HeadHunts() {
        for (int stage = 1; stage <= 22; ++stage)
            player.Ask("get_stage_result", {{"stage_type", "0"},
                                            {"stage_no", std::to_string(stage)},
                                            {"clear_time", "60"},
                                            {"hero_list", ""},
                                            {"trap_list", ""}});
        // The reply isn't read; the call is made for its effect on the ruler after the battles
        // have been won.
        player.Ask("get_kinglevelup_info");
    }
    // The time is passed as text so that tests can send something that isn't a number. A time of 0
    // reports a defeat.
    static TestPlayer::Fields Raid(int stage, int level, const std::string& time, const std::string& monsters,
                                   const std::string& heroes) {
        return {{"stage_no", std::to_string(stage)},
                {"stage_level", std::to_string(level)},
                {"clear_time", time},
                {"monster_id_list", monsters},
                {"hero_id_list", heroes}};
    }
    static std::string AllDefenders(const Server::HeadHunt& hunt) {
        std::string list;
        for (const auto& each : hunt.defenders) list += fmt::format("{},{};", each.floor, each.monster);
        return list;
    }

    const Server::GameData data = Server::ReadGameData(Server::DataFolder());
    // Refers into data, so data must be declared before it. A missing stage 1 of level 1 makes
    // at() throw before any test runs.
    const Server::HeadHunt& first = data.headHunts.at({1, 1});
    Server::GameServer server{{.isTest = true}};
    TestPlayer player{server};
};

TEST_F(HeadHunts, TheGameReadsEveryStage) {
    for (const auto& [key, hunt] : data.headHunts) {
        const HeadHuntingStage read = StageText::ReadHeadHuntingStage(Server::HeadHuntText(hunt));
        EXPECT_EQ(read.StageNo, hunt.stage);
        EXPECT_EQ(read.StageLevel, hunt.level);
        EXPECT_EQ(read.RoomNoArray, hunt.rooms);
        ASSERT_EQ(read.SpawnHeadHuntingMonsterInfos.size(), hunt.defenders.size());
        // The boss comes last among the defenders.
        EXPECT_EQ(read.SpawnHeadHuntingMonsterInfos.back().IsBoss, 1);
        EXPECT_FLOAT_EQ(read.SpawnHeadHuntingMonsterInfos.front().PositionY, hunt.defenders.front().y);
        EXPECT_FALSE(read.SpawnHeadHuntingMonsterIcons.empty());
        for (const auto& icon : read.SpawnHeadHuntingMonsterIcons)
            EXPECT_NE(icon.MonsterID, hunt.icon) << "the list of prey would hide the boss of stage " << hunt.stage;
    }
    // Each stage has three levels, stored as separate entries, but the list shows it once; the
    // details then bring one record for each level.
    EXPECT_EQ(Split(player.Ask("get_headhunt_stage_info")[0], "@").size(), data.headHunts.size() / 3);
    EXPECT_EQ(Split(player.Ask("get_headhunt_stage_detail", {{"stage_type", "1"}, {"stage_no", "101"}})[0], "@").size(),
              3U);
    EXPECT_EQ(player.Refusal("get_headhunt_stage_detail", {{"stage_type", "0"}, {"stage_no", "101"}}), "no such stage");
}

TEST_F(HeadHunts, PayForFallenDefendersAndTakeFallenHeroes) {
    const int coins = player.Coins();
    // The boss always leaves a shard.
    const auto won = player.Ask("get_headhunt_stage_result", Raid(1, 1, "40.5", AllDefenders(first), "1,2;4,99"));
    EXPECT_THAT(won[0], testing::HasSubstr("5009,"));
    EXPECT_EQ(Part(won[1], ";", 0), first.coins);
    EXPECT_EQ(Part(won[3], ";", 1), coins + first.coins);
    EXPECT_EQ(won[2], std::to_string(first.experience));
    EXPECT_EQ(won[7], fmt::format("1,{};4,0", data.captives.at(1) - 2));
    // A later login shows the furthest raid won as stage and level.
    EXPECT_EQ(player.Ask("login", {{"os", ""}, {"app_version", ""}})[5], "1-1");

    const auto lost =
        player.Ask("get_headhunt_stage_result",
                   Raid(1, 1, "0", fmt::format("0,{0};0,777;0,{0}", first.defenders.front().monster), ""));
    EXPECT_EQ(Part(lost[1], ";", 0), static_cast<int>(static_cast<float>(first.coins) * 0.5f * 2 /
                                                      static_cast<float>(first.defenders.size())));
}

TEST_F(HeadHunts, OpenOneAfterTheOther) {
    const auto refusal = [&](int stage, int level, const char* time = "1", const char* monsters = "") {
        return player.Refusal("get_headhunt_stage_result", Raid(stage, level, time, monsters, ""));
    };
    EXPECT_EQ(refusal(1, 2), "the stage isn't open yet");
    EXPECT_EQ(refusal(2, 1), "the stage isn't open yet") << "the ruler is too young";
    EXPECT_EQ(refusal(7, 1), "no such stage");
    // Common number parsers accept "nan" as a float, so it needs a refusal of its own.
    EXPECT_EQ(refusal(1, 1, "nan"), "malformed time");
    // Entries need both a floor and a monster.
    EXPECT_EQ(refusal(1, 1, "1", "0;9"), "malformed list");
    player.Ask("get_headhunt_stage_result", Raid(1, 1, "30", "", ""));
    // Level 1 was won, so level 2 is open and the raid is accepted, but losing it mustn't open
    // level 3.
    player.Ask("get_headhunt_stage_result", Raid(1, 2, "0", "", ""));
    EXPECT_EQ(refusal(1, 3), "the stage isn't open yet") << "after a defeat";
}

}  // namespace
