/*
 * Turns drawing calls in an object's own coordinates into textured shapes in window pixels and
 * adds them to a batch. Begin sets transform, alpha, light and mask for one drawable and must come
 * before its drawing calls; Pose and Clip then change that state until the next Begin. Pictures go
 * through DrawPart and Stamp, letters straight to AddStamp and plain shapes through AddPlain. What
 * has to be cut or softened ends in AddShape. These steps share the shape and scratch buffers,
 * which hold one shape at a time.
 */
#include "platform/draw/Painter.h"

#include "platform/draw/ConvexShape.h"
#include "platform/draw/PictureEntry.h"
#include "platform/draw/PictureStore.h"
#include "platform/draw/View.h"

namespace {

constexpr int kHoleCorners = 48;
constexpr float kHoleRadius = 36;          // of a rectangle's corners
constexpr float kSmallDifference = 0.04f;  // between a letter's size and the nearest one that is kept

Transform LayoutToWindow() {
    const float scale = View::Scale();
    // Layout has its zero in the middle and y upwards, the window has y downwards. At scale 2 in a
    // window of 800 by 600, the point (10, 20) lands on (420, 260).
    return {{scale, 0}, {0, -scale}, View::WindowSize() * 0.5f};
}

// Makes the new corner where a cut crosses an edge. Each of the four colour bytes is mixed by
// itself, so that none carries over into the next: 100 and 200 at a share of 0.25 give 125.
Batch::Corner Between(const Batch::Corner& a, const Batch::Corner& b, float share) {
    std::uint32_t colour = a.colour;
    if (a.colour != b.colour) {
        colour = 0;
        for (int shift = 0; shift < 32; shift += 8) {
            const auto from = static_cast<float>(a.colour >> shift & 255);
            const auto to = static_cast<float>(b.colour >> shift & 255);
            colour |= static_cast<std::uint32_t>(from + (to - from) * share + 0.5f) << shift;
        }
    }
    return {Mix(a.window, b.window, share), colour, Mix(a.texture, b.texture, share)};
}

// Cuts the shape along each edge of the mask in turn, the last one leading back to the first
// corner, and stops once nothing is left. Shape and mask must both be in window pixels.
void Cut(std::vector<Batch::Corner>& shape, std::vector<Batch::Corner>& scratch, const MaskShape& mask) {
    const float side = ConvexShape::Direction(mask);
    for (std::size_t i = 0; i < mask.size() && !shape.empty(); ++i)
        ConvexShape::CutOff(
            shape, scratch, mask[i], mask[(i + 1) % mask.size()], side,
            [](const Batch::Corner& corner) { return corner.window; }, Between);
}

}  // namespace

void Painter::Begin(const Transform& ownToLayout, const DrawState& state) {
    const Transform layoutToWindow = LayoutToWindow();
    toWindow = layoutToWindow * ownToLayout;
    // Measured along the up axis alone; a transform that stretches the width differently doesn't
    // show here.
    pixelsPerUnit = toWindow.up.Length();
    alpha = state.alpha;
    light = state.light;
    // The clip of the drawable before must not cut this one.
    clip.clear();
    mask.clear();
    // Mask corners are in layout units already, so the object's own transform is left out.
    if (state.mask)
        for (const Vec2 corner : *state.mask) mask.push_back(layoutToWindow * corner);
}

// The pose applies before the transform so far, and several calls add up. A clip that was set
// earlier stays where it is, since its corners are kept in window pixels.
void Painter::Pose(const Transform& pose) {
    toWindow = toWindow * pose;
    pixelsPerUnit = toWindow.up.Length();
}

void Painter::Clip(std::span<const Vec2> shape) {
    // Uses the transform as it is now and replaces an earlier clip instead of narrowing it. The
    // mask from Begin still applies as well.
    clip.clear();
    for (const Vec2 corner : shape) clip.push_back(toWindow * corner);
}

