/*
 * Checks the table of figures against what it refers to: the calls in its clips must name known
 * methods and come before the clip ends, the sounds of blows must be listed in sounds.tsv, and
 * rulers and rivals must look different.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <set>

#include "core/art/FigureDrawing.h"
#include "core/art/FigureTable.h"
#include "platform/Folders.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Table.h"
#include "protocol/ItemNumbers.h"

TEST(FigureTable, KnowsWhenStrikesLand) {
    EXPECT_EQ(FigureTable::Find("monster/0"), nullptr);

    const Figure* orc = FigureTable::Find("monster/9");
    ASSERT_NE(orc, nullptr);
    EXPECT_EQ(orc->standing, "figure/monster/orc-blademaster");
    // It strikes three times, and the damage is shared out among them.
    EXPECT_EQ(std::ranges::count(orc->attack.calls, "AnimatorEvent_Attack", &ClipCall::method), 3);

    for (const Figure& figure : FigureTable::All())
        for (const FigureClip* clip : {&figure.attack, &figure.skill, &figure.secondSkill})
            for (const ClipCall& call : clip->calls) {
                EXPECT_LT(call.seconds, clip->seconds) << figure.address;
                // Methods are held as text, which the compiler can't check, so the name is looked
                // up; one class that has it is enough.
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

TEST(FigureTable, AnotherPlayersRulerHasASkinOfItsOwn) {
    for (int costume = ItemNumbers::kFirstCostume; costume <= ItemNumbers::kLastCostume; ++costume) {
        // Find's result is used at once, so both families need a figure for each costume from the
        // first to the last. The faces are compared pixel by pixel.
        const auto face = [costume](const char* family) {
            return FigureDrawing::DrawFace(FigureTable::Find(fmt::format("{}/{}", family, costume))->drawing, 40).data;
        };
        EXPECT_NE(face("ruler"), face("rival")) << costume;
    }
}
