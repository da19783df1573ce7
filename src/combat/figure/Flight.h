#pragma once

#include <optional>

#include "platform/Geometry.h"

struct FigureMoment;
struct Posture;

/// How a fighter flies over everybody's heads, and how it lies there after a fall.
class Flight {
public:
    /// Through the air to another place, until it is hidden or shown.
    void Hurl(Vec2 newFrom, Vec2 newTo);
    /// To its own place, growing from that size. Newborn brothers differ, by -1 to 1.
    void LeapFrom(Vec2 newFrom, float newSize, float difference);
    /// Who was hurled lies on the ground for a while.
    void End();

    bool IsOn() const { return kind != Kind::None; }
    bool IsHurled() const { return kind == Kind::Hurled; }
    bool Lies() const { return lying > 0; }
    /// Where it comes down or lies after that.
    std::optional<Vec2> LandingPlace() const;

    struct Moment {
        Vec2 below;        ///< on the ground
        float height = 0;  ///< of its highest point, from 0 to 1 …
        float above = 0;   ///< … and in world units
        float turned = 0;  ///< degrees
        float size = 1;
        bool isInTheAir = true;
    };
    /// While it flies. A leap ends by itself.
    Moment Step(const FigureMoment& now, Posture& posture);
    /// In each frame: who lies will soon be on his feet.
    void GetUp();

private:
    Moment Tumble(bool isAlive) const;
    Moment Leap(Vec2 place);

    enum class Kind { None, Hurled, Leaping } kind = Kind::None;
    Vec2 from, to;
    float size = 1;     ///< at the beginning of a leap
    float pace = 1;     ///< how much longer and higher it leaps than others
    float seconds = 0;  ///< in the air
    float lying = 0;    ///< seconds left
};
