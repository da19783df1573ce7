/*
 * Checks drawn figures from three sides: how Puppet turns a movement into pictures and poses,
 * whether the SVG files and tables fit together, and what the pixels show once a figure is drawn.
 * A posed picture's name joins a drawing, an @, a movement and a moment with two decimals, as in
 * monster/wolf@attack-1.00, and many tests rely on that form. HeadOf measures the height of a head
 * in drawn pixels, and the tests of health bars and lowered heads compare it with the table and
 * with HeadLifted.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <clocale>
#include <filesystem>
#include <pugixml.hpp>
#include <ranges>
#include <set>
#include <string>
#include <utility>

#include "core/art/FigureDrawing.h"
#include "core/art/FigureTable.h"
#include "core/art/Puppet.h"
#include "platform/Folders.h"
#include "platform/animation/Clip.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"
#include "platform/draw/Retouch.h"
#include "platform/draw/Sprite.h"
#include "platform/text/Table.h"
#include "protocol/Kinds.h"

TEST(Puppet, TheWeaponIsDownWhenTheBlowCountsAndNotBefore) {
    for (const Figure& figure : FigureTable::All()) {
        Clip clip = Clips::Find(figure.address, "attack");
        Puppet::Play(clip, "attack", figure.standing);
        // Picks the frame for a time: in a clip of 1 s with 30 frames, 0.5 s gives frame 15. The
        // time must be less than the clip's length, or at() throws.
        const auto shown = [&](float seconds) {
            return clip.frames.at(
                static_cast<std::size_t>(seconds / clip.seconds * static_cast<float>(clip.frames.size())));
        };
        bool isFirst = true;
        for (const ClipCall& call : figure.attack.calls) {
            if (call.method != "AnimatorEvent_Attack" && call.method != "AnimatorEvent_ShootProjectile") continue;
            EXPECT_TRUE(shown(call.seconds).ends_with("-2.00")) << figure.address << " at " << call.seconds;
            // Just the first blow is checked for coming too early, as exchange clears the flag.
            if (std::exchange(isFirst, false))
                EXPECT_FALSE(shown(call.seconds - 0.034f).ends_with("-2.00")) << figure.address << " is too early";
        }
    }
}

TEST(Puppet, EachBlowIsAStrokeOfItsOwnWithOneLight) {
    for (const auto& [figure, blows] : {std::pair("monster/9", 3), {"monster/50", 2}}) {
        int lights = 0;
        bool isLit = false;
        for (const std::string& picture : Clips::Find(figure, "attack").frames) {
            // A run of lit pictures side by side counts as one light: after -1.33, the pictures
            // -1.67, -2.00 and -2.00 add 1, not 3.
            const bool wasLit = std::exchange(isLit, picture.ends_with("-1.67") || picture.ends_with("-2.00"));
            lights += isLit && !wasLit ? 1 : 0;
        }
        EXPECT_EQ(lights, blows) << figure;
    }
}

TEST(Puppet, WhoStrikesUpTakesTheSameStepAsAhead) {
    for (const auto& [part, isSame] : {std::pair("leg", true), {"arm", false}}) {
        // The group is empty, so two poses can differ here just in how the part is moved.
        const std::string drawing = fmt::format(R"(<g class="{}" transform-origin="0 0"/>)", part);
        EXPECT_EQ(Puppet::Posed(drawing, "@attack-up-2.00") == Puppet::Posed(drawing, "@attack-2.00"), isSame) << part;
    }
}

TEST(Puppet, TheLightBehindAWeaponHasNoRim) {
    Pixels light(1, 1);
    // At alpha 150 of 255 the pixel is partly see-through, like a glow, and Widened must leave it
    // out altogether.
    light.At(0, 0) = PixelTools::Pack(255, 255, 255, 150);
    for (const std::uint32_t pixel : Retouch::Widened(light, 2, 1).data) EXPECT_EQ(pixel, 0u);
}

TEST(Puppet, WhoIsDrawnWithoutAShadowCastsNone) {
    const std::string ghost = R"(<defs/><g><path/></g>)";
    // Shows that the path survives in a pose, so its absence from the shadow means something.
    EXPECT_NE(Puppet::Posed(ghost, "ghost@idle-0.00").find("path"), std::string::npos);
    EXPECT_EQ(Puppet::Posed(ghost, "ghost@shadow").find("path"), std::string::npos);
}

TEST(FigureDrawing, EverybodyHasAFaceAndJointsThatMove) {
    // Compared both ways: each joint in a drawing needs a pose, and each part in the table needs a
    // drawing that has it.
    std::set<std::string> posed, drawn;
    for (const Table::Row& row : Table(Folders::Assets() / "figures/poses.tsv")) posed.insert(row.Text("Part"));
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::Assets() / "figures")) {
        if (entry.path().extension() != ".svg") continue;
        pugi::xml_document drawing;
        const pugi::xml_parse_result read = drawing.load_file(entry.path().c_str());
        EXPECT_TRUE(read) << entry.path() << ": " << read.description();
        // pugixml takes names as written, so /svg also matches a root with an xmlns.
        EXPECT_TRUE(drawing.select_node("/svg/view[@viewBox]")) << entry.path() << " has no face for cards";
        for (const auto& part : drawing.select_nodes("//g[@transform-origin]")) {
            const std::string name = part.node().attribute("class").value();
            EXPECT_TRUE(posed.contains(name)) << entry.path() << ": poses.tsv doesn't move \"" << name << '"';
            drawn.insert(name);
        }
    }
    for (const std::string& name : posed) EXPECT_TRUE(drawn.contains(name)) << "nobody has a joint \"" << name << '"';
}

TEST(FigureDrawing, EverybodyHasAPlaceInTheAlbum) {
    for (const int monster : Kinds::Monsters() | std::views::keys)
        EXPECT_TRUE(Pictures::Exists(fmt::format("ui/album-place-{}", monster))) << "nothing waits for No. " << monster;
}

TEST(FigureDrawing, AlsoWhoHasNoDrawingTakesRoom) {
    for (const char* name : {"monster/gloom-falcon", "monster/nobody"}) {
        const Rect outline = FigureDrawing::Outline(name);
        EXPECT_GT(outline.size.x, 200) << name;
        EXPECT_GT(outline.End().y, 200) << name;
    }
}

TEST(FigureDrawing, EyesShineInTheDark) {
    for (const Figure& figure : FigureTable::All()) {
        if (!figure.drawing.starts_with("monster/")) continue;
        const Pixels gleam = FigureDrawing::DrawGleam(figure.drawing + "@rise-1.33", 0.3f);
        // Counts nearly opaque pixels: 2 to 999 pass, so there must be some light but not a whole
        // lit body.
        const auto shining =
            std::ranges::count_if(gleam.data, [](std::uint32_t pixel) { return PixelTools::Alpha(pixel) > 230; });
        EXPECT_GT(shining, 1) << figure.drawing;
        EXPECT_LT(shining, 1000) << figure.drawing << " is no longer dark";
    }
}

TEST(FigureDrawing, CloseUpsShowWholeMuzzles) {
    for (const char* name : {"monster/wolf", "monster/sky-drake", "monster/tusked-boar"}) {
        const Pixels face = FigureDrawing::DrawCloseUp(name, 90);
        // Column 80 is near the right edge of the 90 pixels; a muzzle cut off there would be
        // opaque in these rows.
        for (int y = 45; y < 60; ++y) EXPECT_LT(PixelTools::Alpha(face.At(80, y)), 100) << name << " at " << y;
    }
}

TEST(FigureDrawing, EverybodyIsSeenWholeInEveryPose) {
    for (const Figure& figure : FigureTable::All()) {
        ASSERT_TRUE(FigureDrawing::Exists(figure.drawing)) << "there is no drawing " << figure.drawing;
        for (const char* pose : {"attack-2.00", "attack-up-2.00", "attack-down-2.00", "cast-2.00", "cast-up-2.00",
                                 "cast-down-2.00", "die-2.00", "die-3.00"}) {
            const std::string name = fmt::format("{}@{}", figure.drawing, pose);
            const Pixels picture = FigureDrawing::Draw(name, 0.2f);
            int seen = 0;
            for (int y = 0; y < picture.height; ++y)
                for (int x = 0; x < picture.width; ++x) {
                    if (PixelTools::Alpha(picture.At(x, y)) == 0) continue;
                    ++seen;
                    // A visible pixel in the outermost row or column is taken as a sign that the
                    // drawing goes on beyond it. ASSERT stops at the first one instead of
                    // reporting each.
                    ASSERT_TRUE(x > 0 && y > 0 && x < picture.width - 1 && y < picture.height - 1)
                        << name << " is cut off at " << x << ' ' << y;
                }
            // An empty picture would pass the check of the edges, so some pixels must be seen.
            EXPECT_GT(seen, 50) << name;
        }
    }
}

/// How high a drawing reaches with several pixels side by side around its middle: a head is wider than a staff.
float HeadOf(const Pixels& picture, float scale) {
    for (int y = 0; y < picture.height; ++y) {
        int seen = 0;
        // Looks at the 50 middle columns, so the picture must be at least that wide.
        for (int x = picture.width / 2 - 25; x < picture.width / 2 + 25; ++x)
            if (PixelTools::Alpha(picture.At(x, y)) > 220) ++seen;
        // Turns the row into units of the drawing above the feet, which lie kFoot below the
        // middle: with 200 rows, scale 0.25 and y 40 it is 400 + kFoot - 160.
        if (seen >= 7)
            return static_cast<float>(picture.height) / 2 / scale + FigureDrawing::kFoot -
                   static_cast<float>(y) / scale;
    }
    return 0;
}

TEST(FigureDrawing, HealthBarsStandAboveHeads) {
    constexpr float scale = 0.25f;
    for (const auto& [family, table] : {std::pair("monster", "monsters.tsv"), {"hero", "heroes.tsv"}})
        for (const Table::Row& row : Table(Folders::Assets() / "tables" / table)) {
            const Figure* figure = FigureTable::Find(fmt::format("{}/{}", family, row.Text("No")));
            ASSERT_TRUE(figure) << row.Text("Name");
            const Pixels picture = FigureDrawing::Draw(figure->drawing, scale);
            // From units of the drawing to those of the stage, in which the table gives the bar's
            // height.
            const float head = HeadOf(picture, scale) * figure->scale / Sprite::kPixelsPerUnit;
            const float bar = row.Decimal("HealthBarHeight", 0, 5);
            EXPECT_GT(bar, head) << row.Text("Name") << " hides behind its bar";
            EXPECT_LT(bar, head + 0.15f) << row.Text("Name") << " has its bar far above itself";
        }
}

TEST(FigureDrawing, KnowsHowLowAPoseTakesTheHead) {
    constexpr float scale = 0.25f;
    for (const std::string name : {"monster/mudling", "monster/wolf", "monster/tusked-boar", "hero/peasant"})
        for (const char* pose : {"@attack-1.00", "@move-0.00"}) {
            const float drawn = HeadOf(FigureDrawing::Draw(name + pose, scale), scale);
            // Negative when the pose lowers the head. One row of pixels is 4 units at this scale,
            // so the 16 allowed below are four rows.
            const float lifted = drawn - HeadOf(FigureDrawing::Draw(name, scale), scale);
            EXPECT_LT(lifted, -10) << name << pose;
            EXPECT_NEAR(FigureDrawing::HeadLifted(name + pose), lifted, 16) << name << pose;
        }
}

TEST(FigureDrawing, WhoWearsARobeIsSeenToStepAsFarAsOthers) {
    for (const Figure& figure : FigureTable::All())
        if (const float stride = FigureDrawing::Stride(figure.drawing); stride > 0)
            EXPECT_GT(stride, 200) << figure.drawing;
}

TEST(FigureDrawing, LooksTheSameWhereDecimalsHaveAComma) {
    const auto draw = [] { return FigureDrawing::Draw("hero/peasant@attack-1.67", 0.3f, 1.4f).data; };
    const auto here = draw();
    // Copied, because later calls of setlocale may overwrite the text it points to; the locale
    // holds for the whole process and is put back at the end.
    const std::string comma = std::setlocale(LC_NUMERIC, nullptr);
    std::setlocale(LC_NUMERIC, "C");
    EXPECT_EQ(draw(), here);
    std::setlocale(LC_NUMERIC, comma.c_str());
}

TEST(FigureDrawing, ShadowsDontFlashWithTheirFigures) {
    const Pixels white = Retouch::White(FigureDrawing::Draw("monster/gloom-falcon", 0.3f));
    // Still visible but without green, so neither whitened nor gone: what remains of the shadow.
    const auto isDark = [](std::uint32_t pixel) {
        return PixelTools::Alpha(pixel) > 0 && PixelTools::Green(pixel) == 0;
    };
    EXPECT_GT(std::ranges::count_if(white.data, isDark), 50);
}
