/*
 * Paints a room type into one picture of 900 by 1260 pixels. Draw works from the bottom up:
 * ground, carpet, squares, inner walls, upper wall, furnishings, outer edge, stairs and towers,
 * with the light at the very end. The helpers take places in floor units, which At turns into
 * pixels, and ask RoomBoundaryHelper where walls stand, so that picture and movement agree. One
 * random generator runs through the steps, so an added or moved draw changes what comes after it.
 * Without the art packages, Masonry and PlainThings supply the stones and props.
 */
#include "rooms/RoomDrawing.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <string_view>

#include "core/art/ArtFiles.h"
#include "core/art/FigureTable.h"
#include "core/art/PlainThings.h"
#include "platform/Random.h"
#include "platform/draw/Enlarge.h"
#include "platform/draw/PixelTools.h"
#include "protocol/Floors.h"
#include "rooms/Masonry.h"
#include "rooms/RoomBoundary.h"
#include "rooms/RoomLight.h"

namespace {

constexpr float kPixelsPerUnit = RoomDrawing::kPixelsPerUnit;
constexpr float kSquare = 0.75f;
constexpr int kSquarePixels = static_cast<int>(kSquare * kPixelsPerUnit);
constexpr int kColumns = 11;
constexpr int kRows = 11;
constexpr Rect kFloor{{-4.125f, -8.5f}, {8.25f, 8.875f}};
constexpr float kStairs = 1.05f;  // half of their width
// DrawUpperWall and Draw use the same height as 1.08 units; all of them have to change together.
constexpr int kWallHeight = 108;  // pixels

struct Style {
    std::string_view floorTiles;
    float brightness;
    std::string_view wall;
};

// Indexed by room type, like kStones: both need an entry for each type from 0 to 5.
constexpr std::array<Style, 6> kStyles = {{
    {"terrain/interior/stone-regular terrain/interior/stone-regular[2~5]", 0.62f,
     "terrain/walls/stone/wall-stone-tile"},
    {"terrain/cave/flagstones-dark terrain/cave/flagstones-dark[2,3]", 1.5f, "terrain/walls/stone/wall-stone-tile"},
    {"terrain/interior/stone-ancient terrain/interior/stone-ancient[2~6]", 0.9f,
     "terrain/walls/stone/ancient/wall-stone-tile"},
    {"terrain/cave/floor terrain/cave/floor[2~6]", 1, "terrain/walls/stone/catacombs/wall-stone-tile"},
    {"terrain/castle/dwarven-castle-floor terrain/castle/dwarven-castle-floor[2,3]", 1,
     "terrain/walls/stone/wall-stone-tile"},
    {"terrain/interior/stone-regular terrain/interior/stone-regular[2~5]", 0.62f,
     "terrain/walls/stone/clean/wall-stone-tile"},
}};

/// What the same rooms are built of while the art packages are missing.
struct Stones {
    Colour floor, wall;
    float cut;
};

constexpr std::array<Stones, 6> kStones = {{
    {{0.4f, 0.36f, 0.52f}, {0.42f, 0.38f, 0.52f}, 0},
    {{0.34f, 0.39f, 0.5f}, {0.4f, 0.44f, 0.58f}, 0.35f},
    {{0.5f, 0.43f, 0.4f}, {0.52f, 0.46f, 0.43f}, 0.5f},
    {{0.34f, 0.42f, 0.4f}, {0.38f, 0.48f, 0.46f}, 1},
    {{0.48f, 0.36f, 0.38f}, {0.52f, 0.4f, 0.4f}, 0.2f},
    {{0.4f, 0.37f, 0.47f}, {0.47f, 0.43f, 0.57f}, 0.25f},
}};

// All four lie on the upper wall, which reaches from 0.375 to 1.455, and keep clear of the gate
// between -0.95 and 0.95.
constexpr std::array<Vec2, 4> kTorches = {{{-3.1f, 1.12f}, {-1.6f, 1.12f}, {1.6f, 1.12f}, {3.1f, 1.12f}}};
constexpr std::array<Vec2, 4> kBraziers = {{{-3.7f, -4.1f}, {3.7f, -4.1f}, {-3.7f, -8}, {3.7f, -8}}};
constexpr std::array<Vec2, 2> kAltars = {{{-2.9f, -0.45f}, {2.9f, -0.45f}}};

/// Of the picture, in pixels from its upper left.
struct Point {
    int x, y;
};
// Turns y around, since pixels count downward: the place (0, 0) becomes the pixel (450, 200).
Point At(Vec2 place) {
    return {static_cast<int>(std::lround((place.x - RoomDrawing::kArea.corner.x) * kPixelsPerUnit)),
            static_cast<int>(std::lround((RoomDrawing::kArea.End().y - place.y) * kPixelsPerUnit))};
}

void LayMiddle(Pixels& canvas, const Pixels& picture, Vec2 place, float opacity = 1) {
    const Point middle = At(place);
    PixelTools::Lay(canvas, picture, middle.x - picture.width / 2, middle.y - picture.height / 2, opacity);
}

// Both corners are rounded on their own and the size is their difference, so boxes that share an
// edge meet without a gap or an overlap. The box must not have a negative size.
void FillBox(Pixels& canvas, Rect box, std::uint32_t pixel, float opacity = 1) {
    const Point from = At({box.corner.x, box.End().y});
    const Point to = At({box.End().x, box.corner.y});
    Pixels plain(to.x - from.x, to.y - from.y);
    std::ranges::fill(plain.data, pixel);
    PixelTools::Lay(canvas, plain, from.x, from.y, opacity);
}

/// The art's pictures, enlarged. What stands in is drawn for three times their size.
Pixels Prop(std::string_view name, float enlarged) {
    const Pixels art = ArtFiles::Load(name);
    // Decided for each picture: a missing one is drawn even if others are there. A tower enlarged
    // by 3 is then drawn at scale 1, a thing enlarged by 2.4 at 0.8.
    return art.IsEmpty() ? PlainThings::Draw(name, enlarged / 3) : Enlarge(art, enlarged);
}

/// With moss and cracks here and there.
Pixels Flagstones(const Stones& stones, int width, int height, Random& random) {
    Pixels ground = Masonry::Floor(width, height, kSquarePixels, stones.floor, stones.cut, random);
    // Moss and cracks take turns, seven of each. Their middles lie on the ground, so they may hang
    // over its edge.
    for (int i = 0; i < 14; ++i) {
        const Pixels trace = Prop(i % 2 == 0 ? "floor/moss" : "floor/crack", random.Float(1.2f, 2.4f));
        PixelTools::Lay(ground, random.Int(0, 2) == 0 ? trace : PixelTools::Mirrored(trace),
                        random.Int(0, width) - trace.width / 2, random.Int(0, height) - trace.height / 2, 0.6f);
    }
    return ground;
}

/// Hexagonal tiles at random: side by side they make an even ground.
Pixels Ground(int roomType, int width, int height, Random& random) {
    if (!ArtFiles::IsInstalled()) return Flagstones(kStones[roomType], width, height, random);
    const Style& style = kStyles[roomType];
    constexpr float enlarged = 1.7f;
    constexpr int step = 54, length = 72;
    std::vector<Pixels> tiles;
    for (const std::string& name : FigureTable::ExpandFrames(style.floorTiles)) tiles.push_back(ArtFiles::Load(name));
    // Laid small and enlarged afterwards. The extra pixel makes up for the fraction cut off: 825 /
    // 1.7 gives 485, which would cover only 824 pixels, while 486 covers 826. Cropped takes off
    // the surplus.
    Pixels field(static_cast<int>(static_cast<float>(width) / enlarged) + 1,
                 static_cast<int>(static_cast<float>(height) / enlarged) + 1);
    // Odd columns sit half a tile lower, so that the hexagons interlock. Starting at -1 fills the
    // left and upper margins; -1 % 2 is -1, not 0, so that column is shifted like the other odd
    // ones.
    for (int column = -1; column * step < field.width; ++column)
        for (int row = -1; row * length < field.height; ++row)
            PixelTools::Lay(field, tiles[static_cast<std::size_t>(random.Int(0, static_cast<int>(tiles.size())))],
                            column * step, row * length + (column % 2 == 0 ? 0 : length / 2));
    Pixels ground = PixelTools::Cropped(Enlarge(field, enlarged), 0, 0, width, height);
    PixelTools::Tint(ground, {style.brightness, style.brightness, style.brightness, 1});
    return ground;
}

// A square is wall if the movement rules would push its centre elsewhere. The outermost centres,
// at x = -3.75 and 3.75, lie just on the floor's bounds, so the bounds alone don't move them. In
// room type 1, column 3 of row 4 has its centre at (-1.5, -3), is moved to x = -1 and counts as
// wall; column 4, at x = -0.75, is in the corridor and free.
bool IsWall(int column, int row, int roomType) {
    if (roomType == 0 || row <= 0 || row >= kRows || column < 0 || column >= kColumns) return false;
    const Vec2 place{static_cast<float>(column - kColumns / 2) * kSquare,
                     -static_cast<float>(row) * kSquare - Floors::kHeight};
    // The place was computed for floor 1, so the same floor has to be passed here.
    // CheckRoomBoundary, unlike CheckStandingPlace, leaves the hollow of room type 3 alone, which
    // is therefore drawn as floor.
    return RoomBoundaryHelper::CheckRoomBoundary(place, 1, roomType) != place;
}

// Column 5 and row 0 are centred on the origin; the box of column 0, row 0 has its lower left
// corner at (-4.125, -0.375).
Rect SquareBox(int column, int row) {
    return {{(static_cast<float>(column - kColumns / 2) - 0.5f) * kSquare, (-static_cast<float>(row) - 0.5f) * kSquare},
            {kSquare, kSquare}};
}

/// The front of a wall as long as the room.
Pixels Bricks(int roomType, int pieces, int height, Random& random) {
    constexpr int width = static_cast<int>(kFloor.size.x * kPixelsPerUnit);
    // The number of pieces matters only for the art; Masonry fills the whole width at once.
    if (!ArtFiles::IsInstalled()) return Masonry::Wall(width, height, kStones[roomType].wall, random);
    const Pixels texture = PixelTools::Cropped(ArtFiles::Load(kStyles[roomType].wall), 18, 14, 36, 42);
    // The width is rounded up and the offsets below are rounded down, so no gap opens: nine pieces
    // are 92 pixels wide and start at 0, 91, 183 and so on.
    Pixels piece = PixelTools::Scaled(Enlarge(texture, 3), (width + pieces - 1) / pieces, height);
    PixelTools::Tint(piece, {0.8f, 0.76f, 0.76f, 1});
    Pixels bricks(width, height);
    for (int i = 0; i < pieces; ++i) PixelTools::Lay(bricks, piece, i * width / pieces, 0);
    return bricks;
}

void DrawSquares(Pixels& canvas) {
    const std::uint32_t dark = PixelTools::Pack(8, 4, 14, 255);
    // Starts at column 1, since the floor's left edge needs no line. The last row does get one
    // below it, because the floor goes on there.
    for (int column = 1; column < kColumns; ++column)
        FillBox(canvas, {{SquareBox(column, 0).corner.x - 0.01f, kFloor.corner.y}, {0.02f, kFloor.size.y}}, dark,
                0.32f);
    for (int row = 0; row < kRows; ++row)
        FillBox(canvas, {{kFloor.corner.x, SquareBox(0, row).corner.y - 0.01f}, {kFloor.size.x, 0.02f}}, dark, 0.32f);
}

/// A line of stones seen from above: the room's outer edge.
void DrawEdge(Pixels& canvas, Vec2 from, Vec2 to, Random& random) {
    constexpr float width = 0.16f, stone = 0.34f;
    const Vec2 way = to - from;
    // Whole stones, stretched to fill the way: a side 9.955 long gets 29 of about 0.343. A way
    // shorter than one stone still gets one.
    const int count = std::max(1, static_cast<int>(way.Length() / stone));
    const Vec2 step = way / static_cast<float>(count);
    for (int i = 0; i < count; ++i) {
        const Vec2 corner = from + step * static_cast<float>(i);
        const int light = random.Int(84, 124);
        const Vec2 size{std::max(std::abs(step.x), width), std::max(std::abs(step.y), width)};
        // A box grows to the right and upward from its corner, so on a way down each stone is set
        // lower by its own height. Nothing like that is done for x: level ways have to run from
        // left to right.
        const Rect box{{corner.x, step.y < 0 ? corner.y - size.y : corner.y}, size};
        // A dark stone with a lighter one on it, 0.02 smaller on each side, which leaves dark
        // joints.
        FillBox(canvas, box, PixelTools::Pack(20, 14, 26, 255));
        FillBox(canvas, {box.corner + Vec2{0.02f, 0.02f}, box.size - Vec2{0.04f, 0.04f}},
                PixelTools::Pack(light + 22, light, light + 6, 255));
    }
}

/// Blocks that stand in the room: a top, a lit rim, and bricks where one looks at their front. Drawn ones have the rim
/// of the room itself.
void DrawInnerWalls(Pixels& canvas, int roomType, Random& random) {
    const bool isDrawn = !ArtFiles::IsInstalled();
    const std::uint32_t top = isDrawn ? PixelTools::Pack(104, 90, 134, 255) : PixelTools::Pack(44, 35, 60, 255);
    const std::uint32_t light = PixelTools::Pack(196, 176, 190, 255);
    const std::uint32_t shadow = PixelTools::Pack(0, 0, 0, 255);
    const float thin = isDrawn ? 0.16f : 0.05f;
    constexpr float front = 0.62f;
    constexpr int height = static_cast<int>(front * kPixelsPerUnit);
    // Drawn rims become a row of stones along the longer side, and the opacity is not used for
    // them.
    const auto rim = [&](Vec2 corner, Vec2 size, float opacity) {
        if (isDrawn)
            return DrawEdge(canvas, corner, corner + (size.x > size.y ? Vec2{size.x, 0} : Vec2{0, size.y}), random);
        FillBox(canvas, {corner, size}, light, opacity);
    };
    // One strip for the whole width, cut up by column below, so that the bricks run on from one
    // square to the next.
    const Pixels bricks = Bricks(roomType, kColumns, height, random);
    for (int row = 1; row < kRows; ++row)
        for (int column = 0; column < kColumns; ++column) {
            if (!IsWall(column, row, roomType)) continue;
            const Rect box = SquareBox(column, row);
            FillBox(canvas, box, top, 0.74f);
            // The front shows only where no wall stands in the square below.
            const bool isFront = !IsWall(column, row + 1, roomType);
            // The thick drawn rims at the sides stop above the bricks; the thin ones run down over
            // them.
            const float foot = isDrawn && isFront ? front : 0;
            if (isFront) {
                const Point corner = At({box.corner.x, box.corner.y + front});
                PixelTools::Lay(canvas, PixelTools::Cropped(bricks, column * kSquarePixels, 0, kSquarePixels, height),
                                corner.x, corner.y);
                rim({box.corner.x, box.corner.y + front}, {kSquare, thin}, 0.8f);
                FillBox(canvas, {{box.corner.x, box.corner.y - 0.14f}, {kSquare, 0.14f}}, shadow, 0.45f);
            }
            if (!IsWall(column, row - 1, roomType)) rim({box.corner.x, box.End().y - thin}, {kSquare, thin}, 0.5f);
            // Outside the grid IsWall is false, so without the check of the column a block at the
            // room's side would get a rim against the outer edge.
            if (column > 0 && !IsWall(column - 1, row, roomType))
                rim({box.corner.x, box.corner.y + foot}, {thin, kSquare - foot}, 0.55f);
            if (column + 1 < kColumns && !IsWall(column + 1, row, roomType))
                rim({box.End().x - thin, box.corner.y + foot}, {thin, kSquare - foot}, 0.55f);
        }
}

void DrawUpperWall(Pixels& canvas, int roomType, Random& random) {
    const Point corner = At({kFloor.corner.x, kFloor.End().y});
    // Stands on the floor's upper edge, so it begins its own height further up in the picture.
    PixelTools::Lay(canvas, Bricks(roomType, 9, kWallHeight, random), corner.x, corner.y - kWallHeight);
    const bool hasGate = roomType != 0;
    // Banners hang only in room 0 without the art, each midway between two torches: (1.6 + 3.1) /
    // 2 = 2.35.
    if (!hasGate && !ArtFiles::IsInstalled())
        for (const float x : {-2.35f, 2.35f}) LayMiddle(canvas, Prop("wall/banner", 1.8f), {x, kFloor.End().y + 0.56f});
    // The dark way behind the gate.
    if (hasGate) FillBox(canvas, {{-0.95f, kFloor.End().y}, {1.9f, 1.08f}}, PixelTools::Pack(12, 8, 18, 255), 0.9f);
    // The floor is darker where the wall stands on it.
    for (int i = 0; i < 6; ++i)
        FillBox(canvas, {{kFloor.corner.x, kFloor.End().y - 0.06f * static_cast<float>(i + 1)}, {kFloor.size.x, 0.06f}},
                PixelTools::Pack(0, 0, 0, 255), 0.5f - 0.08f * static_cast<float>(i));
}

void DrawEntrance(Pixels& canvas) {
    constexpr int steps = 7;
    constexpr float depth = 0.26f;
    // Each step is darker than the one above: light falls from 120 to 36, and the smallest channel
    // to 22. A ninth step would take that channel below 0. Seven steps end at y = -10.32, still
    // inside the picture, which ends at -10.6.
    for (int i = 0; i < steps; ++i) {
        const int light = 120 - 14 * i;
        const float top = kFloor.corner.y - depth * static_cast<float>(i);
        FillBox(canvas, {{-kStairs, top - depth}, {2 * kStairs, depth}},
                PixelTools::Pack(light - 14, light - 10, light + 16, 255));
        FillBox(canvas, {{-kStairs, top - 0.05f}, {2 * kStairs, 0.05f}},
                PixelTools::Pack(light + 40, light + 40, light + 60, 255));
        FillBox(canvas, {{-kStairs, top - depth}, {2 * kStairs, 0.04f}}, PixelTools::Pack(10, 8, 16, 255), 0.7f);
    }
}

// Draw and DrawTowers share this, so that the separate towers lie exactly over those in the room's
// picture.
void LayTowers(Pixels& canvas) {
    const Pixels tower = Prop("terrain/portals/gate-rusty-sw-end", 3);
    LayMiddle(canvas, tower, {-kStairs - 0.62f, kFloor.corner.y - 0.1f});
    LayMiddle(canvas, PixelTools::Mirrored(tower), {kStairs + 0.62f, kFloor.corner.y - 0.1f});
}

/// A runner with golden borders and a row of ornaments.
void DrawCarpet(Pixels& canvas) {
    // In pixels: 210 is the width of the stairs, 2 * 1.05 units.
    constexpr int width = 210, step = 90;
    const int length = static_cast<int>((kFloor.size.y - 0.3f) * kPixelsPerUnit);
    std::string ornaments;
    // Diamonds are centred at 60, 150 and so on up to 780, with a pair of dots halfway to the
    // next.
    for (int y = 60; y < length; y += step)
        ornaments += fmt::format(
            R"svg(<path d="M105 {} l26 34 l-26 34 l-26 -34 z" fill="#7a2a8c" stroke="#d9a548" stroke-width="3"/>
<circle cx="105" cy="{}" r="6" fill="#f0cc78"/><circle cx="42" cy="{}" r="4" fill="#b8863c"/><circle cx="168" cy="{}" r="4" fill="#b8863c"/>)svg",
            y - 34, y, y + step / 2, y + step / 2);
    // The inner rectangles begin lower but keep the full length, so they run past the lower end
    // and are cut off there. The borders close at the top only, and the carpet stays open towards
    // the stairs.
    const Pixels carpet = DrawSvg(fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {0} {1}">
<rect width="{0}" height="{1}" fill="#2a0a30"/><rect x="4" y="4" width="202" height="{1}" fill="#d9a548"/>
<rect x="11" y="11" width="188" height="{1}" fill="#4c1458"/><rect x="22" y="22" width="166" height="{1}" fill="#b8863c"/>
<rect x="25" y="25" width="160" height="{1}" fill="#5e1a6c"/>{2}</svg>)svg",
                                              width, length, ornaments),
                                  width, length);
    const Point corner = At({-0.01f * width / 2, kFloor.End().y - 0.3f});
    // The stones below can still be felt.
    PixelTools::Lay(canvas, carpet, corner.x, corner.y, 0.88f);
}

