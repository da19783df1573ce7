/*
 * Runs the enlarger and the pixel helpers on small pictures filled by hand and checks single
 * pixels of what comes out. The points lie well inside an area or exactly at a border, so a shift
 * by one pixel shows up.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "platform/draw/Enlarge.h"
#include "platform/draw/PixelTools.h"

namespace {

constexpr std::uint32_t kRed = PixelTools::Pack(200, 30, 20, 255);
constexpr std::uint32_t kBlue = PixelTools::Pack(20, 40, 200, 255);

Pixels Filled(int width, int height, std::uint32_t pixel) {
    Pixels pixels(width, height);
    std::ranges::fill(pixels.data, pixel);
    return pixels;
}

}  // namespace

TEST(Enlarge, KeepsPlainAreasAndFollowsDiagonals) {
    EXPECT_EQ(Enlarge(Filled(5, 4, kRed), 3).At(7, 6), kRed);

    Pixels stairs = Filled(8, 8, kRed);
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < y; ++x) stairs.At(x, y) = kBlue;
    const Pixels large = Enlarge(stairs, 4);
    ASSERT_EQ(large.width, 32);
    // Plain enlarging knows two colours only; a followed edge has shades between them.
    EXPECT_GT(std::set(large.data.begin(), large.data.end()).size(), 4u);
    // At a factor of 4 this point comes from source pixel (7, 1), far on the red side of the
    // stairs; (4, 28) comes from (1, 7) on the blue side.
    EXPECT_EQ(large.At(28, 4), kRed);
    EXPECT_EQ(large.At(4, 28), kBlue);
}

TEST(Enlarge, TransparentColoursDontBleedIn) {
    Pixels dot = Filled(7, 7, PixelTools::Pack(255, 255, 255, 0));
    dot.At(3, 3) = kRed;
    // The clear pixels are white, with a green of 255, while the dot has 30. Mixing colours
    // without regard to alpha would lift the rim's green above 60.
    for (const std::uint32_t pixel : Enlarge(dot, 3).data)
        if (PixelTools::Alpha(pixel) > 8) EXPECT_LT(PixelTools::Green(pixel), 60);
}

TEST(PixelTools, CutsMirrorsAndLays) {
    Pixels two(2, 1);
    two.At(0, 0) = kRed;
    two.At(1, 0) = kBlue;
    EXPECT_EQ(PixelTools::Mirrored(two).At(0, 0), kBlue);

    const Pixels beyond = PixelTools::Cropped(two, -1, -1, 4, 3);
    EXPECT_EQ(beyond.At(1, 1), kRed);
    EXPECT_EQ(beyond.At(3, 1), 0u);

    Pixels ground = Filled(3, 3, kBlue);
    PixelTools::Lay(ground, Filled(2, 2, kRed), 2, -1);
    EXPECT_EQ(ground.At(2, 0), kRed);
    EXPECT_EQ(ground.At(1, 0), kBlue);
    PixelTools::Lay(ground, Filled(1, 1, kRed), 0, 0, 1, true);
    // The last argument adds the colours instead of covering: 20 + 200, 40 + 30 and 200 + 20.
    EXPECT_EQ(ground.At(0, 0), PixelTools::Pack(220, 70, 220, 255));
}
