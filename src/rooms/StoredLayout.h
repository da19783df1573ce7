#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/records/GameStageMode.h"

struct MonsterItem;

/// Where a mode keeps the layout of its floors.
struct StoredLayout {
    std::string (*monsters)(int floor);
    void (*setMonsters)(int floor, std::string_view layout);
    std::string (*positions)(int floor);
    void (*setPositions)(int floor, std::string_view layout);

    /// Takes out the monsters for which the floor has no stand base any more, and gives them.
    std::vector<std::shared_ptr<MonsterItem>> Trim(int floor, int standBases) const;

    /// None for head-hunting, whose floors come with the stage.
    static const StoredLayout* Of(GameStageMode mode);
};
