#include <gmock/gmock.h>

#include <set>

#include "core/art/FigureTable.h"
#include "platform/Folders.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Table.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST(FigureTable, ExpandsFramePatterns) {
    const struct {
        const char* pattern;
        std::vector<std::string> names;
    } cases[] = {
        {"", {}},
        {"wolf wolf-attack", {"wolf", "wolf-attack"}},
        {"fly-[1~3,2]", {"fly-1", "fly-2", "fly-3", "fly-2"}},
        {"bat[3~1]-s", {"bat3-s", "bat2-s", "bat1-s"}},
    };
    for (const auto& [pattern, names] : cases) EXPECT_EQ(FigureTable::ExpandFrames(pattern), names) << pattern;
}

TEST(FigureTable, KnowsWhenStrikesLand) {
    EXPECT_EQ(FigureTable::Find("monster/0"), nullptr);

    const Figure* orc = FigureTable::Find("monster/9");
    ASSERT_NE(orc, nullptr);
    EXPECT_THAT(orc->idle.pictures, IsEmpty());
    EXPECT_EQ(orc->attack.pictures.front(), "figure/monster/units/orcs/warrior");
    // It strikes three times, and the damage is shared out among them.
    EXPECT_EQ(std::ranges::count(orc->attack.calls, "AnimatorEvent_Attack", &ClipCall::method), 3);

    for (const Figure& figure : FigureTable::All())
        for (const FigureClip* clip : {&figure.attack, &figure.skill, &figure.secondSkill})
            for (const ClipCall& call : clip->calls) {
                EXPECT_LT(call.seconds, clip->seconds) << figure.address;
                const auto knows = [&call](const ClassInfo* info) { return info->FindMember(call.method) != nullptr; };
                EXPECT_TRUE(std::ranges::any_of(ClassInfo::All(), knows)) << figure.address << ": " << call.method;
            }
}

TEST(FigureTable, EveryBlowHasASound) {
    std::set<std::string> sounds;
    for (const auto& row : Table(Folders::Assets() / "tables/sounds.tsv")) sounds.insert(row.Text("Name"));
    for (const Figure& figure : FigureTable::All())
        for (const ClipCall& call : figure.attack.calls)
            if (call.method == "AnimatorEvent_PlaySound")
                EXPECT_TRUE(sounds.contains(call.argument)) << figure.address << ": " << call.argument;
}