void DrawThings(Pixels& canvas, int roomType) {
    struct Thing {
        std::string_view picture;
        Vec2 place;
    };
    static constexpr std::array kThings = {
        Thing{"items/bones", {-3.1f, -6.3f}},  Thing{"scenery/rubble", {-2.4f, -7.9f}},
        Thing{"items/barrel", {3.5f, -6.2f}},  Thing{"items/bonestack", {3.2f, -5.8f}},
        Thing{"items/burial", {-3.2f, -5.2f}}, Thing{"items/box", {2.3f, -8}}};
    for (const Vec2 place : kAltars)
        LayMiddle(canvas, Prop(place.x < 0 ? "items/altar-evil" : "items/altar", 2), place);
    // Every room has its own corner of disorder.
    for (int i = 0; i < 3; ++i) {
        // Steps of 2 through six entries give three different ones. Room type 1 tries the rubble,
        // the bonestack and the box; the bonestack falls on column 9, row 8, which is wall there,
        // and is left out.
        const Thing& thing = kThings[static_cast<std::size_t>((roomType + 2 * i) % static_cast<int>(kThings.size()))];
        const int column = static_cast<int>(std::lround(thing.place.x / kSquare)) + kColumns / 2;
        const int row = static_cast<int>(std::lround(-thing.place.y / kSquare));
        if (!IsWall(column, row, roomType)) LayMiddle(canvas, Prop(thing.picture, 2.4f), thing.place);
    }
}

}  // namespace

