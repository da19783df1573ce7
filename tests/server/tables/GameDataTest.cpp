/*
 * Lets the server write its real tables as the texts that players receive and reads them back with
 * the game's own parsers, so that a format changed on one side only is noticed. Sizes are compared
 * with the tables, and a few known rows value by value. Further tests hold descriptions against
 * numbers and spoil single cells in a copy of the tables, where the error must name the place. The
 * intact tables are read once and shared by all tests.
 */
#include <gmock/gmock.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "core/art/FigureTable.h"
#include "core/records/BaseData.h"
#include "core/records/EnemyItem.h"
#include "core/records/Inventory.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "platform/Folders.h"
#include "platform/draw/Pictures.h"
#include "platform/object/EnumNames.h"
#include "platform/text/Split.h"
#include "platform/text/Table.h"
#include "protocol/GrowthTables.h"
#include "rooms/traps/TrapKind.h"
#include "server/DataFolder.h"
#include "server/tables/Downloads.h"
#include "server/tables/GameData.h"
#include "skills/Skill.h"
#include "stages/StageText.h"

namespace fs = std::filesystem;
using Server::GameData;
using Server::Language;
using testing::HasSubstr;

namespace {

// The test with the wrong rows works on a copy in a temporary folder, so what is kept here stays
// true for the others.
const GameData& RealData() {
    static const GameData data = Server::ReadGameData(Server::DataFolder());
    return data;
}

}  // namespace

// Every text that players download goes through the game's own readers.

TEST(GameData, TheGameReadsEveryKind) {
    for (const Language language : {Language::English, Language::Chinese}) {
        const Server::Downloads downloads = Server::MakeDownloads(RealData(), language);
        const auto monsters = JsonConverter::GetBaseDataList(downloads.monsters);
        const auto heroes = JsonConverter::GetBaseDataList(downloads.heroes);
        // These must stop the test when they fail, since the row picked by its index further down
        // needs a complete list.
        ASSERT_EQ(monsters.size(), RealData().monsters.size());
        ASSERT_EQ(heroes.size(), RealData().heroes.size());
        for (const auto& kinds : {monsters, heroes}) {
            for (const auto& kind : kinds) {
                ASSERT_TRUE(kind);
                EXPECT_TRUE(FigureTable::Find(kind->PrefabAddress)) << kind->Name << " has no figure";
            }
        }
        // The list follows the numbers from 1 on, so index 5 holds number 6. Its name changes with
        // the language, the other values do not.
        const BaseData& wolf = *monsters[5];
        EXPECT_EQ(wolf.No, 6);
        EXPECT_EQ(wolf.Name, language == Language::English ? "Wolf" : "野狼");
        EXPECT_EQ(wolf.PrefabAddress, "monster/6");
        EXPECT_EQ(wolf.CharacterType, CharacterType::SPEED);
        EXPECT_FLOAT_EQ(wolf.CriticalRate, 0.12f);
        EXPECT_FLOAT_EQ(wolf.HPBarPosition.y, 1.38f);
    }
}

TEST(GameData, TheGameReadsEverySkillLine) {
    for (const Language language : {Language::English, Language::Chinese}) {
        const auto lines = Split(Server::MakeDownloads(RealData(), language).skills, "@");
        ASSERT_EQ(lines.size() % 10, 0U);
        for (std::size_t i = 0; i < lines.size(); ++i) {
            const Skill skill{lines[i]};
            EXPECT_EQ(skill.Level, static_cast<int>(i) % 10 + 1) << lines[i];
            // An empty name is taken as the sign of a number that the enum does not know.
            EXPECT_NE(EnumNames<SkillContentType>::Of(skill.SkillContent.SkillContentType), "") << lines[i];
            EXPECT_TRUE(Pictures::Exists(skill.SkillIconAddress)) << skill.SkillName << " has no picture";
        }
        const Skill frostbite{lines[3 * 10 + 9]};
        EXPECT_EQ(frostbite.SkillTrigger.AttackInterval, 4);
        EXPECT_TRUE(frostbite.NeedCastingAction);
        EXPECT_FLOAT_EQ(frostbite.SkillContent.ProjectileParameter.Speed, 9);
        EXPECT_EQ(frostbite.SkillContent.DirectDamageParameter.CharacterStatus01, CharacterStatus::FROZEN);
        EXPECT_FLOAT_EQ(frostbite.SkillContent.DirectDamageParameter.CharacterStatus01_Time, 2.1f);
        const float damage = frostbite.SkillContent.DirectDamageParameter.Damage;
        // Doubled braces stand for single ones in the format, so a damage of 2.5 is looked for as
        // "{2.5}%". The description has to show the same number that the skill really uses.
        EXPECT_THAT(frostbite.SkillDescription, HasSubstr(fmt::format("{{{}}}%", damage)));
    }
}

