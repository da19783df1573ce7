#pragma once

#include "platform/Geometry.h"

/// How a hero comes up the stairs: out of the dark at their foot, after those who climb them before it.
class Stairs {
public:
    void Climb(Vec2 newFoot, int ahead);
    /// From now on it can be struck: it waits for nobody any more.
    void Hurry();
    void Leave() { isOn = false; }
    /// Once a frame.
    void Step();

    bool IsOn() const { return isOn; }
    bool IsYetToCome() const { return isOn && sinceArrival < 0; }
    bool IsFirstSeen() const;
    /// Also who came another way.
    bool IsNew() const;

    Vec2 Foot() const { return foot; }
    /// How far below its place it is still drawn.
    float Below() const;
    float Light() const;
    bool IsAtTop() const;

private:
    float Share() const;

    bool isOn = false;
    Vec2 foot;
    float sinceArrival = 0;  ///< seconds; below 0 it waits
};
