#include <fmt/format.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <pugixml.hpp>
#include <set>

#include "core/art/FigureDrawing.h"
#include "core/art/FigureTable.h"
#include "core/art/Puppet.h"
#include "platform/Folders.h"
#include "platform/animation/Clip.h"
#include "platform/draw/PixelTools.h"
#include "platform/text/Table.h"

TEST(Puppet, TheWeaponIsDownWhenTheBlowCounts) {
    for (const Figure& figure : FigureTable::All()) {
        Clip clip = Clips::Find(figure.address, "attack");
        Puppet::Play(clip, "attack", figure.standing);
        for (const ClipCall& call : figure.attack.calls) {
            if (call.method != "AnimatorEvent_Attack" && call.method != "AnimatorEvent_ShootProjectile") continue;
            const float shown = call.seconds / clip.seconds * static_cast<float>(clip.frames.size());
            const std::string& picture = clip.frames.at(static_cast<std::size_t>(shown));
            EXPECT_TRUE(picture.ends_with("-2.00")) << figure.address << " shows " << picture << " at " << call.seconds;
        }
    }
}

TEST(Puppet, EveryJointMovesAndEveryPoseMovesSomething) {
    std::set<std::string> drawn, posed;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::Assets() / "figures")) {
        pugi::xml_document drawing;
        if (entry.path().extension() == ".svg") drawing.load_file(entry.path().c_str());
        for (const auto& part : drawing.select_nodes("//g[@transform-origin]"))
            drawn.insert(part.node().attribute("class").value());
    }
    for (const Table::Row& row : Table(Folders::Assets() / "figures/poses.tsv")) posed.insert(row.Text("Part"));
    EXPECT_EQ(drawn, posed);
}

TEST(FigureDrawing, EverybodyIsSeenWholeInEveryPose) {
    for (const Figure& figure : FigureTable::All())
        for (const char* pose : {"attack-2.00", "cast-2.00", "die-2.00", "die-3.00"}) {
            const std::string name = fmt::format("{}@{}", figure.drawing, pose);
            const Pixels picture = FigureDrawing::Draw(name, 0.1f, 0.1f * figure.foot / figure.scale);
            int seen = 0;
            for (int y = 0; y < picture.height; ++y)
                for (int x = 0; x < picture.width; ++x) {
                    if (PixelTools::Alpha(picture.At(x, y)) == 0) continue;
                    ++seen;
                    ASSERT_TRUE(x > 0 && y > 0 && x < picture.width - 1 && y < picture.height - 1)
                        << name << " is cut off at " << x << ' ' << y;
                }
            EXPECT_GT(seen, 50) << name;
        }
}