TEST(GameData, TheGameReadsEveryItemDefinition) {
    const auto definitions = Split(Server::MakeDownloads(RealData(), Language::English).items, ";");
    ASSERT_EQ(definitions.size(), RealData().items.size());
    for (const std::string& definition : definitions) {
        // A comma inside a name or description would make a ninth field and shift those behind it.
        ASSERT_EQ(Split(definition, ",").size(), 8U) << definition;
        EXPECT_TRUE(RealData().FindItem(Inventory(definition).InventoryNo)) << definition;
    }
    EXPECT_EQ(RealData().FindItem(5012)->name.english, "Goblin Wolf Knight Shard");
}

TEST(GameData, TheGameReadsTheBosses) {
    // An empty list of numbers asks for all bosses.
    const auto all = Server::HeroDetails(RealData(), Language::English, {});
    EXPECT_EQ(JsonConverter::GetBaseDataList(all.baseData).size(), RealData().heroDetails.size());
    // Although 5555 is asked for as well, the answer must still be readable as one record, that of
    // 102.
    const int asked[] = {102, 5555};
    const auto [baseData, owned] = Server::HeroDetails(RealData(), Language::English, asked);
    const auto record = JsonConverter::GetBaseData(baseData);
    const auto hero = JsonConverter::GetEnemyItem(owned);
    ASSERT_TRUE(record && hero);
    EXPECT_EQ(record->No, 102);
    // The boss has a number of its own but takes figure and skills from hero 17.
    EXPECT_EQ(record->PrefabAddress, "hero/17");
    EXPECT_EQ(hero->BagIndex, 102);
    EXPECT_EQ(hero->EnemyNo, 102);
    EXPECT_EQ(hero->SkillSerialNumbers, RealData().Hero(17)->skills);
    const auto monsters = Server::MonsterDetails(RealData(), Language::Chinese, {});
    const auto guardians = JsonConverter::GetMonsterItemList(monsters.owned);
    ASSERT_FALSE(guardians.empty());
    EXPECT_EQ(guardians.front()->MonsterNo, guardians.front()->BagIndex);
}

TEST(GameData, TheGameReadsEveryStage) {
    // 140 + 60 + 9 = 209. Whoever adds a stage to the tables has to change this sum too.
    EXPECT_EQ(RealData().stages.size(), 140U + 3 * 20U + 3 * 3U);
    for (const auto& [key, stage] : RealData().stages) {
        const Stage read = StageText::ReadStage(Server::StageText(stage));
        EXPECT_EQ(static_cast<int>(read.StageType), stage.type);
        EXPECT_EQ(read.StageNo, stage.number);
        EXPECT_EQ(read.SpawnEnemyInfos.size(), stage.heroes.size());
        // The four rates are shares of a hundred, so a change to one needs a change to another.
        EXPECT_FLOAT_EQ(read.MeleeRate + read.SpeedRate + read.RangedRate + read.AngelRate, 100);
        EXPECT_EQ(read.BossID, stage.boss);
    }
    // The boss is the last in the list of his stage. He is copied, because the stage that was read
    // ends with this statement.
    const SpawnEnemyInfo boss =
        StageText::ReadStage(Server::StageText(*RealData().FindStage(0, 5))).SpawnEnemyInfos.back();
    EXPECT_EQ(boss.IsBoss, 1);
    EXPECT_EQ(boss.EnemyDetailNo, 101);
    EXPECT_EQ(boss.Quantity, 1);
}

