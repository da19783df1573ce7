#pragma once

#include <span>
#include <vector>

#include "platform/Geometry.h"
#include "platform/draw/Batch.h"
#include "platform/draw/DrawScope.h"
#include "platform/draw/Fonts.h"
#include "platform/draw/Picture.h"

/// What a Drawable draws with, in its object's own coordinates. Everything goes into few large batches.
class Painter {
public:
    explicit Painter(Batch& newBatch) : batch(newBatch) {}

    /// Where and how the following calls draw; set for each drawable by the list.
    void Begin(const Transform& ownToLayout, const DrawState& state);

    /// Moves what the following calls draw; counted from the object's origin.
    void Pose(const Transform& pose);

    struct Options {
        Colour colour;  // above 1 it brightens
        bool additive = false;
        bool flip = false;
    };
    void Draw(Picture picture, Rect box, const Options& options);
    /// The border, in the picture's pixels, keeps its width; the middle is stretched.
    void DrawSliced(Picture picture, Rect box, float border, const Options& options);

    void Fill(Rect box, Colour colour);
    /// A convex shape, with a colour for each corner.
    void Fill(std::span<const Vec2> corners, std::span<const Colour> colours);
    void Line(std::span<const Vec2> points, float width, Colour colour, bool closed = false);
    /// Everything inside the box but a soft-edged hole.
    void FillAround(Rect box, Rect hole, bool ellipse, float softness, Colour colour);

    struct LetterLook {
        FontFace face;
        float size;       // in own units
        float rim = 0;    // width of an outline around it
        float slant = 0;  // how far it leans, in shares of its height
    };
    /// One letter that begins at a point of its baseline.
    void Letter(char32_t letter, Vec2 pen, const LetterLook& look, const Colour& colour);

    /// Until Unclip only what is inside a convex shape is drawn.
    void Clip(std::span<const Vec2> shape);
    void Unclip() { clip.clear(); }

    /// Window pixels of one own unit.
    float PixelsPerUnit() const { return pixelsPerUnit; }

private:
    /// Only the part between two shares of the box, counted from its lower left.
    void DrawPart(Picture picture, Rect box, Vec2 from, Vec2 to, const Options& options);
    Colour Lit(const Colour& colour) const;
    void AddPlain(std::span<const Vec2> corners, std::span<const Colour> colours, bool soft);
    /// A part of the region's texture in a rectangle of own coordinates.
    void Stamp(const AtlasRegion& region, Rect source, Rect place, const Options& options, bool soft);
    void AddStamp(const AtlasRegion& region, Rect source, Rect place, const Transform& placeToWindow,
                  const Colour& colour, const Options& options, bool soft);
    /// Cuts off what the masks hide of `shape` and hands it to the batch, with softened edges if they would be stairs.
    void AddShape(bool additive, bool soft);
    bool IsTurned() const { return toWindow.right.y != 0 || toWindow.up.x != 0; }

    Batch& batch;
    Transform toWindow;
    float pixelsPerUnit = 1;
    float alpha = 1;
    float light = 1;
    MaskShape mask;  // in window pixels, as clip
    MaskShape clip;
    std::vector<Batch::Corner> shape;
    std::vector<Batch::Corner> scratch;
};
