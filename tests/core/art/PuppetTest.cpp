#include <gtest/gtest.h>

#include <pugixml.hpp>
#include <set>

#include "core/art/FigureTable.h"
#include "core/art/Puppet.h"
#include "core/art/StandIns.h"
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
    pugi::xml_document drawing;
    drawing.load_file((Folders::Assets() / "figures/plain.svg").c_str());
    std::set<std::string> drawn, posed;
    for (const auto& part : drawing.select_nodes("//g[@transform-origin]"))
        drawn.insert(part.node().attribute("class").value());
    for (const Table::Row& row : Table(Folders::Assets() / "figures/poses.tsv"))
        for (const std::string& word : row.Words("Parts")) posed.insert(word.substr(0, word.find('=')));
    EXPECT_EQ(drawn, posed);
}

TEST(Puppet, WhoReachesOutFarthestIsSeenWhole) {
    for (const char* file : {"human-loyalists/pikeman@attack-2.00", "monsters/scorpion/scorpling@die-2.00"}) {
        const Pixels picture = StandIns::Figure(file, {1, 0, 0}, 1, 160, 72);
        for (int y = 0; y < picture.height; ++y)
            for (int x = 0; x < picture.width; ++x)
                if (x == 0 || y == 0 || x == picture.width - 1 || y == picture.height - 1)
                    ASSERT_EQ(PixelTools::Alpha(picture.At(x, y)), 0) << file << " is cut off at " << x << ' ' << y;
    }
}