void Painter::Draw(Picture picture, Rect box, const Options& options) {
    // The factor compares the width on the window with the picture's own width at the view's
    // scale: a picture of 100 in a box of 300, with 2 pixels per unit and a scale of 2, gives 3.
    if (picture && picture.entry->size.x > 0)
        PictureStore::Enlarge(*picture.entry, box.size.x * pixelsPerUnit / (picture.entry->size.x * View::Scale()));
    DrawPart(picture, box, {0, 0}, {1, 1}, options);
}

void Painter::DrawPart(Picture picture, Rect box, Vec2 from, Vec2 to, const Options& options) {
    PictureEntry* entry = picture.entry;
    // The entry's place is read further down, so nothing may go on unless Use has succeeded.
    if (!entry || !PictureStore::Current()->Use(*entry)) return;
    // Only what lies in the atlas: the picture's transparent border is not kept.
    const Rect filled = entry->filled;
    // The range says where the part appears in the box; mirrored, it comes from the other side of
    // the picture. Thus 0 to 0.25 becomes 0.75 to 1.
    if (options.flip) {
        std::swap(from.x, to.x);
        from.x = 1 - from.x;
        to.x = 1 - to.x;
    }
    const bool whole = from == Vec2{0, 0} && to == Vec2{1, 1};
    const Vec2 low = whole ? filled.corner : Vec2{std::max(from.x, filled.corner.x), std::max(from.y, filled.corner.y)};
    const Vec2 high = whole ? filled.End() : Vec2{std::min(to.x, filled.End().x), std::min(to.y, filled.End().y)};
    if (low.x >= high.x || low.y >= high.y) return;

    // If the filled part begins at 0.1 and is 0.8 wide, a box of 100 gets it at 10 with a width of
    // 80.
    Rect place{box.corner + low * box.size, (high - low) * box.size};
    if (options.flip) place.corner.x = box.corner.x + (1 - high.x) * box.size.x;

    const AtlasRegion& region = *entry->place;
    // Atlas pixels for the picture's full width, border included: a region of 80 that fills 0.8 of
    // it gives 100.
    const auto width = static_cast<float>(region.width) / filled.size.x;
    const auto height = static_cast<float>(region.height) / filled.size.y;
    // Shares count from the bottom, rows in the atlas from the top, so the start is measured from
    // the upper edge.
    const Vec2 start{static_cast<float>(region.x) + (low.x - filled.corner.x) * width,
                     static_cast<float>(region.y) + (filled.End().y - high.y) * height};
    // Parts never get soft edges, or seams would show where they meet.
    Stamp(region, {start, {(high.x - low.x) * width, (high.y - low.y) * height}}, place, options, whole && IsTurned());
}

