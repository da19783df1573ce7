/*
 * Turns tiny pictures into plaster and compares the tones. The bounds are loose on purpose: they
 * hold the relations between parts, such as line, shade and light, and not exact colours.
 */
#include <gtest/gtest.h>

#include "platform/draw/PixelTools.h"
#include "platform/draw/Retouch.h"

TEST(Retouch, ADarkThingInPlasterIsAsLightAsABrightOne) {
    const auto cast = [](int dark, int light) {
        Pixels thing(7, 1);
        const auto grey = [](int tone) { return PixelTools::Pack(tone, tone, tone, 255); };
        const std::uint32_t line = PixelTools::Pack(26, 16, 36, 255), glow = PixelTools::Pack(255, 255, 255, 90);
        // From left to right: nothing, a faint glow, the dark outline, then two pixels each of the
        // thing's shade and light.
        thing.data = {0, glow, line, grey(dark), grey(dark), grey(light), grey(light)};
        return Retouch::Plaster(thing);
    };
    const Pixels boots = cast(75, 165), snow = cast(150, 240);
    for (const Pixels& thing : {boots, snow}) {
        EXPECT_EQ(PixelTools::Alpha(thing.At(0, 0)), 0);
        EXPECT_EQ(PixelTools::Alpha(thing.At(1, 0)), 90);
        EXPECT_LT(PixelTools::Red(thing.At(2, 0)) * 2, PixelTools::Red(thing.At(3, 0)));
        EXPECT_LT(PixelTools::Red(thing.At(3, 0)), PixelTools::Red(thing.At(5, 0)));
    }
    // The light parts began 75 apart, at 165 and 240, and must now be within 40 of each other.
    EXPECT_NEAR(PixelTools::Red(boots.At(5, 0)), PixelTools::Red(snow.At(5, 0)), 40);
    EXPECT_GT(PixelTools::Red(boots.At(3, 0)), 150);
}

TEST(Retouch, PlasterIsPaintedThinly) {
    Pixels thing(2, 1);
    thing.data = {PixelTools::Pack(220, 40, 30, 255), PixelTools::Pack(40, 60, 200, 255)};
    const Pixels cast = Retouch::Plaster(thing);
    for (const std::uint32_t pixel : cast.data) {
        const int red = PixelTools::Red(pixel), blue = PixelTools::Blue(pixel);
        EXPECT_EQ(red > blue, pixel == cast.At(0, 0));
        // The weaker channel must be more than a third of the stronger one. In the source, red is
        // over seven times the blue.
        EXPECT_GT(std::min(red, blue) * 3, std::max(red, blue)) << "too loud";
    }
}