// The array behind this span, like the two below, lasts as long as the program, so callers may
// keep the span.
std::span<const Vec2> RoomDrawing::Torches() {
    return kTorches;
}
std::span<const Vec2> RoomDrawing::Braziers() {
    return kBraziers;
}
std::span<const Vec2> RoomDrawing::Altars() {
    return kAltars;
}

Pixels RoomDrawing::Draw(int roomType) {
    // The seed depends on the type alone, so a room type gets the same moss, cracks and tiles each
    // time it is drawn.
    Random random(static_cast<std::uint32_t>(roomType) + 1);
    Pixels canvas(static_cast<int>(kArea.size.x * kPixelsPerUnit), static_cast<int>(kArea.size.y * kPixelsPerUnit));

    const Point corner = At({kFloor.corner.x, kFloor.End().y});
    PixelTools::Lay(canvas,
                    Ground(roomType, static_cast<int>(kFloor.size.x * kPixelsPerUnit),
                           static_cast<int>(kFloor.size.y * kPixelsPerUnit), random),
                    corner.x, corner.y);
    if (roomType == 0) DrawCarpet(canvas);
    // Hexagonal tiles don't show the squares, so lines are laid over them. Flagstones already
    // hands the square size to Masonry.
    if (ArtFiles::IsInstalled()) DrawSquares(canvas);
    DrawInnerWalls(canvas, roomType, random);
    DrawUpperWall(canvas, roomType, random);
    DrawThings(canvas, roomType);
    const Vec2 wallTop{kFloor.corner.x, kFloor.End().y + 1.08f};
    // DrawEdge lays its stones above a level line and to the right of an upright one. The left and
    // lower edges are therefore moved out by 0.16, the thickness of the edge, to stay off the
    // floor.
    DrawEdge(canvas, {wallTop.x - 0.16f, wallTop.y}, {kFloor.End().x + 0.16f, wallTop.y}, random);
    DrawEdge(canvas, {kFloor.corner.x - 0.16f, wallTop.y}, {kFloor.corner.x - 0.16f, kFloor.corner.y}, random);
    DrawEdge(canvas, {kFloor.End().x, wallTop.y}, {kFloor.End().x, kFloor.corner.y}, random);
    // The lower edge comes in two parts and leaves the width of the stairs open.
    DrawEdge(canvas, {kFloor.corner.x - 0.16f, kFloor.corner.y - 0.16f}, {-kStairs, kFloor.corner.y - 0.16f}, random);
    DrawEdge(canvas, {kStairs, kFloor.corner.y - 0.16f}, {kFloor.End().x + 0.16f, kFloor.corner.y - 0.16f}, random);
    DrawEntrance(canvas);
    LayTowers(canvas);
    // Comes after all drawing, so that the light falls on everything in the picture.
    RoomLight::Illuminate(canvas);
    return canvas;
}

Pixels RoomDrawing::DrawTowers() {
    // The towers are lit at their place on a canvas as large as the room's and cut out only
    // afterwards, so that they get their light under the same conditions as in Draw. The cut
    // begins at pixel (190, 940) and is 520 by 280 large.
    Pixels canvas(static_cast<int>(kArea.size.x * kPixelsPerUnit), static_cast<int>(kArea.size.y * kPixelsPerUnit));
    LayTowers(canvas);
    RoomLight::Illuminate(canvas);
    const Point corner = At({kTowers.corner.x, kTowers.End().y});
    return PixelTools::Cropped(canvas, corner.x, corner.y, static_cast<int>(kTowers.size.x * kPixelsPerUnit),
                               static_cast<int>(kTowers.size.y * kPixelsPerUnit));
}
