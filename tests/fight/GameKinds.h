#pragma once

#include <vector>

#include "core/records/BaseData.h"
#include "core/records/Stage.h"

/// The game's own kinds, skills and growth for a fight on the bench, as a player would have downloaded them. They are
/// there as long as it lives; the engine must have been started.
class GameKinds {
public:
    GameKinds();
    ~GameKinds();

    const BaseData& Monster(int number) const;
    std::vector<const BaseData*> Monsters(const std::vector<int>& numbers) const;
    const BaseData& Hero(int number) const;
    /// With its bosses.
    static ::Stage Stage(StageType type, int number);
    /// A day's trial at one of its difficulties.
    static ::Stage Trial(int day, int level);
};
