/*
 * Reads single skill lines into a Skill and compares the fields. A line consists of parts between
 * semicolons, with commas inside them: seven fields about the skill itself, three about casting,
 * four for the trigger, then six parts of content. The tests cover where each value ends up, which
 * values a trigger ignores, and which mistakes throw instead of leaving a default.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "platform/text/Numbers.h"
#include "skills/Skill.h"

namespace {

std::string Line(std::string_view trigger, std::string_view rest = "0;0;0;0;0;0", std::string_view cast = "true,1,0") {
    return fmt::format("7,2,Name,icon,Short,Long,Memo;{};{};{}", cast, trigger, rest);
}

}  // namespace

TEST(SkillTest, ReadsALine) {
    // The content begins with its type, 44. Then come the boost "10,20", the projectile "1,2,3",
    // the area "4,5", the direct damage with status 17 for 2.5 s, and the summon "3,0,7".
    const Skill skill(Line("1,0,15,0", "44;10,20;1,2,3;4,5;60,25,0,100,17,2.5,1;3,0,7"));
    EXPECT_EQ(skill.SerialNumber, 7);
    EXPECT_EQ(skill.Level, 2);
    EXPECT_EQ(skill.SkillName, "Name");
    EXPECT_EQ(skill.SkillIconAddress, "icon");
    EXPECT_TRUE(skill.CastOnceOnly && skill.NeedCastingAction && skill.CanCastSpell);
    EXPECT_EQ(skill.SkillTrigger.SkillTriggerCondition, SkillTriggerCondition::TriggerOnceEveryWhile);
    EXPECT_EQ(skill.SkillTrigger.Duration, 15);
    const auto& content = skill.SkillContent;
    EXPECT_EQ(content.SkillContentType, SkillContentType::AreaAttack);
    EXPECT_EQ(content.SelfBoostingParameter.Attack, 20);
    // The boost part ends after two numbers, and what it leaves out is 0.
    EXPECT_EQ(content.SelfBoostingParameter.Defense, 0);
    EXPECT_EQ(content.ProjectileParameter.Quantity, 3);
    EXPECT_EQ(content.EffectAreaParameter.AreaDuration, 5);
    EXPECT_EQ(content.DirectDamageParameter.TrueDamage, 25);
    EXPECT_EQ(content.DirectDamageParameter.CharacterStatus01, CharacterStatus::FROZEN);
    EXPECT_EQ(content.DirectDamageParameter.CharacterStatus01_Time, 2.5f);
    EXPECT_EQ(content.SummonParameter.parameter_01, 7);
}

TEST(SkillTest, ATriggerReadsOnlyItsOwnValue) {
    // Condition 2 counts attacks and takes only the last field, so 50 and 12 are dropped.
    const Skill everyThird(Line("2,50,12,3"));
    EXPECT_EQ(everyThird.SkillTrigger.AttackInterval, 3);
    EXPECT_EQ(everyThird.SkillTrigger.HealthPointThreshold, 0);
    EXPECT_EQ(everyThird.SkillTrigger.Duration, 0);
    // A passive trigger reads none of its values, so letters do no harm there. With only two
    // fields the trigger isn't read at all and stays at HpBelow, although it begins with 5.
    EXPECT_EQ(Skill(Line("5,a,b,c")).SkillTrigger.SkillTriggerCondition, SkillTriggerCondition::Passive);
    EXPECT_EQ(Skill(Line("5,0")).SkillTrigger.SkillTriggerCondition, SkillTriggerCondition::HpBelow);
}

TEST(SkillTest, RefusesWhatItCannotRead) {
    // With so few parts the skill stays blank, serial number 0, and nothing is thrown.
    EXPECT_EQ(Skill("7,2;1;2").SerialNumber, 0);
    // A flag is set only by a word that means true; "yes" counts as false and is no error.
    const Skill reluctant(Line("0,0,0,0", "0;0;0;0;0;0", "yes,False,0"));
    EXPECT_FALSE(reluctant.CastOnceOnly || reluctant.NeedCastingAction);
    // In turn: a letter in the one value that this trigger reads, three content parts instead of
    // six, an empty part, a cast part of two fields, and a first part of three.
    for (const auto& line : {Line("1,0,x,0"), Line("1,0,1,0", "0;0;0"), Line("1,0,1,0", "0;;0;0;0;0"),
                             Line("1,0,1,0", "0;0;0;0;0;0", "1,1"), std::string("1,2,3;1,1,0;0,0,0,0;0;0;0;0;0;0")}) {
        EXPECT_THROW(Skill{line}, Numbers::FormatError) << line;
    }
}
