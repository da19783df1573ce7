/*
 * Paints the developers' signs over the rooms that are shown: occupied squares first, then for
 * each fighter the way ahead and the places around it. It keeps no state of its own but reads the
 * panel's switches and the dungeon at every drawing, so a switch takes effect with the next one.
 * Draw makes sure that there is a panel, and DrawFighter relies on that.
 */
#include "devtools/DungeonSigns.h"

#include "combat/CharacterCore.h"
#include "devtools/DebugPanelHandler.h"
#include "platform/draw/Painter.h"
#include "platform/object/SceneObject.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"

SCENE_COMPONENT(DungeonSigns, sortingLayer, order)

namespace {

constexpr Colour kMonsterWay{0.7f, 0.4f, 1, 0.9f}, kHeroWay{1, 0.6f, 0.2f, 0.9f};
constexpr Colour kSquare{0.2f, 1, 0.4f, 0.35f}, kPlace{1, 1, 0.2f, 1};
constexpr float kLineWidth = 0.05f, kSquareSide = 0.5f, kPlaceSide = 0.1f;
constexpr float kPlaceDistance = 0.5f;  // of the nine places around a fighter

// Turns a middle into the corner that the rectangle starts from: side 0.5 around (2, 3) starts at
// (1.75, 2.75).
void FillSquare(Painter& painter, Vec2 middle, float side, Colour colour) {
    painter.Fill({middle - Vec2{side, side} / 2, {side, side}}, colour);
}

}  // namespace

void DungeonSigns::Draw(Painter& painter) const {
    const DebugPanelHandler* panel = DebugPanelHandler::Instance();
    const IRoomManager* dungeon = RoomManagerResolver::CurrentRoomManager();
    // The panel exists only when developer tools are asked for, and some scenes may have no
    // dungeon. DrawFighter uses the panel without a test of its own, so this one must stay ahead
    // of it.
    if (!panel || !dungeon) return;
    for (const auto& room : dungeon->Rooms()) {
        // Hidden rooms are left out together with their fighters.
        if (!room || !room->Object().IsShownInTree()) continue;
        if (panel->ShowGridSquare)
            for (const GridSquare& square : room->GridSystem.Squares())
                if (!square.CharacterCoreList.empty()) FillSquare(painter, square.Position, kSquareSide, kSquare);
        for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
            for (const CharacterCore* fighter : room->Characters(group)) DrawFighter(painter, *fighter);
    }
}

void DungeonSigns::DrawFighter(Painter& painter, const CharacterCore& fighter) const {
    const DebugPanelHandler& panel = *DebugPanelHandler::Instance();
    // The kind of fighter chooses the switch here and the colour below, so the ways of monsters
    // and heroes can be shown separately.
    if (fighter.IsMonster() ? panel.MonsterPath : panel.HeroPath) {
        // The line begins where the fighter stands and then runs through the middles of the
        // squares still on its path.
        std::vector<Vec2> way = {fighter.Position()};
        for (const GridSquare* square : fighter.CharacterMovementHandler.pathGridSquares)
            way.push_back(square->Position);
        painter.Line(way, kLineWidth, fighter.IsMonster() ? kMonsterWay : kHeroWay);
    }
    if (!panel.ShowCharacterPositionInfo) return;
    // Three columns by three rows, with the fighter in the middle of the first row: at (2, 3) they
    // reach from (1.5, 3) to (2.5, 4).
    for (const float x : {-kPlaceDistance, 0.0f, kPlaceDistance})
        for (const float y : {0.0f, kPlaceDistance, 2 * kPlaceDistance})
            FillSquare(painter, fighter.Position() + Vec2{x, y}, kPlaceSide, kPlace);
}
