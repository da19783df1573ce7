#pragma once

#include "platform/draw/Drawable.h"
#include "platform/draw/Picture.h"

enum class Look { Normal, Outline, ThinOutline, Backlit, Petrified, Frozen };

/// A picture in the dungeon, or a figure on a screen: 100 of its pixels are one unit of its object, so an object with
/// scale 100 shows it in its own size on a screen.
class Sprite : public Drawable {
public:
    static constexpr float kPixelsPerUnit = 100;

    Picture picture;
    /// The point of the picture that stands on the object's origin, as a share from the lower left.
    Vec2 pivot{0.5f, 0.5f};
    bool additive = false;
    /// Moves, turns and stretches the picture without moving the object; counted from the object's origin.
    Transform pose;

    /// A copy shows the picture and the pose that this one has when it is drawn.
    Ref<Sprite> original;

    /// Outlines show only the figure's rim, for a copy that stands behind it; Backlit its dark shape in a light of
    /// `lookColour`.
    Look look = Look::Normal;
    Colour lookColour{1, 1, 1, 1};
    float flash = 0;     // 0 to 1: how white
    float glow = 0;      // 0 to 1: how much light it gives
    float dissolve = 0;  // 0 whole to 1 gone

    /// The next picture of an animation. The old one stays until it has loaded, with its rim or dark shape where that
    /// is shown.
    void Show(Picture next);

    void Draw(Painter& painter) const override;
    Rect Bounds() const override;

private:
    const Sprite& Model() const { return original ? *original : *this; }
    /// The model's picture in another look. The last one stays until the next has loaded.
    Picture Changed(std::string_view variant) const;
    Rect PictureBox() const;

    mutable Picture changed;
    mutable float times = 1;           // its natural size, as it was last drawn
    mutable std::string_view variant;  // what it or a copy shows of it, besides the picture itself
};
