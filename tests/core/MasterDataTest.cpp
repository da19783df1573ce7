/*
 * Reads the data folder with the server's code, packs it as downloads and feeds these to the
 * game's own readers. The counts on both sides must agree, and no warning may be logged on the
 * way. The shared holders have to be filled before the handlers that read them are added.
 */
#include "core/BaseDataLoadingHandler.h"
#include "core/GameTest.h"
#include "core/MasterData.h"
#include "net/LoginResults.h"
#include "platform/Log.h"
#include "platform/text/Split.h"
#include "server/DataFolder.h"
#include "server/tables/Downloads.h"
#include "server/tables/GameData.h"
#include "skills/SkillManager.h"

/// What the game's own server sends, read by the game.
class MasterDataTest : public GameTest {
protected:
    // Readers may skip a bad record and merely log it, so warnings and errors are gathered here
    // and fail the test at its end.
    MasterDataTest() {
        Log::SetListener([this](Log::Level level, std::string_view text) {
            if (level >= Log::Level::Warning) faults += text;
        });
    }
    // The listener holds a pointer to this fixture and must go before the fixture does. The three
    // holders are static; emptying them keeps the server's records out of other tests.
    ~MasterDataTest() override {
        Log::SetListener({});
        MonsterBaseDatasCommon::GetInstance() = {};
        EnemyBaseDatasCommon::GetInstance() = {};
        SkillCommon::GetInstance() = {};
    }

    std::string faults;
};

TEST_F(MasterDataTest, EveryRecordCanBeRead) {
    const auto data = Server::ReadGameData(Server::DataFolder());
    const auto downloads = Server::MakeDownloads(data, Server::Language::Chinese);
    // Monsters, heroes and skills arrive as one text each, with @ between records, and are split
    // here; the idle waves below are handed over whole.
    MonsterBaseDatasCommon::GetInstance().UpdateMonstersBaseDataJson(Split(std::string(downloads.monsters), "@"));
    EnemyBaseDatasCommon::GetInstance().UpdateEnemiesBaseDataJson(Split(std::string(downloads.heroes), "@"));
    SkillCommon::GetInstance().UpdateSkillData(Split(std::string(downloads.skills), "@"));
    auto& kinds = NewObject().Add<BaseDataLoadingHandler>();
    auto& skills = NewObject().Add<SkillManager>();
    skills.LoadSkillInfo();
    LoginResults::GetIdleModeSpawnEnemyInfoResult(downloads.idleWaves);

    EXPECT_EQ(kinds.MonsterBaseDatas.size(), data.monsters.size());
    EXPECT_EQ(kinds.EnemyBaseDatas.size(), data.heroes.size());
    // The server keeps one entry per skill, the game one per skill and level, hence the product.
    EXPECT_EQ(skills.skills.size(), data.skills.size() * Server::Skill::kLevels);
    EXPECT_EQ(DataStorageHandler::GetIdleModeInfoList().size(), data.idleWaves.size());
    // Comes last, so that it covers every reading above. Comparing with an empty text prints the
    // messages when it fails.
    EXPECT_EQ(faults, "");
}
