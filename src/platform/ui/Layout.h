#pragma once

#include <vector>

#include "platform/Geometry.h"
#include "platform/object/Component.h"

class SceneObject;

/// Places the children of its object one after the other in every frame before drawing. Hidden and destroyed children
/// take no room.
class Layout : public Component {
public:
    enum class Align { Start, Middle, End };

    /// Distance between children.
    Vec2 spacing;
    /// Room at the left, top, right and bottom.
    std::vector<float> padding;
    /// The object's own size follows its children, in the direction in which they are lined up.
    bool fit = false;
    Align align = Align::Start;

    /// At once, with all layouts below and those that hold this one; the frame does it anyway before drawing.
    static void Rebuild(SceneObject& object);
    static void Frame();

    void OnShow() override;
    void OnHide() override;

    /// Places the children. True when anything moved or changed its size.
    virtual bool Arrange() = 0;

protected:
    struct Sides {
        float left = 0, top = 0, right = 0, bottom = 0;
    };
    Sides Padding() const;
    std::vector<SceneObject*> Items() const;
    /// Puts a child's box with its upper left corner at a distance from the object's own.
    bool Place(SceneObject& item, Vec2 fromCorner) const;
    bool Resize(SceneObject& object, Vec2 size) const;
};

/// What a child says to the layout that holds it.
class LayoutItem : public Component {
public:
    /// Stays where it is and takes no room: a background, a badge.
    bool skipped = false;
    /// Its part of the room that is left over in a row or column.
    float grow = 0;
};

class Row : public Layout {
public:
    /// Children get the height of the row.
    bool stretch = false;
    bool Arrange() override;
};

/// From top to bottom.
class Column : public Layout {
public:
    /// Children get the width of the column.
    bool stretch = false;
    bool Arrange() override;
};

/// Lines of equal cells, from the upper left corner.
class Grid : public Layout {
public:
    Vec2 cell{100, 100};
    /// 0: as many as the width holds.
    int columns = 0;
    /// Children get the size of a cell.
    bool stretch = false;
    bool Arrange() override;
};
