#pragma once

#include <cstdint>
#include <vector>

#include "platform/Geometry.h"
#include "protocol/CharacterType.h"

enum class GridType : std::int32_t {
    None,             ///< ordinary floor, the only kind to attack from
    DruvanCharacter,  ///< where the ruler stands
    RoomProtal,       ///< the passage to the next floor
    RobberyPortal,    ///< the way out with the loot
    NotWalkable,
};

/// A fighter as the grid sees it.
struct GridFighter {
    std::uint64_t Id = 0;  ///< the instance id of its object
    CharacterGroup Group = CharacterGroup::DRUVAN;
    Vec2 Position;
    float AttackRange = 0;
};

/// One square of a floor. Columns grow to the right, rows downward.
struct GridSquare {
    struct Guest {
        std::uint64_t Id;
        CharacterGroup Group;
    };

    int Col = 0;
    int Row = 0;
    ::GridType GridType = ::GridType::None;
    Vec2 Position;
    std::vector<Guest> CharacterCoreList;  ///< who stands here or has claimed the square, in order of arrival
    bool IsForHeroes = false;              ///< monsters never stand here

    bool IsWalkable() const { return GridType != ::GridType::NotWalkable; }
    bool Holds(std::uint64_t fighterId) const;
    void Add(const GridFighter& fighter);
    void Remove(std::uint64_t fighterId);
};
