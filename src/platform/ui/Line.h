#pragma once

#include "platform/ui/Layout.h"

/// Children one after the other: a Row from left to right, a Column from top to bottom.
class Line : public Layout {
public:
    enum class Align { Start, Middle, End };

    float spacing = 0;
    /// Where the children stand when there is room left over.
    Align align = Align::Start;
    Align across = Align::Middle;
    /// Children get the row's height or the column's width.
    bool stretch = false;
    /// The object becomes as long as its children need.
    bool fit = false;

    bool Arrange() override;

protected:
    explicit Line(float Vec2::* newAlong) : along(newAlong) {}

private:
    bool ShareOut(const std::vector<SceneObject*>& items, float room) const;

    float Vec2::* along;
};

class Row : public Line {
public:
    Row() : Line(&Vec2::x) {}
};

class Column : public Line {
public:
    Column() : Line(&Vec2::y) {}
};