void Painter::DrawSliced(Picture picture, Rect box, float border, const Options& options) {
    const Vec2 size = picture.SizeIfKnown();
    if (border <= 0 || size.x <= 0 || size.y <= 0) return Draw(picture, box, options);
    // A box smaller than its borders shrinks them.
    const float fit = std::min({1.0f, box.size.x / (2 * border), box.size.y / (2 * border)});
    // A border of 20 in a box 30 wide gives a fit of 0.75 and edges of 15, so no middle column is
    // left.
    const float edge = border * fit;
    const Vec2 share{border / size.x, border / size.y};
    const float density = picture.entry->density > 0 ? picture.entry->density : View::Scale();
    const auto inset = [density](float length, float middle) {
        // Half a pixel as a share of the picture: 0.0025 for a length of 100 at density 2. The
        // limit just below half the middle keeps a very narrow one from turning inside out.
        return std::min(0.5f / (length * density), middle * 0.49f);
    };
    const Vec2 halfPixel{inset(size.x, 1 - 2 * share.x), inset(size.y, 1 - 2 * share.y)};
    const float sourceX[] = {0, share.x, 1 - share.x, 1};
    const float sourceY[] = {0, share.y, 1 - share.y, 1};
    const float targetX[] = {0, edge, box.size.x - edge, box.size.x};
    const float targetY[] = {0, edge, box.size.y - edge, box.size.y};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            Vec2 from{sourceX[column], sourceY[row]};
            Vec2 to{sourceX[column + 1], sourceY[row + 1]};
            // Stretched parts begin in the middle of a pixel, or the border would smear into them.
            if (column == 1) from.x += halfPixel.x, to.x -= halfPixel.x;
            if (row == 1) from.y += halfPixel.y, to.y -= halfPixel.y;
            const Vec2 low{targetX[column], targetY[row]};
            const Vec2 high{targetX[column + 1], targetY[row + 1]};
            // Skips parts without extent, which also keeps the divisions below from meeting zero.
            if (high.x <= low.x || high.y <= low.y || to.x <= from.x || to.y <= from.y) continue;
            // The box in which the whole picture would lie if this part had its place and size.
            const Vec2 whole = Vec2{(high.x - low.x) / (to.x - from.x), (high.y - low.y) / (to.y - from.y)};
            // Leaving the half pixels aside, a middle from 0.2 to 0.8 that is to be 300 wide needs
            // a whole of 500, which begins 100 before it.
            DrawPart(picture, {box.corner + low - from * whole, whole}, from, to, options);
        }
}

void Painter::Fill(Rect box, Colour colour) {
    const auto corners = ConvexShape::Corners(box);
    const Colour colours[] = {colour, colour, colour, colour};
    AddPlain(corners, colours, IsTurned());
}

void Painter::Fill(std::span<const Vec2> corners, std::span<const Colour> colours) {
    // Lines and rings are put together from such pieces. Soft edges would leave seams between
    // them, so this way never asks for them.
    AddPlain(corners, colours, false);
}

void Painter::AddPlain(std::span<const Vec2> corners, std::span<const Colour> colours, bool soft) {
    const AtlasRegion& region = batch.Pictures().White();
    const Vec2 whole = batch.Pictures().SizeOfTexture(region);
    // The middle of a white pixel, so that filtering can't bring in colours from outside the
    // region.
    const Vec2 white{(static_cast<float>(region.x) + 0.5f) / whole.x, (static_cast<float>(region.y) + 0.5f) / whole.y};
    batch.From(region);
    shape.clear();
    // Each corner needs a colour of its own at the same index.
    for (std::size_t i = 0; i < corners.size(); ++i)
        shape.push_back({toWindow * corners[i], batch.Pack(Lit(colours[i]), false), white});
    AddShape(false, soft);
}

void Painter::Line(std::span<const Vec2> points, float width, Colour colour, bool closed) {
    const std::size_t count = points.size();
    if (count < 2) return;
    const Colour colours[] = {colour, colour, colour, colour};
    const Colour clear = colour.WithAlpha(0);
    const Colour fading[] = {colour, colour, clear, clear};
    const float softer = 1 + 2 / std::max(1.0f, width * pixelsPerUnit);  // a pixel more on each side
    // Neighbouring pieces share their ends, so that corners have no gaps.
    const auto side = [&](std::size_t i) {
        // At the ends of an open line the point is its own neighbour, which gives a normal of zero
        // and marks the end.
        const Vec2 before = points[i > 0 ? i - 1 : closed ? count - 1 : 0];
        const Vec2 after = points[i + 1 < count ? i + 1 : closed ? 0 : count - 1];
        const auto normal = [](Vec2 from, Vec2 to) {
            const float length = Distance(from, to);
            return length > 0 ? Vec2{from.y - to.y, to.x - from.x} / length : Vec2{};
        };
        const Vec2 first = normal(before, points[i]);
        const Vec2 second = normal(points[i], after);
        const Vec2 sum = first + second;
        const float length = sum.Length();
        // At an end, or where the line turns back sharply, it is cut off straight.
        if (first == Vec2{} || second == Vec2{} || length < 0.3f)
            return (first == Vec2{} ? second : first) * (width / 2);
        // Lengthens the side at a bend so that the line keeps its width. At a right angle the sum
        // is 1.41 long, and the side becomes 0.71 of the width instead of 0.5.
        return sum / length * (width / length);
    };
    // An open line has one piece fewer than points; a closed one gets another from the last point
    // to the first.
    for (std::size_t i = 0; i + 1 < count || (closed && i < count); ++i) {
        const std::size_t next = (i + 1) % count;
        const Vec2 from = side(i);
        const Vec2 to = side(next);
        const Vec2 corners[] = {points[i] - from, points[next] - to, points[next] + to, points[i] + from};
        Fill(corners, colours);
        // A strip on each side fades from the full colour to clear and so smooths the edge.
        for (const float way : {-1.0f, 1.0f}) {
            const Vec2 edge[] = {points[i] + from * way, points[next] + to * way, points[next] + to * (way * softer),
                                 points[i] + from * (way * softer)};
            Fill(edge, fading);
        }
    }
}

