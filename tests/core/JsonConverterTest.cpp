/*
 * Checks how JSON texts become records: missing members keep defaults, while a member of the wrong
 * kind or range spoils its whole record. A single record that can't be read comes back as null, a
 * dictionary or list of the wrong shape as an empty one.
 */
#include <gmock/gmock.h>

#include "core/records/BaseData.h"
#include "core/records/IdleModeInfo.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"

TEST(JsonConverterTest, MissingMembersKeepTheirDefaults) {
    const auto kind = JsonConverter::GetBaseData(
        R"({"No":12,"Name":"龍","CharacterType":3,"HealthPoint":100,"CriticalRate":0.2,"HPBarPosition":{"x":0,"y":1.5,"z":0}})");
    ASSERT_TRUE(kind);
    EXPECT_EQ(kind->CharacterType, CharacterType::ANGEL);
    EXPECT_EQ(kind->MoveSpeed, 20);
    EXPECT_EQ(kind->RunSpeed, 40);
    // The text has a z as well, which Vec2 has no place for; it is passed over without refusing
    // the record.
    EXPECT_EQ(kind->HPBarPosition, (Vec2{0, 1.5f}));

    // The copy scales strength, not pace: 100 × 1.5 = 150 and 0.2 × 1.5 = 0.3, but MoveSpeed stays
    // 20.
    const BaseData stronger(*kind, 1.5f);
    EXPECT_FLOAT_EQ(stronger.HealthPoint, 150);
    EXPECT_FLOAT_EQ(stronger.CriticalRate, 0.3f);
    EXPECT_EQ(stronger.MoveSpeed, 20);
    EXPECT_EQ(stronger.Name, "龍");
}

TEST(JsonConverterTest, AJoinedListKeepsThePlaceOfWhatCannotBeRead) {
    const auto monsters = JsonConverter::GetMonsterItemList(
        R"(@{"BagIndex":1,"SkillLevels":[1,2,3],"RevivalDateTime":"2025-02-13T07:05:09"}@@{"BagIndex":"x"}@{"BagIndex":2}@)");
    // The text falls into six pieces at the @ signs. The three empty ones are dropped, but the
    // unreadable one stays as null, so callers must check each pointer before they use it.
    ASSERT_EQ(monsters.size(), 3u);
    EXPECT_EQ(monsters[0]->SkillLevels, (std::vector{1, 2, 3}));
    EXPECT_EQ(Dates::Text(monsters[0]->RevivalDateTime), "2025-02-13 07:05:09");
    EXPECT_EQ(monsters[1], nullptr);
    EXPECT_EQ(monsters[2]->BagIndex, 2);
    EXPECT_TRUE(JsonConverter::GetMonsterItemList("").empty());
}

TEST(JsonConverterTest, RefusesWhatIsNoRecord) {
    // Some of these are valid JSON and still no record: a list, a bare number, a Level that
    // doesn't fit an int, a date given as a number.
    for (const char* text :
         {"", "{", "[]", "12", R"({"Level":1e99})", R"({"Level":99999999999})", R"({"SkillLevels":5})",
          R"({"RevivalDateTime":"soon"})", R"({"RevivalDateTime":5})", "\xff\xfe"}) {
        EXPECT_EQ(JsonConverter::GetMonsterItem(text), nullptr) << text;
    }
    // 5 and -1 lie just outside the types 0 to 4; a cast without a range check would let them
    // through.
    for (const char* text : {R"({"CharacterType":5})", R"({"CharacterType":-1})", R"({"AttackSpeedType":"Fast"})"}) {
        EXPECT_EQ(JsonConverter::GetBaseData(text), nullptr) << text;
    }
    EXPECT_TRUE(JsonConverter::GetItemsDictionary(R"({"a":1})").empty());
    EXPECT_TRUE(JsonConverter::GetIdleModeInfoList("{}").empty());
}
