/*
 * Writes the parts of a card as SVG text and registers five families of pictures while the program
 * starts. For each family, AddFamily joins a finder, which turns a name into a Type or a number of
 * stars, with a function that draws it. BakedDrawing then makes pixels of the text and keeps them.
 * Shapes refer to gradients by id, so whoever puts them together must also define those ids.
 */
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "core/art/Baked.h"
#include "core/art/Glyphs.h"
#include "platform/Geometry.h"
#include "platform/draw/Pictures.h"

// What a card is made of: "type/MELEE" is the shield of a fighting style, "sign/MELEE" what is on it, "card/MELEE" the
// ground behind the portrait, "rarity/4" the frame with its stars, "crest/4" what a monster of as many stands before
// when it is summoned.

namespace {

// The light colour is the top of the shield and the centre of the card's ground, the dark one
// their bottom and edge.
struct Type {
    std::string_view name;
    std::string_view glyph;
    std::string_view light;
    std::string_view dark;
};

constexpr std::array kTypes = {
    Type{"MELEE", "crossed-swords", "#ff7a5e", "#a81c14"}, Type{"SPEED", "winged-foot", "#74d860", "#1c7a26"},
    Type{"RANGED", "bow-and-arrow", "#6cb8ff", "#1a54b0"}, Type{"ANGEL", "angel-wings", "#ffe08a", "#c4861a"},
    Type{"DEMON", "horned-skull", "#d08aff", "#6a1fb0"},
};

// The three stops of the metal from top to bottom. The dark one also colours the plate under the
// stars, the flames and the beads on the ring.
struct Rim {
    std::string_view light;
    std::string_view middle;
    std::string_view dark;
};

/// From one star to five.
constexpr std::array kRims = {Rim{"#e8c8a8", "#a06c40", "#6a4020"}, Rim{"#f4f8ff", "#93a2ba", "#56627a"},
                              Rim{"#fff0b8", "#d9a548", "#9a6620"}, Rim{"#f0c8ff", "#a85ae0", "#5c2294"},
                              Rim{"#fff6c8", "#ff9440", "#c02868"}};

const Type* FindType(std::string_view name) {
    const auto found = std::ranges::find(kTypes, name, &Type::name);
    return found == kTypes.end() ? nullptr : &*found;
}

// "4" gives 4; "0", "6" and "12" give 0, which AddFamily takes for an unknown name.
int StarsOf(std::string_view name) {
    return name.size() == 1 && name[0] >= '1' && name[0] <= '5' ? name[0] - '0' : 0;
}

/// With a light left side, as everything that shines.
std::string Star(float x, float y, float radius) {
    // Corner 0 points straight up and the others follow clockwise, 36 degrees apart. Even ones are
    // tips, odd ones notches: with radius 15 a notch lies 8.1 from the middle.
    std::array<std::string, 10> corners;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const float reach = i % 2 == 0 ? radius : radius * 0.54f;
        const float angle = std::numbers::pi_v<float> * static_cast<float>(i) / 5;
        corners[i] = fmt::format("{:.1f} {:.1f}", x + reach * std::sin(angle), y - reach * std::cos(angle));
    }
    // The same outline is drawn twice, first dark with a wide stroke, which remains as a border.
    // The two pale triangles join the middle to corners 9 and 0 and to corners 7 and 8. The fill
    // "star" has to come from MetalGradients in the surrounding drawing.
    return fmt::format(
        R"svg(<path d="M{0}Z" fill="#1a1024" stroke="#1a1024" stroke-width="{1:.1f}" stroke-linejoin="round"/>
<path d="M{0}Z" fill="url(#star)"/><path d="M{2}L{3}L{4:.1f} {5:.1f}ZM{6}L{7}L{4:.1f} {5:.1f}Z" fill="#ffffff" fill-opacity="0.55"/>)svg",
        fmt::join(corners, "L"), radius * 0.36f, corners[9], corners[0], x, y, corners[7], corners[8]);
}

// Later shapes cover earlier ones: the dark edge, the gold border, the coloured body, a pale left
// half that ends at the middle line x = 58, and the glyph on top.
std::string Shield(const Type* type) {
    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 116 128"><defs>{}
<linearGradient id="body" x1="0%" y1="0%" x2="0%" y2="100%"><stop offset="0%" stop-color="{}"/>
<stop offset="100%" stop-color="{}"/></linearGradient></defs>
<path d="M58 2 Q84 14 113 14 V62 Q110 104 58 127 Q6 104 3 62 V14 Q32 14 58 2 Z" fill="#1a1024"/>
<path d="M58 9 Q84 20 106 21 V62 Q104 99 58 119 Q12 99 10 62 V21 Q32 20 58 9 Z" fill="#f4dc9c"/>
<path d="M58 17 Q84 27 99 28 V62 Q97 94 58 111 Q19 94 17 62 V28 Q32 27 58 17 Z" fill="url(#body)"/>
<path d="M58 17 V111 Q19 94 17 62 V28 Q32 27 58 17 Z" fill="#ffffff" fill-opacity="0.18"/>{}</svg>)svg",
                       Glyphs::Gradient({"", "#ffffff", "#f4ecff"}), type->light, type->dark,
                       Glyphs::Draw(type->glyph, 26, 26, 64));
}

