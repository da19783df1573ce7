/*
 * Keeps the guests of a square by fighter id; a fighter that is added twice keeps its first entry
 * and its place in the order.
 */
#include "grid/GridSquare.h"

#include <algorithm>

bool GridSquare::Holds(std::uint64_t fighterId) const {
    return std::ranges::any_of(CharacterCoreList, [&](const Guest& guest) { return guest.Id == fighterId; });
}

void GridSquare::Add(const GridFighter& fighter) {
    if (!Holds(fighter.Id)) CharacterCoreList.push_back({fighter.Id, fighter.Group});
}

void GridSquare::Remove(std::uint64_t fighterId) {
    std::erase_if(CharacterCoreList, [&](const Guest& guest) { return guest.Id == fighterId; });
}