void Painter::FillAround(Rect box, Rect hole, bool ellipse, float softness, Colour colour) {
    // Rings of quadrilaterals: from the hole's edge, transparent, over the soft border, to the box.
    const auto shaped = [ellipse](Rect area, float radius) {
        return ellipse ? ConvexShape::Ellipse(area, kHoleCorners) : ConvexShape::Rounded(area, radius, kHoleCorners);
    };
    // All three outlines have the same number of corners, as the rings pair them by index.
    const std::vector<Vec2> inner = shaped(hole, kHoleRadius);
    const Rect grown{hole.corner - Vec2{softness, softness}, hole.size + Vec2{softness, softness} * 2};
    const std::vector<Vec2> outer = shaped(grown, kHoleRadius + softness);
    const Vec2 reach = box.size + hole.size + Vec2{softness, softness} * 2;
    const Rect far{hole.Centre() - reach, reach * 2};
    // An ellipse doesn't reach the corners of its rectangle, so it gets twice the size to surround
    // the box there, too.
    const std::vector<Vec2> edge = shaped(ellipse ? Rect{far.corner - reach, far.size * 2} : far, kHoleRadius);
    // The outer ring goes far beyond the box, and this cuts it off. It takes the place of a clip
    // that the caller had set.
    Clip(ConvexShape::Corners(box));
    const Colour clear = colour.WithAlpha(0);
    for (std::size_t i = 0; i < inner.size(); ++i) {
        const std::size_t next = (i + 1) % inner.size();
        const Vec2 soft[] = {inner[i], inner[next], outer[next], outer[i]};
        const Colour softColours[] = {clear, clear, colour, colour};
        // Without softness the inner and outer outlines coincide and this ring would have no area.
        if (softness > 0) Fill(soft, softColours);
        const Vec2 solid[] = {outer[i], outer[next], edge[next], edge[i]};
        const Colour colours[] = {colour, colour, colour, colour};
        Fill(solid, colours);
    }
    Unclip();
}