/// For bars: their colour tells the side, so this one has none.
std::string Sign(const Type* type) {
    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><defs>{}</defs>
<circle cx="50" cy="50" r="50" fill="#1a1024" fill-opacity="0.7"/>{}</svg>)svg",
                       Glyphs::Gradient({"", "#ffffff", "#f4ecff"}), Glyphs::Draw(type->glyph, 11, 11, 78));
}

std::string Ground(const Type* type) {
    std::string rays;
    // Twelve triangles, 30 degrees apart, with their points at the origin; the group below moves
    // them into place.
    for (int i = 0; i < 12; ++i)
        rays += fmt::format(R"svg(<path d="M0 0L-20 -150H20Z" transform="rotate({})"/>)svg", 30 * i);
    // The rays start at (95, 104), close to the brightest point of the ground: 40% down the
    // rectangle is 4 + 0.4 * 248 = 103.2.
    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 190 256"><defs>
<radialGradient id="body" cx="50%" cy="40%" r="70%"><stop offset="0%" stop-color="{0}"/>
<stop offset="100%" stop-color="{1}"/></radialGradient></defs>
<rect x="4" y="4" width="182" height="248" rx="22" fill="url(#body)"/>
<g transform="translate(95 104)" fill="#ffffff" fill-opacity="0.13">{2}</g></svg>)svg",
                       type->light, type->dark, rays);
}

/// "rim" and "star".
std::string MetalGradients(const Rim& rim) {
    return fmt::format(
        R"svg(<linearGradient id="rim" x1="0%" y1="0%" x2="0%" y2="100%"><stop offset="0%" stop-color="{}"/>
<stop offset="50%" stop-color="{}"/><stop offset="100%" stop-color="{}"/></linearGradient>
<linearGradient id="star" x1="0%" y1="0%" x2="0%" y2="100%"><stop offset="0%" stop-color="#ffe866"/>
<stop offset="100%" stop-color="#ff9e1c"/></linearGradient>)svg",
        rim.light, rim.middle, rim.dark);
}

std::string Frame(int stars) {
    // Needs 1 to 5 stars, or the index leaves the array. AddFamily keeps 0 away by returning
    // before it draws.
    const Rim& rim = kRims[static_cast<std::size_t>(stars - 1)];
    std::string row;
    // Centres the row on x = 95, half of the width. Four stars stand at 48.5, 79.5, 110.5 and
    // 141.5; five reach from 18 to 172 without their outlines, still on the plate.
    for (int i = 0; i < stars; ++i)
        row += Star(95 + 31 * (static_cast<float>(i) - static_cast<float>(stars - 1) / 2), 233, 15);
    // The rectangles have no fill, so that the portrait shows through. The metal stroke of 8.5
    // lies on a dark one of 16, which leaves 3.75 of dark on either side.
    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 190 256"><defs>{0}
<linearGradient id="plate" x1="0%" y1="0%" x2="0%" y2="100%"><stop offset="0%" stop-color="#2a1434"/>
<stop offset="100%" stop-color="{1}"/></linearGradient></defs>
<path d="M12 219H178V244H12Z" fill="url(#plate)"/><path d="M12 218H178" stroke="#1a1024" stroke-width="5"/>
<rect x="8" y="8" width="174" height="240" rx="20" fill="none" stroke="#1a1024" stroke-width="16"/>
<rect x="8" y="8" width="174" height="240" rx="20" fill="none" stroke="url(#rim)" stroke-width="8.5"/>
<path d="M6 150V28A22 22 0 0 1 28 6H130" fill="none" stroke="#ffffff" stroke-opacity="0.55" stroke-width="2.5" stroke-linecap="round"/>
{2}</svg>)svg",
                       MetalGradients(rim), rim.dark, row);
}

