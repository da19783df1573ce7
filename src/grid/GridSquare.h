#pragma once

#include <cstdint>
#include <vector>

#include "core/CharacterType.h"
#include "platform/Vector.h"

enum class GridType : std::int32_t {
    None,             ///< ordinary floor, the only kind to attack from
    DruvanCharacter,  ///< where the ruler stands
    RoomProtal,       ///< the passage to the next floor
    RobberyPortal,    ///< the way out with the loot
    NotWalkable,
};

/// A fighter as the grid sees it.
struct GridFighter {
    int Id = 0;  ///< the instance id of its object
    CharacterGroup Group = CharacterGroup::DRUVAN;
    Vector3 Position;
    float AttackRange = 0;
};

/// One square of a floor. Columns grow to the right, rows downward.
struct GridSquare {
    struct Guest {
        int Id;
        CharacterGroup Group;
    };

    int Col = 0;
    int Row = 0;
    ::GridType GridType = ::GridType::None;
    Vector3 Position;
    std::vector<Guest> CharacterCoreList;  ///< who stands here or has claimed the square, in order of arrival

    bool IsWalkable() const { return GridType != ::GridType::NotWalkable; }
    bool Holds(int fighterId) const;
    void Add(const GridFighter& fighter);
    void Remove(int fighterId);
};