void Painter::Letter(char32_t letter, Vec2 pen, const LetterLook& look, const Colour& colour) {
    const float scale = PixelsPerUnit();
    const int height = Fonts::PixelHeight(look.size * scale);
    // However small the letter is, a wanted rim stays at least one pixel wide.
    const int rim = look.rim > 0 ? std::max(1, static_cast<int>(std::lround(look.rim * scale))) : 0;
    const Glyph& glyph = Fonts::Find(look.face, letter, height, rim, batch.Pictures());

    // From the letter's pixels to the window; upright letters keep their pixels and stand on whole rows.
    const float size = look.size / static_cast<float>(glyph.pixelHeight);
    // The scale comes from the height of the glyph that was found, not from the one asked for,
    // because Fonts may return another size. The slant moves the upper end sideways along the
    // line.
    Transform place{toWindow.right * size, toWindow.up * size + toWindow.right * (size * look.slant), toWindow * pen};
    const bool upright = toWindow.right.y == 0 && toWindow.right.x > 0;
    // A letter of 51 pixels gets the glyph of 50 and is 2 percent off, so it is drawn pixel for
    // pixel. One of 100 gets 96, misses the limit and is scaled.
    if (upright && std::abs(size * scale - 1) < kSmallDifference) {
        place.right = {1, 0};
        // Window rows run downwards, so up is negative.
        place.up = {look.slant, -1};
        place.origin.y = std::round(place.origin.y);
    }
    const AtlasRegion& region = *glyph.place;
    const Vec2 pixels{static_cast<float>(region.width), static_cast<float>(region.height)};
    AddStamp(region, {{static_cast<float>(region.x), static_cast<float>(region.y)}, pixels}, {glyph.offset, pixels},
             place, Lit(colour), {}, false);
}

Colour Painter::Lit(const Colour& colour) const {
    // Light darkens the colour but leaves its opacity alone; alpha does the reverse.
    return {colour.r * light, colour.g * light, colour.b * light, colour.a * alpha};
}

void Painter::Stamp(const AtlasRegion& region, Rect source, Rect place, const Options& options, bool soft) {
    const Colour colour = Lit(options.colour);
    if (colour.a <= 0) return;
    AddStamp(region, source, place, toWindow, colour, options, soft);
    // What exceeds full brightness is laid on top in a second, additive stamp: a red of 1.5 adds
    // another 0.5.
    const Colour beyond{colour.r - 1, colour.g - 1, colour.b - 1, colour.a};
    if (beyond.r > 0 || beyond.g > 0 || beyond.b > 0) {
        Options more = options;
        more.additive = true;
        AddStamp(region, source, place, toWindow, beyond, more, soft);
    }
}

void Painter::AddStamp(const AtlasRegion& region, Rect source, Rect place, const Transform& placeToWindow,
                       const Colour& colour, const Options& options, bool soft) {
    const Vec2 whole = batch.Pictures().SizeOfTexture(region);
    batch.From(region);
    const std::uint32_t packed = batch.Pack(colour, options.additive);
    float left = source.corner.x / whole.x;
    float right = source.End().x / whole.x;
    // Only the texture's sides change places; the corners stay, so mask and clip cut the same
    // area.
    if (options.flip) std::swap(left, right);
    const float top = source.corner.y / whole.y;
    const float bottom = source.End().y / whole.y;

    const Vec2 end = place.End();
    // The place has y upwards and the texture has it downwards, so the lower corners take the
    // bottom edge.
    const Batch::Corner corners[] = {
        {placeToWindow * place.corner, packed, {left, bottom}},
        {placeToWindow * Vec2{end.x, place.corner.y}, packed, {right, bottom}},
        {placeToWindow * end, packed, {right, top}},
        {placeToWindow * Vec2{place.corner.x, end.y}, packed, {left, top}},
    };
    // The common case goes straight into the batch, without a detour through the shape buffer.
    if (mask.empty() && clip.empty() && !soft) {
        std::copy_n(corners, 4, batch.Add(options.additive, 4));
        return;
    }
    shape.assign(std::begin(corners), std::end(corners));
    AddShape(options.additive, soft);
}

// Leaves only what lies inside both mask and clip. Cutting can add corners or remove them, so the
// batch is told the final number, and fewer than three enclose no area.
void Painter::AddShape(bool additive, bool soft) {
    if (!mask.empty()) Cut(shape, scratch, mask);
    if (!clip.empty()) Cut(shape, scratch, clip);
    if (shape.size() < 3) return;
    if (soft)
        batch.AddSoft(additive, shape);
    else
        std::ranges::copy(shape, batch.Add(additive, static_cast<int>(shape.size())));
}