/// What players read or expect of the numbers.
TEST(GameData, TheNumbersKeepTheirPromises) {
    // Works both ways: a trap with a range must mention all heroes, and one without must not.
    for (int trap = 4; trap <= 8; ++trap) {
        const std::string& words = RealData().FindItem(trap)->description.english;
        EXPECT_EQ(words.find("all heroes") != std::string::npos, TrapKind::Of(trap).range > 0) << words;
    }
    // The diamond pack before this one. Packs are expected to grow with their number. Multiplying
    // crosswise compares the price of one diamond without dividing: 100 for 30 and 500 for 140
    // give 140 * 100 = 14000 against 30 * 500 = 15000, so the larger is cheaper.
    const Server::Product* smaller = nullptr;
    for (const auto& [number, product] : RealData().products) {
        if (product.category != CategoryType::Diamond) continue;
        if (smaller)
            EXPECT_LE(product.price * smaller->contents[0].quantity, smaller->price * product.contents[0].quantity)
                << product.name.english << " costs more for each diamond than " << smaller->name.english;
        smaller = &product;
    }
    // Without a single diamond pack the loop would have checked nothing and passed.
    EXPECT_NE(smaller, nullptr);
    for (int rarity = 1; rarity <= Protocol::kHighestRarity; ++rarity)
        EXPECT_TRUE(std::ranges::is_sorted(GrowthTables::LevelingUp(rarity), {}, &MonsterLevelingUpData::CoinQuantity))
            << "no level is cheaper than the last";
    const auto& yields = RealData().patrolYields;
    EXPECT_TRUE(std::ranges::is_sorted(yields, {}, &Server::PatrolYield::stones)) << "a victory never costs spoils";
}

TEST(GameData, AWrongRowIsNamed) {
    struct Case {
        const char *file, *before, *after, *complaint;
    };
    const Case cases[] = {
        {"monsters.tsv", "\tSPEED\tWolf", "\tQUICK\tWolf", "monsters.tsv, line 7, column Type: \"QUICK\" is none of"},
        {"monsters.tsv", "\t34 24\t1 1\t", "\t34 240\t1 1\t", "line 7, column Skills: 240 is no skill"},
        {"monsters.tsv", "\n6\t1\tSPEED", "\n5\t1\tSPEED", "line 7, column No: stands in an earlier row too"},
        {"heroes.tsv", "Peasant\t農夫", "Peasant; lost\t農夫", "line 2, column Name: must not hold \";\""},
        {"skills.tsv", "Damage=", "Damage=x", "skills.tsv, line 2, column Parameters: \"x"},
        {"skills.tsv", "{Quantity} fireballs", "{Number} fireballs",
         "column Description: there is no value for {Number}"},
        {"stages.tsv", "0:1*2@1", "0:99*2@1", "stages.tsv, line 2, column Heroes: there is no hero 99"},
        {"stages.tsv", "13:20 ", "2:20 ", "column FirstRewards: there is no item 2"},
        {"stages.tsv", "900003:1", "900004:1", "column Unlocks: item 900003 belongs to stage 5"},
        {"head-hunts.tsv", " 0:#201", "", "head-hunts.tsv, line 2, column Defenders: a stage needs a boss"},
        {"idle-waves.tsv", "\n2\t", "\n3\t", "idle-waves.tsv, line 3, column Level: must be 2"},
        {"opening.tsv", "98\t3000", "98", "opening.tsv, line 3: 1 cells instead of 2"},
    };
    // The process number keeps test runs at the same time out of each other's folder.
    const fs::path folder = fs::temp_directory_path() / ("druvan-tables-" + std::to_string(getpid()));
    for (const auto& [file, before, after, complaint] : cases) {
        // Every case starts from fresh copies, so that only its own mistake is in them. Both
        // sources end up in one folder; without further options copy throws on a file that is
        // already there, so they must not share a file name.
        fs::remove_all(folder);
        fs::copy(Server::DataFolder(), folder);
        fs::copy(Folders::Assets() / "tables", folder);
        std::ifstream original(folder / file);
        std::string text{std::istreambuf_iterator<char>(original), {}};
        // A text that is no longer in the table ends the test here with its name, before replace
        // would throw for a position outside the text.
        const std::size_t place = text.find(before);
        ASSERT_NE(place, std::string::npos) << before;
        // The stream is a temporary, so the file is written and closed before it is read again.
        std::ofstream(folder / file) << text.replace(place, std::string_view(before).size(), after);
        try {
            Server::ReadGameData(folder, folder);
            // Reached only if the reader threw nothing.
            ADD_FAILURE() << "accepted: " << after;
        } catch (const TableError& error) {
            EXPECT_THAT(error.what(), HasSubstr(complaint));
        }
    }
    fs::remove_all(folder);
}
