/*
 * Keeps the free room as a list of rectangles. Take cuts a piece from the one that it fits best
 * and puts back up to two rests; Add joins an area with its neighbours for as long as that gives a
 * larger rectangle. Overlaps aren't checked, so callers may add only what isn't free already.
 */
#include "platform/draw/FreeSpace.h"

#include <algorithm>
#include <numeric>

namespace {

/// Makes one of two when they share a whole edge.
bool Join(FreeSpace::Area& area, const FreeSpace::Area& other) {
    if (area.x == other.x && area.width == other.width &&
        (area.y + area.height == other.y || other.y + other.height == area.y)) {
        area.y = std::min(area.y, other.y);
        area.height += other.height;
        return true;
    }
    if (area.y == other.y && area.height == other.height &&
        (area.x + area.width == other.x || other.x + other.width == area.x)) {
        area.x = std::min(area.x, other.x);
        area.width += other.width;
        return true;
    }
    return false;
}

}  // namespace

std::optional<FreeSpace::Area> FreeSpace::Take(int width, int height) {
    // Where the narrower rest is narrowest, the least is wasted.
    const auto rest = [&](const Area& area) { return std::min(area.width - width, area.height - height); };
    auto best = areas.end();
    for (auto area = areas.begin(); area != areas.end(); ++area)
        if (rest(*area) >= 0 && (best == areas.end() || rest(*area) < rest(*best))) best = area;
    if (best == areas.end()) return {};

    const Area found = *best;
    areas.erase(best);
    const int right = found.width - width;
    const int below = found.height - height;
    const bool isRightWhole = right > below;  // the wider rest stays in one piece
    // Taking 30 by 20 from 100 by 50 leaves 70 by 50 on the right and 30 by 30 below.
    if (right > 0) areas.push_back({found.x + width, found.y, right, isRightWhole ? found.height : height});
    if (below > 0) areas.push_back({found.x, found.y + height, isRightWhole ? width : found.width, below});
    return Area{found.x, found.y, width, height};
}

void FreeSpace::Add(Area area) {
    while (true) {
        // Join already enlarges the area while searching, so the match must leave the list. The
        // search then starts again, as the larger area may fit neighbours that were passed before.
        const auto joined = std::ranges::find_if(areas, [&area](const Area& other) { return Join(area, other); });
        if (joined == areas.end()) break;
        areas.erase(joined);
    }
    areas.push_back(area);
}

int FreeSpace::Size() const {
    return std::accumulate(areas.begin(), areas.end(), 0,
                           [](int sum, const Area& area) { return sum + area.width * area.height; });
}
