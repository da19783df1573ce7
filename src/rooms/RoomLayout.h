#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/Geometry.h"

struct MonsterItem;

/// The texts that say how a floor is laid out: an entry for each stand base, with ";" between them. In a monster layout
/// it is the monster's kind and its place in the bag, in a position layout "x,y" in the world.
namespace RoomLayout {

inline constexpr std::string_view kNobody = "-1,-1";

struct Occupant {
    int MonsterNo = -1;
    int BagIndex = -1;

    bool IsNobody() const { return MonsterNo == -1 || BagIndex == -1; }
    bool Is(const MonsterItem& monster) const;
};

// None for an entry that can't be read.
std::optional<Occupant> ReadOccupant(std::string_view entry);
std::optional<Vec2> ReadPosition(std::string_view entry);

std::string Entry(const MonsterItem& monster);
std::string Entry(Vec2 position);

/// The layout with another entry at a position from 0. One that is too short for it is filled up with nobody.
std::string WithEntry(std::string_view layout, int position, std::string_view entry);

}  // namespace RoomLayout