/// A light with its stars on top. Three and more have a ring around it that shines more with each; three have horns,
/// four a crown of blades, five flames.
std::string Crest(int stars) {
    const Rim& rim = kRims[static_cast<std::size_t>(stars - 1)];
    std::string parts, row;
    constexpr Vec2 middle{500, 500};
    // Paths are written upright around the origin, with negative y pointing outwards, then turned
    // clockwise and moved to the middle. The gradients "metal" and "horn" use the path's own
    // coordinates, so they turn with it.
    const auto add = [&](Vec2 at, int degrees, std::string_view path, std::string_view fill = "url(#metal)") {
        parts += fmt::format(R"svg(<path d="{}" transform="translate({} {}) rotate({})" fill="{}"/>)svg", path, at.x,
                             at.y, degrees, fill);
    };
    // None below, where feet stand.
    for (int turn = -135; turn <= 135 && stars >= 5; turn += 30)
        add(middle, turn, "M-58 -300Q-64 -400 10 -492Q6 -430 40 -400Q62 -370 58 -300Z", rim.dark);
    // Nine long blades at multiples of 30 degrees, with eight short ones between them. Five stars
    // get them as well, in front of the flames, which were added earlier.
    for (int turn = -120; turn <= 120 && stars >= 4; turn += 15)
        add(middle, turn, turn % 30 == 0 ? "M-42 -300L0 -476L42 -300Z" : "M-30 -300L0 -398L30 -300Z");
    // Multiplying by the side mirrors both the shape and its turn. The right horn's tip, (-230,
    // -480) before the turn by 66 degrees, ends near (845, 95), bent upwards; the left one's ends
    // near (155, 95).
    for (const int side : {-1, 1})
        if (stars == 3)
            add(middle, 66 * side,
                fmt::format("M{} -300Q{} -400 {} -480Q{} -470 {} -300Z", -64 * side, -60 * side, -230 * side, 66 * side,
                            70 * side),
                "url(#horn)");
    // Added after horns, blades and flames, so that the ring covers their roots, which begin 300
    // from the middle.
    if (stars >= 3) {
        // Three, four and five stars give widths of 35, 40 and 45 and opacities of 0.68, 0.84 and
        // 1. The wider circle below has no stroke colour of its own and takes the dark one of the
        // group.
        const int width = 20 + 5 * stars;
        parts += fmt::format(R"svg(<circle cx="500" cy="500" r="318" fill="none" stroke-width="{}"/>
<circle cx="500" cy="500" r="318" fill="none" stroke="url(#rim)" stroke-width="{}" stroke-opacity="{:.2f}"/>)svg",
                             width + 18, width, 0.2f + 0.16f * static_cast<float>(stars));
        // Beads every 15 degrees, on the ring's own radius: 500 - 182 = 318. The integer division
        // makes them 7, 8 or 9 in radius.
        for (int i = 0; i < 24; ++i)
            parts += fmt::format(
                R"svg(<circle cx="500" cy="182" r="{}" transform="rotate({} 500 500)" fill="{}" stroke="none"/>)svg",
                width / 5, 15 * i, rim.dark);
    }
    // An arc around the top in steps of 0.38 radians: one star stands at (500, 104), two stand
    // 0.19 to either side. Neighbours are about 150 apart, more than the 140 that a star of radius
    // 70 spans.
    for (int i = 0; i < stars; ++i) {
        const float angle = 0.38f * (static_cast<float>(i) - static_cast<float>(stars - 1) / 2);
        row += Star(500 + 396 * std::sin(angle), 500 - 396 * std::cos(angle), 70);
    }
    // The stars stay outside the group, or they would inherit its half-transparent stroke
    // settings. One or two stars leave the group empty, so only the light and the stars remain.
    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1000 1000"><defs>{0}
<linearGradient id="metal" gradientUnits="userSpaceOnUse" x1="0" y1="-440" x2="0" y2="-100">
<stop offset="0%" stop-color="{1}"/><stop offset="100%" stop-color="{2}"/></linearGradient>
<linearGradient id="horn" gradientUnits="userSpaceOnUse" x1="0" y1="-430" x2="0" y2="-300">
<stop offset="0%" stop-color="#fff6dc"/><stop offset="100%" stop-color="#b89a80"/></linearGradient>
<radialGradient id="light" gradientUnits="userSpaceOnUse" cx="500" cy="500" r="318"><stop offset="0%" stop-color="{1}" stop-opacity="0.75"/>
<stop offset="55%" stop-color="{2}" stop-opacity="0.35"/><stop offset="100%" stop-color="{2}" stop-opacity="0"/></radialGradient></defs>
<circle cx="500" cy="500" r="318" fill="url(#light)"/>
<g stroke="#1a1024" stroke-width="9" stroke-opacity="0.45" stroke-linejoin="round">{3}</g>{4}</svg>)svg",
                       MetalGradients(rim), rim.light, rim.middle, parts, row);
}

/// The cards' own part of Pictures: `find` tells what a name means, `draw` turns it into SVG.
template <class Find, class Draw>
void AddFamily(const std::string& family, int width, int height, Find find, Draw draw) {
    // A null Type and 0 stars both become false, which refuses the name.
    Pictures::AddSource(family, {[find](std::string_view name) { return static_cast<bool>(find(name)); },
                                 [=](std::string_view name, float density) {
                                     // Found again, because drawing is given only the name. The
                                     // captures are copies, as both functions outlive this call.
                                     const auto meant = find(name);
                                     if (!meant) return Pixels();
                                     // The SVG is written even when the picture is already kept,
                                     // because its text is part of the key: a changed colour or
                                     // shape gets a new file by itself.
                                     return BakedDrawing(fmt::format("{}/{}", family, name), width, height, density,
                                                         draw(meant));
                                 }});
}

// Each size repeats the viewBox of its drawing, 116 by 128 for the shield. Change both together,
// or the proportions no longer match.
[[maybe_unused]] const bool enrolled = [] {
    AddFamily("type", 116, 128, &FindType, &Shield);
    AddFamily("sign", 100, 100, &FindType, &Sign);
    AddFamily("card", 190, 256, &FindType, &Ground);
    AddFamily("rarity", 190, 256, &StarsOf, &Frame);
    AddFamily("crest", 1000, 1000, &StarsOf, &Crest);
    return true;
}();

}  // namespace
