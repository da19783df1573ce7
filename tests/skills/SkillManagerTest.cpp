/*
 * Checks which skill SkillManager gives for a serial number and a level, using skill lines that
 * the tests write themselves. The lines go into the shared SkillCommon before a manager is added,
 * and one frame passes before it is asked anything. Because SkillCommon outlives a test, the
 * fixture empties it at the end.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "core/MasterData.h"
#include "platform/TestStage.h"
#include "skills/SkillManager.h"

namespace {

std::string Line(int serial, int level, std::string_view name) {
    // The four empty fields after the name complete the seven that a line's first part has; the
    // cast, the trigger and six content parts follow.
    return fmt::format("{},{},{},,,,;0,0,0;5,0,0,0;0;0;0;0;0;0", serial, level, name);
}

}  // namespace

class SkillManagerTest : public TestStage {
protected:
    ~SkillManagerTest() override { SkillCommon::GetInstance() = {}; }

    SkillManager& Load(std::vector<std::string> lines) {
        SkillCommon::GetInstance().UpdateSkillData(lines);
        auto& manager = NewObject().Add<SkillManager>();
        Frames(1);
        return manager;
    }
};

TEST_F(SkillManagerTest, GivesTheNearestLevel) {
    // The blank line must do no harm, and serial 8 has its levels in falling order on purpose.
    auto& manager =
        Load({Line(7, 1, "one"), "", Line(7, 3, "three"), Line(7, 5, "five"), Line(8, 4, ""), Line(8, 2, "")});
    struct Case {
        int serial, level, found;
    };
    // When two levels are equally near, the later line wins, not the higher level: 7 at 4 gives 5,
    // but 8 at 3 gives 2, since that line follows the one for 4. Levels beyond either end give the
    // outermost one.
    for (const auto& [serial, level, found] :
         {Case{7, 3, 3}, Case{7, 4, 5}, Case{7, 2, 3}, Case{7, 10, 5}, Case{7, 0, 1}, Case{8, 3, 2}}) {
        EXPECT_EQ(manager.GetSkill(serial, level)->Level, found) << serial << " at " << level;
    }
    EXPECT_EQ(manager.GetSkill(9, 1), nullptr);
    EXPECT_EQ(manager.GetSkillName(9, 1), "Error");
    EXPECT_EQ(manager.GetSkillName(7, 9), "five");
}

TEST_F(SkillManagerTest, BadAndRepeatedLinesDoNotSpoilTheRest) {
    // The second line has no readable level and is dropped. Of two lines with the same serial and
    // level, the first stays.
    auto& manager = Load({Line(1, 1, "first"), "1,x,broken;;;;;;;;", Line(1, 1, "again"), Line(2, 1, "last")});
    EXPECT_EQ(manager.skills.size(), 2u);
    EXPECT_EQ(manager.GetSkillName(1, 1), "first");
    EXPECT_EQ(manager.GetSkillName(2, 1), "last");
}
