/*
 * Checks how drawings are shaded, how computed pictures are kept in a folder and used again, and
 * that the names in the asset tables lead to pictures. The tests of kept pictures share a fixture
 * that points DRUVAN_CACHE at a folder of its own and counts how often a picture had to be
 * computed, so a counter that stands still means the kept one was used.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "core/art/Baked.h"
#include "core/art/FigureDrawing.h"
#include "core/art/Shading.h"
#include "platform/Folders.h"
#include "platform/draw/PictureEntry.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"
#include "platform/text/Table.h"

TEST(Shading, LightComesFromAboveAndTheOutlineStaysDark) {
    Pixels ball = DrawSvg(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
<circle cx="50" cy="50" r="40" fill="#808080" stroke="#1a1024" stroke-width="6"/></svg>)svg",
                          100, 100);
    // In the middle column the outline covers y 7 to 13, so 15 and 85 lie just inside the fill.
    // Both colours are read first because Shade changes the ball in place.
    const std::uint32_t outline = ball.At(50, 10), middle = ball.At(50, 50);
    Shade(ball, {1, 0, 0}, 1);
    EXPECT_EQ(ball.At(50, 10), outline);
    EXPECT_GT(PixelTools::Green(ball.At(50, 15)), PixelTools::Green(middle) + 20);
    EXPECT_LT(PixelTools::Green(ball.At(50, 85)), PixelTools::Green(middle) - 20);
}

class BakedTest : public testing::Test {
protected:
    // The folder is declared further down but is set up before this body runs, so its name can be
    // used here.
    BakedTest() { setenv("DRUVAN_CACHE", folder.c_str(), 1); }
    ~BakedTest() override {
        unsetenv("DRUVAN_CACHE");
        std::filesystem::remove_all(folder);
    }

    // A different text stands for a changed drawing under the same name.
    Pixels Get(std::string_view drawing = "a dot") {
        return Baked("test/dot", drawing, [&] {
            ++computed;
            Pixels dot(1, 1);
            dot.At(0, 0) = PixelTools::Pack(1, 2, 3, 255);
            return dot;
        });
    }

    // The process number keeps test programs that run at once out of each other's folder. Tests in
    // one process get the same name, so the destructor removes it.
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
    // What can't be read counts as missing and is computed anew.
    EXPECT_FALSE(Get().IsEmpty());
    EXPECT_EQ(computed, 2);
    Get("a smaller dot");
    EXPECT_EQ(computed, 3);
}

TEST_F(BakedTest, IsTidied) {
    std::filesystem::create_directories(folder / "pictures-7" / "test");
    Get();
    TidyBaked();
    EXPECT_FALSE(std::filesystem::exists(folder / "pictures-7"));
    Get();
    EXPECT_EQ(computed, 1);

    Get("a smaller dot");
    // With everything an hour old, the next Get must mark its own file as used, or tidying
    // couldn't tell which picture to keep.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        std::filesystem::last_write_time(entry, entry.last_write_time() - std::chrono::hours(1));
    Get();
    TidyBaked(100);
    Get();
    EXPECT_EQ(computed, 2) << "it was needed last";
    Get("a smaller dot");
    EXPECT_EQ(computed, 3) << "there was too much";
}

TEST_F(BakedTest, APictureIsThereThoughItsFolderCantBe) {
    // No folder can be made below /proc, and a name of 300 letters is longer than the 255 bytes
    // Linux file systems commonly allow.
    for (const std::string& locked :
         {std::string("/proc/self"), std::string("/proc/self/none"), std::string(300, 'x')}) {
        setenv("DRUVAN_CACHE", locked.c_str(), 1);
        EXPECT_FALSE(Get().IsEmpty()) << locked;
    }
}

TEST_F(BakedTest, APlaceOfASmallerSizeIsDrawnWhole) {
    std::filesystem::create_directories(folder / "places");
    std::ofstream(folder / "places/small.svg") << R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="20"
viewBox="0 0 60 60"><rect width="60" height="60" fill="#0000ff"/><rect x="30" width="30" height="60" fill="#ff0000"/></svg>)svg";
    setenv("DRUVAN_ASSETS", folder.c_str(), 1);
    const Pixels place = LoadPicture(*EntryOf("place/small"), 1).pixels;
    // Cleared before ASSERT_EQ, which leaves the test when it fails and would let later tests look
    // for assets here.
    unsetenv("DRUVAN_ASSETS");
    ASSERT_EQ(place.width, 20);
    // The red half begins at 30 of 60, so at 10 of 20 pixels; cut off instead of shrunk, x 15
    // would still be blue.
    EXPECT_EQ(PixelTools::Red(place.At(5, 10)), 0);
    EXPECT_EQ(PixelTools::Red(place.At(15, 10)), 255);
}

TEST_F(BakedTest, WhoIsDrawnWronglyTakesRoom) {
    std::filesystem::create_directories(folder / "figures/monster");
    std::ofstream(folder / "figures/monster/lame.svg")
        << R"svg(<svg><g class="leg" transform-origin="216,360"/></svg>)svg";
    setenv("DRUVAN_ASSETS", folder.c_str(), 1);
    EXPECT_GT(FigureDrawing::Outline("monster/lame").size.x, 200);
    unsetenv("DRUVAN_ASSETS");
}

/// The names in a column of a table of assets.
std::vector<std::string> Names(const char* table, const char* column) {
    std::vector<std::string> names;
    for (const Table::Row& row : Table(Folders::Assets() / table))
        for (const std::string& name : row.Words(column)) names.push_back(name);
    return names;
}

TEST(Pictures, WhatTablesNameIsDrawn) {
    for (const std::string& name : Names("effect/effects.tsv", "Frames")) EXPECT_TRUE(Pictures::Exists(name)) << name;
    for (const std::string& sign : Names("icons/icons.tsv", "Glyph"))
        EXPECT_TRUE(Folders::Exists(Folders::Assets() / ("icons/signs/" + sign + ".svg"))) << sign;
    for (const Table::Row& row : Table(Folders::Assets() / "tables/treasures.tsv"))
        EXPECT_TRUE(row.Text("No") == "0" || Pictures::Exists("treasure/" + row.Text("No"))) << row.Text("No");
    for (const Table::Row& row : Table(Folders::Assets() / "tables/traps.tsv"))
        EXPECT_TRUE(Pictures::Exists("trap/" + row.Text("No"))) << row.Text("No");
}
