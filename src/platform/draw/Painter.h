#pragma once

#include <array>
#include <span>
#include <vector>

#include "platform/Geometry.h"
#include "platform/draw/DrawScope.h"
#include "platform/draw/Picture.h"

class Batch;

/// A corner of something to draw: place in own coordinates, place in the picture as shares from its upper left.
struct PaintCorner {
    Vec2 at;
    Vec2 in;
    Colour colour;
};

/// What a Drawable draws with, in its object's own coordinates. Everything goes into few large batches.
class Painter {
public:
    explicit Painter(Batch& newBatch) : batch(newBatch) {}

    /// Where the following calls draw; set for each drawable by the list.
    void Begin(const Transform& ownToLayout, float alpha, const MaskShape* mask);

    struct Options {
        Colour colour;
        bool additive = false;
        bool flip = false;
    };
    void Draw(Picture picture, Rect box, const Options& options);
    /// Of the picture only the part between two shares from the lower left.
    void DrawPart(Picture picture, Rect box, Vec2 from, Vec2 to, const Options& options);
    /// The border keeps its width, the middle is stretched.
    void DrawSliced(Picture picture, Rect box, float border, const Options& options);

    void Fill(Rect box, Colour colour);
    /// A convex shape.
    void Fill(std::span<const Vec2> corners, Colour colour);
    void Line(std::span<const Vec2> points, float width, Colour colour, bool closed = false);
    /// Everything inside `box` but a soft-edged hole.
    void FillAround(Rect box, Rect hole, bool ellipse, float softness, Colour colour);
    /// A convex shape cut out of the picture.
    void Draw(Picture picture, std::span<const PaintCorner> corners, bool additive = false);

    /// Window pixels of one own unit.
    float PixelsPerUnit() const;

private:
    Batch& batch;
    Transform toWindow;
    Transform toLayout;
    float alpha = 1;
    MaskShape mask;  // in window pixels
};
