#pragma once

#include <cstdint>

#include "platform/Geometry.h"

/// The colours and the light in which a fighter is seen: each side has its own, and who fights stands out from who
/// waits.
class FigureColours {
public:
    FigureColours() = default;
    /// Each `id` has a tone of its own, which tells it from its twins.
    FigureColours(bool isMonster, std::uint64_t id);

    void SetTint(Colour newTint) { tint = newTint; }
    /// Black with soot, for a moment.
    void Scorch() { soot = 1; }
    /// The finger is on it.
    void SetSelected(bool selected) { isSelected = selected; }
    void SetGlowing(bool glowing) { isGlowing = glowing; }

    /// Once a frame, with how little shall be seen of it, from 0 to 1. Whom the player has chosen is never quiet.
    void Step(float quiet);
    /// 0 to 1: how much it stands out.
    float Presence() const { return presence; }

    Colour Side() const;
    Colour Body(bool isAlive) const;
    Colour Rim(bool isAlive, bool isConjuring) const;
    Colour Disc() const;
    /// How much light it gives.
    float Glow(bool isConjuring, bool isStriking) const;

private:
    bool isMonster = true;
    Colour tone;
    Colour tint;
    float presence = 1;
    float soot = 0;  ///< 0 to 1
    bool isSelected = false, isGlowing = false;
};
