/*
 * Sets items into lines of equal cells, left to right and top to bottom. The number per line is
 * settled first, as the height and every position follow from it.
 */
#include "platform/ui/Grid.h"

#include <algorithm>

#include "platform/object/SceneObject.h"

SCENE_COMPONENT(Grid, cell, spacing, columns, stretch, fit, centred, padding)

bool Grid::Arrange() {
    const Sides sides = Padding();
    const std::vector<SceneObject*> items = Items();
    const float width = Object().Size().x - sides.left - sides.right;
    // The last cell needs no spacing behind it, so one is added to the width: 320 with cells of
    // 100 and spacing of 10 gives 330 / 110 = 3. The 0.01 absorbs rounding errors.
    const int held = static_cast<int>((width + spacing.x + 0.01f) / std::max(cell.x + spacing.x, 1.0f));
    const int inLine = std::max(columns > 0 ? columns : held, 1);
    const int count = static_cast<int>(items.size());
    // Rounds up: 7 items at 3 per line need 3 lines.
    const int lines = (count + inLine - 1) / inLine;
    bool changed = false;

    if (fit) {
        const float height = static_cast<float>(lines) * (cell.y + spacing.y) - (lines > 0 ? spacing.y : 0);
        changed |= Resize(Object(), {Object().Size().x, height + sides.top + sides.bottom});
    }
    for (int i = 0; i < count; ++i) {
        SceneObject& item = *items[static_cast<std::size_t>(i)];
        if (stretch) changed |= Resize(item, cell);
        const Vec2 index{static_cast<float>(i % inLine), static_cast<float>(i / inLine)};
        // The last line may be shorter: of 7 items at 3 per line it has 1.
        const int fellows = std::min(inLine, count - i / inLine * inLine);
        const float lineWidth = static_cast<float>(fellows) * (cell.x + spacing.x) - spacing.x;
        const Vec2 first{sides.left + (centred ? (width - lineWidth) / 2 : 0), sides.top};
        changed |= Place(item, first + index * (cell + spacing) + (cell - item.Size()) / 2);
    }
    return changed;
}
