#pragma once

#include "core/records/BaseData.h"

/// The game's own kinds, skills and growth for a fight on the bench, as a player would have downloaded them. They are
/// there as long as it lives; the engine must have been started.
class GameKinds {
public:
    GameKinds();
    ~GameKinds();

    const BaseData& Monster(int number) const;
    const BaseData& Hero(int number) const;
};
