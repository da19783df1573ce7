/*
 * Draws floors and walls as SVG text and turns that into pixels. Floor and Wall lay out boxes,
 * Stone turns each box into a path with rounded, slightly shifted corners, and Draw puts the
 * collected paths on a dark ground that shows through as joints. Stone fills its paths with a
 * gradient that Draw defines under the id "worn", so the two have to change together.
 */
#include "rooms/Masonry.h"

#include <fmt/format.h>

#include <array>
#include <string>
#include <vector>

#include "core/art/StandIns.h"

namespace {

/// Lit from above, with worn corners; no two are alike.
std::string Stone(Rect box, Colour colour, float unlike, Random& random) {
    constexpr float joint = 2;
    // The right and lower sides give up two units for the joint. Each corner is then shifted by 0
    // to 2 units right and down, so the stone stays within its box: one 40 wide ends between 38
    // and 40.
    const Vec2 end = box.End() - Vec2{joint, joint};
    const std::array<Vec2, 4> corners = {box.corner, {end.x, box.corner.y}, end, {box.corner.x, end.y}};
    std::string shape;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const Vec2 corner = corners[i] + Vec2{random.Float(0, joint), random.Float(0, joint)};
        const auto beside = [&](Vec2 neighbour) {
            // Gives a point 3 to 9 units from the corner towards its neighbour, where the curve
            // begins or ends. The division needs corners that lie apart, so a box must be larger
            // than the joint.
            const Vec2 way = neighbour - corners[i];
            return corner + way * (random.Float(3, 9) / way.Length());
        };
        // Adding 3 modulo 4 is the step back to the previous corner: for corner 0 that is 3, and
        // the next is 1.
        const Vec2 from = beside(corners[(i + 3) % 4]), to = beside(corners[(i + 1) % 4]);
        shape += fmt::format("{}{:.1f} {:.1f}Q{:.1f} {:.1f} {:.1f} {:.1f}", i == 0 ? "M" : "L", from.x, from.y,
                             corner.x, corner.y, to.x, to.y);
    }
    return fmt::format(R"svg(<path d="{0}Z" fill="{1}"/><path d="{0}Z" fill="url(#worn)"/>)svg", shape,
                       StandIns::Hex(colour, 1 + random.Float(-unlike, unlike)));
}

Pixels Draw(int width, int height, Colour stone, float bright, const std::string& stones) {
    // The view box equals the size in pixels, so one unit in the paths is one pixel.
    return DrawSvg(fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {0} {1}"><defs>
<linearGradient id="worn" x1="0%" y1="0%" x2="0%" y2="100%"><stop offset="0%" stop-color="#ffffff" stop-opacity="{3}"/>
<stop offset="12%" stop-color="#ffffff" stop-opacity="0.04"/><stop offset="80%" stop-color="#000000" stop-opacity="0"/>
<stop offset="100%" stop-color="#000000" stop-opacity="0.3"/></linearGradient></defs>
<rect width="{0}" height="{1}" fill="{2}"/>{4}</svg>)svg",
                               width, height, StandIns::Hex(stone, 0.42f), bright, stones),
                   width, height);
}

}  // namespace

Pixels Masonry::Floor(int width, int height, int square, Colour stone, float cut, Random& random) {
    const auto side = static_cast<float>(square);
    // Gives the edges of the stones along one side of a square: two for a whole side, three for a
    // cut one. With a side of 100 the cut falls between 40 and 60. Both directions draw for
    // themselves, so a square holds one, two or four stones.
    const auto joints = [&]() -> std::vector<float> {
        if (random.Float(0, 1) >= cut) return {0, side};
        return {0, side * random.Float(0.4f, 0.6f), side};
    };
    std::string stones;
    // The square's size has to be positive, or the loops would never advance. Squares that reach
    // past the right or lower edge are cut off by the picture.
    for (int top = 0; top < height; top += square)
        for (int left = 0; left < width; left += square) {
            const std::vector<float> across = joints(), down = joints();
            for (std::size_t i = 1; i < across.size(); ++i)
                for (std::size_t k = 1; k < down.size(); ++k) {
                    const Vec2 corner{across[i - 1], down[k - 1]};
                    stones += Stone({Vec2{static_cast<float>(left), static_cast<float>(top)} + corner,
                                     Vec2{across[i], down[k]} - corner},
                                    stone, 0.07f, random);
                }
        }
    return Draw(width, height, stone, 0.14f, stones);
}

Pixels Masonry::Wall(int width, int height, Colour stone, Random& random) {
    constexpr float course = 27;
    std::string stones;
    // Courses are laid from the bottom up, and y is the lower edge of each. At a height of 100
    // they end at 100, 73, 46 and 19, so the top one is cut.
    for (auto y = static_cast<float>(height); y > 0; y -= course)
        for (float x = random.Float(-40, 0), length = 0; x < static_cast<float>(width); x += length) {
            length = random.Float(38, 62);
            stones += Stone({{x, y - course}, {length, course}}, stone, 0.12f, random);
        }
    return Draw(width, height, stone, 0.3f, stones);
}
