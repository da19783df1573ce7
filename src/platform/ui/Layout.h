#pragma once

#include <vector>

#include "platform/Geometry.h"
#include "platform/object/Component.h"

/// Places or sizes objects before the frame is drawn. Hidden and destroyed children take no room.
class Layout : public Component {
public:
    /// Room at the left, top, right and bottom; one number is the same on all sides.
    std::vector<float> padding;

    /// At once, with all layouts below the object and those that hold it; the frame does it anyway before drawing.
    static void Rebuild(SceneObject& object);
    /// All that are shown; called by the engine.
    static void Frame();

    void OnShow() override;
    void OnHide() override;

    /// True when anything moved or changed its size.
    virtual bool Arrange() = 0;

protected:
    struct Sides {
        float left = 0, top = 0, right = 0, bottom = 0;
    };
    Sides Padding() const;
    std::vector<SceneObject*> Items() const;
    /// Puts the child's upper left corner at a distance, to the right and down, from that of the object.
    bool Place(SceneObject& item, Vec2 distance) const;
    static bool Resize(SceneObject& object, Vec2 size);
};

/// What a child says to the layout that holds it.
class LayoutItem : public Component {
public:
    /// Stays where it is and takes no room: a background, a badge.
    bool skipped = false;
    /// Its part of the room that is left over in a row or column.
    float grow = 0;
};
