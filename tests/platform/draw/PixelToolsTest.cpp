/*
 * Checks mirroring, cutting and laying with pictures of a few pixels.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "platform/draw/PixelTools.h"

TEST(PixelTools, CutsMirrorsAndLays) {
    constexpr std::uint32_t red = PixelTools::Pack(200, 30, 20, 255), blue = PixelTools::Pack(20, 40, 200, 255);
    Pixels two(2, 1);
    two.data = {red, blue};
    EXPECT_EQ(PixelTools::Mirrored(two).At(0, 0), blue);

    // The cut begins one pixel outside, so source (0, 0) lands on (1, 1), and (3, 1) lies beyond
    // the source and stays empty.
    const Pixels beyond = PixelTools::Cropped(two, -1, -1, 4, 3);
    EXPECT_EQ(beyond.At(1, 1), red);
    EXPECT_EQ(beyond.At(3, 1), 0u);

    Pixels ground(3, 3), above(2, 2);
    std::ranges::fill(ground.data, blue);
    std::ranges::fill(above.data, red);
    PixelTools::Lay(ground, above, 2, -1);
    EXPECT_EQ(ground.At(2, 0), red);
    EXPECT_EQ(ground.At(1, 0), blue);
}
