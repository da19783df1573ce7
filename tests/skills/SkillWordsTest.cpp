#include <gtest/gtest.h>

#include "core/records/MonsterItem.h"
#include "fight/GameKinds.h"
#include "platform/text/Numbers.h"
#include "skills/SkillBench.h"
#include "skills/SkillManager.h"

namespace {

/// The numbers that a skill's text names: "{14.4}%".
std::vector<float> Told(const Skill& skill) {
    std::vector<float> numbers;
    const std::string& text = skill.SkillDescription;
    for (std::size_t open = text.find('{'); open != std::string::npos; open = text.find('{', open + 1))
        numbers.push_back(Numbers::Float(text.substr(open + 1, text.find('}', open) - open - 1)));
    return numbers;
}

std::shared_ptr<Skill> AtLevelFive(int serial) {
    return std::make_shared<Skill>(*SkillManager::Instance()->GetSkill(serial, 5));
}

}  // namespace

/// What hits and then bursts, and what the caster does to itself as well.
TEST_F(SkillBench, SkillsDoAsMuchAsTheirTextsSay) {
    const GameKinds kinds;
    for (const int serial : {5, 39}) {  // "Every {18} s: {8} balls of ice hit and burst for {122}% each."
        const float before = Lost(near) + Lost(far);
        const auto hail = AtLevelFive(serial);
        Give(monster, hail).CastSkill();
        bench.Run(5);
        EXPECT_FLOAT_EQ(Lost(near) + Lost(far) - before, Told(*hail)[1] * Told(*hail)[2] * 2) << hail->SkillDescription;
    }
    const float before = Lost(near);
    const auto plague = AtLevelFive(94);
    Give(monster, plague).CastSkill();
    bench.Run(5);
    EXPECT_FLOAT_EQ(Lost(near) - before, Told(*plague)[2]) << plague->SkillDescription;

    monster.baseAbility.SetHealthpoint(monster.baseAbility.MaxHealthpoint / 4);
    const float hurt = Lost(monster);
    const auto light = AtLevelFive(16);
    Give(monster, light).CastSkill();
    EXPECT_NEAR((hurt - Lost(monster)) / monster.baseAbility.MaxHealthpoint * 100, Told(*light)[1], 0.1f)
        << light->SkillDescription;

    MonsterItem vigorous;
    vigorous.SkillSerialNumbers = {23};
    vigorous.SkillLevels = {5};
    const float health = bench.AddMonster(Statue(2, "monster/2"), std::make_shared<MonsterItem>(vigorous), {2, -3}, 0)
                             .baseAbility.MaxHealthpoint;
    const auto vigour = AtLevelFive(23);
    EXPECT_NEAR((health / monster.baseAbility.MaxHealthpoint - 1) * 100, Told(*vigour)[0], 0.1f)
        << vigour->SkillDescription;
}

/// Each attack of the only monster that has it consists of two blows.
TEST_F(SkillBench, CreepingVenomHurtsAsMuchAsItsTextSays) {
    const GameKinds kinds;
    const auto venom = AtLevelFive(76);
    BaseData scorpion = kinds.Monster(52);
    scorpion.Attack = 1000;
    scorpion.AttackInterval = 2;
    scorpion.CriticalRate = 0;
    scorpion.CharacterType = near.baseAbility.CharacterType;
    auto record = std::make_shared<MonsterItem>();
    record->BagIndex = record->Level = 1;
    record->MonsterNo = scorpion.No;
    CharacterCore& attacker = bench.AddMonster(scorpion, record, {0.8f, -4}, 0);
    Give(attacker, venom);
    while (Lost(near) == 0) bench.Run(1 / 60.0f);
    bench.Run(1);  // the same attack to its end; the next one comes a second later
    EXPECT_NEAR(Lost(near) / 1000 * 100, Told(*venom)[0], 1) << venom->SkillDescription;
    EXPECT_EQ(near.CharacterStatusHandler.Get(StatusValue::ScorpionVenom), 2) << "layers";
}
