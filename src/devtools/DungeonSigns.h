#pragma once

#include "platform/draw/Drawable.h"

class CharacterCore;

/// Draws what the DebugPanelHandler's switches ask for into the dungeon: ways, occupied squares and the places around
/// fighters.
class DungeonSigns : public Drawable {
public:
    void Draw(Painter& painter) const override;
    Rect Bounds() const override { return {{-50, -100}, {100, 200}}; }

private:
    void DrawFighter(Painter& painter, const CharacterCore& fighter) const;
};
