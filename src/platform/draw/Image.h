#pragma once

#include <string>

#include "platform/draw/Drawable.h"
#include "platform/draw/Picture.h"
#include "platform/object/Term.h"

enum class Fit { Stretch, Contain, Cover };

/// A picture in the box of its object; without a picture a plain rectangle.
class Image : public Drawable {
public:
    Picture picture;
    /// Takes the picture whose address is this term's text, when it is created.
    Term term;
    /// The address of what only wide windows show: it is loaded when it first comes into view.
    std::string side;
    /// Width of the border that keeps its size when the picture is stretched, in the picture's pixels.
    float slice = 0;
    Fit fit = Fit::Stretch;
    /// The share that is visible, from the left.
    float fill = 1;
    bool flip = false;
    bool additive = false;

    void OnCreate() override;
    void Draw(Painter& painter) const override;

private:
    void DrawWhole(Painter& painter, Rect box) const;
};
