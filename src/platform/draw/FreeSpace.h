#pragma once

#include <optional>
#include <vector>

/// What is still free of a large rectangle, as rectangles that touch but never overlap.
class FreeSpace {
public:
    struct Area {
        int x, y, width, height;
    };

    /// Cuts off a piece of that size; nothing when it doesn't fit anywhere.
    std::optional<Area> Take(int width, int height);
    /// What was taken, or more room.
    void Add(Area area);
    int Size() const;

private:
    std::vector<Area> areas;
};
