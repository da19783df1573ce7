/*
 * Finds squares for monsters and stand bases and moves them there. FindFreeSquare first tries the
 * square at the place and its eight neighbours, then searches the whole floor under stricter
 * rules. PlaceOnFreeSquare uses the answer to move a monster together with its base, and
 * PlaceOnFreeGround uses it to check a base that may be allowed to stay.
 */
#include "rooms/PlaceOnSquare.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "platform/Log.h"
#include "platform/object/SceneObject.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/Room.h"

namespace {

/// Steps from the nearest square, in the order in which squares are tried.
constexpr std::string_view kWays[] = {"", "L", "R", "U", "D", "LU", "RU", "LD", "RD"};
constexpr float kStandBaseWidth = 1.2f;
constexpr float kRounding = 0.1f;  // of stored places

bool IsAt(const CharacterStandBase& standBase, Room& room, const GridSquare& square) {
    return room.GridSystem.GetMonsterSquare(standBase.Object().WorldPosition()) == &square;
}

}  // namespace

GridSquare* FindFreeSquare(Room& room, Vec2 place, const CharacterStandBase* standBase, const CharacterCore* monster) {
    const auto isFree = [&](const GridSquare& square) {
        if (square.GridType != GridType::None || square.IsForHeroes) return false;
        // Claims by fighters matter just when a monster is being placed, and a square it holds
        // itself stays open to it. For a stand base this test is skipped.
        if (monster && !square.CharacterCoreList.empty() && !square.Holds(monster->Object().Id())) return false;
        return std::ranges::none_of(room.CharacterStandBases, [&](const auto& other) {
            // In a fight an empty one is hidden and in nobody's way.
            return other != standBase && (other->CharacterCore || other->Object().IsShown()) &&
                   IsAt(*other, room, square);
        });
    };
    GridSquare* nearest = room.GridSystem.GetMonsterSquare(place);
    if (nearest && nearest->IsWalkable())
        for (const std::string_view way : kWays)
            if (GridSquare* square = room.GridSystem.Walk(nearest, way); square && isFree(*square)) return square;

    // The wide search also keeps clear of the top or bottom row numbered 0 and of other stand
    // bases closer than 1.2, even those that are empty and hidden.
    const auto isInTheOpen = [&](const GridSquare& square) {
        return square.Row > 0 && std::ranges::none_of(room.CharacterStandBases, [&](const auto& other) {
                   return other != standBase &&
                          Distance(other->Object().WorldPosition(), square.Position) < kStandBaseWidth;
               });
    };
    nearest = nullptr;
    // The distance is compared first, so the scans of the stand bases run just for squares that
    // would be an improvement. Of two equally near squares the earlier one stays.
    for (GridSquare& square : room.GridSystem.Squares())
        if ((!nearest || SquaredDistance(square.Position, place) < SquaredDistance(nearest->Position, place)) &&
            isFree(square) && isInTheOpen(square))
            nearest = &square;
    return nearest;
}

void PlaceOnFreeSquare(CharacterCore& monster) {
    CharacterStandBase* standBase = monster.CharacterStandBase.Get();
    GridSquare* square = FindFreeSquare(*monster.Room, monster.Position(), standBase, &monster);
    // On a full floor the monster, its base and its home square stay as they were.
    if (!square) return Log::Warning("No valid square found for placing the character.");
    monster.SetPosition(square->Position);
    if (standBase) standBase->Object().SetWorldPosition(square->Position);
    monster.PatrolGridSquare = square;
}

void PlaceOnFreeGround(Room& room, CharacterStandBase& standBase) {
    const Vec2 place = standBase.Object().WorldPosition(), inside = room.Inside(place);
    const GridSquare* free = FindFreeSquare(room, place, &standBase, nullptr);
    // A shift below 0.1 counts as rounding: storing to one decimal moves a place by at most about
    // 0.07. Such a base keeps its exact place if its own square is free, and isn't pulled to the
    // square's centre.
    const bool isFine = Distance(inside, place) < kRounding && free == room.GridSystem.GetMonsterSquare(inside);
    standBase.Object().SetWorldPosition(isFine || !free ? inside : free->Position);
}
