#include "rooms/PlaceOnSquare.h"

#include "combat/CharacterCore.h"
#include "platform/Log.h"
#include "platform/object/SceneObject.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/Room.h"

namespace {

/// Steps from the nearest square, in the order in which squares are tried.
constexpr std::string_view kWays[] = {"", "L", "R", "U", "D", "LU", "RU", "LD", "RD"};

bool IsSquarePlaceable(const GridSquare* square, const CharacterCore& monster) {
    return square && square->GridType == GridType::None && !square->IsForHeroes &&
           (square->CharacterCoreList.empty() || square->Holds(monster.Object().Id()));
}

}  // namespace

void PlaceOnFreeSquare(CharacterCore& monster) {
    GridSystem& grid = monster.Room->GridSystem;
    GridSquare* nearest = grid.GetMonsterSquare(monster.Position());
    for (const std::string_view way : kWays) {
        GridSquare* square = nearest ? grid.Walk(nearest, way) : nullptr;
        if (!IsSquarePlaceable(square, monster)) continue;
        monster.SetPosition(square->Position);
        if (monster.CharacterStandBase) monster.CharacterStandBase->Object().SetWorldPosition(square->Position);
        monster.PatrolGridSquare = square;
        return;
    }
    Log::Warning("No valid square found for placing the character.");
}
