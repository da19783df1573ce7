/*
 * Arranges children along one axis, which a pointer to member of Vec2 picks, so Row and Column
 * share the code. Arrange settles sizes first, by growing and stretching, then the object's own
 * length if it fits itself to them, and places the children last.
 */
#include "platform/ui/Line.h"

#include <algorithm>

#include "platform/object/SceneObject.h"

SCENE_COMPONENT(Row, spacing, padding, align, across, stretch, fit)
SCENE_COMPONENT(Column, spacing, padding, align, across, stretch, fit)

namespace {

float Shift(Line::Align align, float room) {
    // Room may be negative: with Middle, children 20 too long begin 10 before the padding.
    if (align == Line::Align::Start) return 0;
    return align == Line::Align::Middle ? room / 2 : room;
}

float GrowOf(const SceneObject& item) {
    const LayoutItem* wish = item.Get<LayoutItem>();
    return wish ? wish->grow : 0;
}

}  // namespace

/// What the fixed children leave goes to those that grow.
bool Line::ShareOut(const std::vector<SceneObject*>& items, float room) const {
    float parts = 0;
    for (const SceneObject* item : items) {
        parts += GrowOf(*item);
        if (GrowOf(*item) <= 0) room -= item->Size().*along;
    }
    if (parts <= 0) return false;
    bool changed = false;
    for (SceneObject* item : items) {
        if (GrowOf(*item) <= 0) continue;
        Vec2 size = item->Size();
        // With 260 of room, a fixed child of 60 leaves 200, which grow values 1 and 3 split into
        // 50 and 150.
        size.*along = std::max(room, 0.0f) * GrowOf(*item) / parts;
        changed |= Resize(*item, size);
    }
    return changed;
}

bool Line::Arrange() {
    const bool isRow = along == &Vec2::x;
    const auto other = isRow ? &Vec2::y : &Vec2::x;
    const Sides sides = Padding();
    const Vec2 before{sides.left, sides.top};
    const Vec2 padded{sides.left + sides.right, sides.top + sides.bottom};
    const std::vector<SceneObject*> items = Items();
    const float gaps = items.empty() ? 0 : spacing * static_cast<float>(items.size() - 1);
    bool changed = false;

    Vec2 room = Object().Size() - padded;
    // With fit the length follows from the children, so there is nothing left to share.
    if (!fit) changed |= ShareOut(items, room.*along - gaps);
    float length = gaps;
    for (SceneObject* item : items) {
        if (stretch) {
            Vec2 size = item->Size();
            size.*other = room.*other;
            changed |= Resize(*item, size);
        }
        // Measured after growing and stretching, as either may have changed the size.
        length += item->Size().*along;
    }
    if (fit) {
        // Length and room are now equal, so align shifts nothing below.
        room.*along = length;
        changed |= Resize(Object(), room + padded);
    }

    Vec2 place = before;
    place.*along += Shift(align, room.*along - length);
    for (SceneObject* item : items) {
        place.*other = before.*other + Shift(across, room.*other - item->Size().*other);
        changed |= Place(*item, place);
        place.*along += item->Size().*along + spacing;
    }
    return changed;
}
