#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>

#include "core/art/ArtFiles.h"
#include "core/art/Baked.h"
#include "core/art/FigureTable.h"
#include "core/art/Shading.h"
#include "core/art/StandIns.h"
#include "core/art/TeamColours.h"
#include "platform/Folders.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"
#include "platform/text/Table.h"

TEST(TeamColours, PaintsOnlyTheMarkedShades) {
    Pixels figure(4, 1);
    figure.At(0, 0) = PixelTools::Pack(0xF4, 0x9A, 0xC1, 255);  // the plain shade
    figure.At(1, 0) = PixelTools::Pack(0x3F, 0x00, 0x16, 128);  // the darkest
    figure.At(2, 0) = PixelTools::Pack(0xFD, 0xE9, 0xF1, 255);  // the lightest
    figure.At(3, 0) = PixelTools::Pack(0xF4, 0x9A, 0xC2, 255);  // almost one
    PaintTeamColour(figure, {0, 0, 1, 1});
    EXPECT_EQ(figure.At(0, 0), PixelTools::Pack(0, 0, 255, 255));
    EXPECT_EQ(PixelTools::Red(figure.At(1, 0)), 0);
    EXPECT_LT(PixelTools::Blue(figure.At(1, 0)), 60);
    EXPECT_EQ(PixelTools::Alpha(figure.At(1, 0)), 128);
    EXPECT_GT(PixelTools::Red(figure.At(2, 0)), 150);
    EXPECT_EQ(figure.At(3, 0), PixelTools::Pack(0xF4, 0x9A, 0xC2, 255));
}

TEST(Shading, LightComesFromAboveAndTheOutlineStaysDark) {
    Pixels ball = DrawSvg(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
<circle cx="50" cy="50" r="40" fill="#808080" stroke="#1a1024" stroke-width="6"/></svg>)svg",
                          100, 100);
    const std::uint32_t outline = ball.At(50, 10), middle = ball.At(50, 50);
    Shade(ball, {1, 0, 0}, 1);
    EXPECT_EQ(ball.At(50, 10), outline);
    EXPECT_GT(PixelTools::Green(ball.At(50, 15)), PixelTools::Green(middle) + 20);
    EXPECT_LT(PixelTools::Green(ball.At(50, 85)), PixelTools::Green(middle) - 20);
}

class BakedTest : public testing::Test {
protected:
    BakedTest() { setenv("DRUVAN_CACHE", folder.c_str(), 1); }
    ~BakedTest() override {
        unsetenv("DRUVAN_CACHE");
        std::filesystem::remove_all(folder);
    }

    Pixels Get() {
        return Baked("test/dot", [&] {
            ++computed;
            Pixels dot(1, 1);
            dot.At(0, 0) = PixelTools::Pack(1, 2, 3, 255);
            return dot;
        });
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("druvan-baked-" + std::to_string(getpid()));
    int computed = 0;
};

TEST_F(BakedTest, ComputesOnceAndAgainWhenTheFileIsDamaged) {
    Get();
    EXPECT_EQ(Get().At(0, 0), PixelTools::Pack(1, 2, 3, 255));
    EXPECT_EQ(computed, 1);

    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) std::ofstream(entry.path(), std::ios::trunc) << "no picture";
    EXPECT_FALSE(Get().IsEmpty());
    EXPECT_EQ(computed, 2);
}

TEST_F(BakedTest, IsTidied) {
    std::filesystem::create_directories(folder / "pictures-7" / "test");
    Get();
    TidyBaked();
    EXPECT_FALSE(std::filesystem::exists(folder / "pictures-7"));
    Get();
    EXPECT_EQ(computed, 1);
    TidyBaked(10);
    Get();
    EXPECT_EQ(computed, 2) << "there was too much";
}

TEST_F(BakedTest, APictureIsThereThoughItsFolderCantBe) {
    for (const std::string& locked :
         {std::string("/proc/self"), std::string("/proc/self/none"), std::string(300, 'x')}) {
        setenv("DRUVAN_CACHE", locked.c_str(), 1);
        EXPECT_FALSE(Get().IsEmpty()) << locked;
    }
}

TEST(ArtFiles, EveryPictureOfTheTablesIsInTheArtPackages) {
    if (!ArtFiles::IsInstalled()) GTEST_SKIP() << "the art packages are not installed";
    std::vector<std::string> names;
    for (const Figure& figure : FigureTable::All()) {
        EXPECT_TRUE(FigureTable::IsInstalled(figure)) << figure.address;
        if (!figure.portrait.empty()) names.push_back(figure.portrait);
    }
    for (const auto& [file, column] : {std::pair("effects.tsv", "Frames"), std::pair("treasures.tsv", "Picture"),
                                       std::pair("traps.tsv", "Armed"), std::pair("places.tsv", "File")})
        for (const Table::Row& row : Table(Folders::Assets() / "figures" / file))
            for (const std::string& name : FigureTable::ExpandFrames(row.Text(column)))
                if (!name.starts_with("ui/") && !name.starts_with("icon/")) names.push_back(name);
    for (const std::string& name : names) EXPECT_FALSE(ArtFiles::Find(name).empty()) << name;
}

TEST(ArtFiles, MissingPackagesGiveNothing) {
    setenv("DRUVAN_ART", "/nowhere", 1);
    EXPECT_TRUE(ArtFiles::Load("units/orcs/warrior").IsEmpty());
    unsetenv("DRUVAN_ART");
}

TEST(StandIns, EveryGlyphOfTheInterfaceHasADrawingOfItsOwn) {
    std::map<std::string, std::string> glyphs;
    for (const Table::Row& row : Table(Folders::Assets() / "icons/interface.tsv")) {
        const std::string glyph = row.Text("Glyph"), path = StandIns::Glyph(glyph);
        EXPECT_NE(path.find_first_of("AaCQ"), std::string::npos) << glyph << " is only a polygon";
        EXPECT_EQ(glyphs.emplace(path, glyph).first->second, glyph);
    }
}
