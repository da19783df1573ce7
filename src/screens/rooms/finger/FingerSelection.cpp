/*
 * Finds what lies under a point on the floors and keeps it marked as held until it is let go. At
 * runs its searches in a fixed order and hands the first hit to the matching Take, which sets the
 * flags of being held. LetGo clears those flags and empties the selection, so each Take needs a
 * LetGo before the selection is filled again. Fighters are looked up room by room, the other
 * things through their overlap layers.
 */
#include "screens/rooms/finger/FingerSelection.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "flow/PlayState.h"
#include "home/IdleModeTreasureBox.h"
#include "platform/object/SceneObject.h"
#include "platform/overlap/Layers.h"
#include "platform/overlap/OverlapShape.h"
#include "platform/overlap/Overlaps.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "rooms/traps/Trap.h"

namespace {

constexpr Vec2 kFingertip{0.15f, 0.15f};  // world units

// Goes through the shapes at the point in the order Overlaps gives them. A shape without a T, or
// with one that accept turns down, is skipped and doesn't end the search.
template <class T, class Accept>
T* FindAt(Vec2 point, std::string_view layer, Accept accept) {
    for (const OverlapShape* shape : Overlaps::AtPoint(point, Layers::Number(layer)))
        if (T* found = shape->Get<T>(); found && accept(*found)) return found;
    return nullptr;
}

/// A stand base that is held slips past the others; otherwise they keep each other at a distance.
void SetSolid(const CharacterStandBase* standBase, bool solid) {
    if (OverlapShape* shape = standBase ? standBase->Get<OverlapShape>() : nullptr) shape->solid = solid;
}

}  // namespace

CharacterCore* FighterAt(Vec2 point, CharacterGroup group, bool (*accept)(const CharacterCore&)) {
    const IRoomManager* floors = RoomManagerResolver::CurrentRoomManager();
    if (!floors) return nullptr;
    CharacterCore* nearest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (const auto& room : floors->Rooms())
        for (CharacterCore* fighter : room->Characters(group)) {
            // Half the scaled body plus the fingertip: a body 1 wide at scale 1 is hit up to 0.5 +
            // 0.15 = 0.65 to either side of its seen centre.
            const Vec2 half = fighter->Body.Size() * fighter->Object().Scale() / 2 + kFingertip;
            const Vec2 way = point - fighter->Figure.SeenCentre();
            // At equal distances the fighter found first stays, since the later one is not nearer.
            if (std::abs(way.x) > half.x || std::abs(way.y) > half.y || way.Length() >= shortest) continue;
            if (!fighter->IsAlive() || !accept(*fighter)) continue;
            nearest = fighter;
            shortest = way.Length();
        }
    return nearest;
}

FingerSelection FingerSelection::At(Vec2 point, GameState state) {
    FingerSelection selection;
    const auto any = [](const auto&) { return true; };
    // A box returns before Offset is set, and Held doesn't know it either, so Floor is null for a
    // box.
    if ((selection.TreasureBox = FindAt<IdleModeTreasureBox>(point, "TreasureBox", any))) return selection;
    // A fighter without a stand base is passed over, and the search goes on to traps and bases.
    if (CharacterCore* monster = FighterAt(point, CharacterGroup::DRUVAN,
                                           [](const CharacterCore& each) { return bool(each.CharacterStandBase); }))
        selection.Take(*monster);
    else if (auto* trap = PlayState::Allows(state, Play::Grab)
                              ? FindAt<::Trap>(point, "Trap", [](const ::Trap& each) { return !each.Triggering; })
                              : nullptr)
        selection.Take(*trap);
    else if (auto* standBase = FindAt<CharacterStandBase>(point, "CharacterStandBase", any))
        standBase->CharacterCore ? selection.Take(*standBase->CharacterCore) : selection.Take(*standBase);
    // A press at x 3.2 on something at x 3 gives an offset of 0.2.
    if (const Component* held = selection.Held()) selection.Offset = point - held->Object().WorldPosition();
    return selection;
}

const Component* FingerSelection::Held() const {
    if (Monster) return Monster.Get();
    if (Trap) return Trap.Get();
    return StandBase.Get();
}

Room* FingerSelection::Floor() const {
    const Component* held = Held();
    return held ? held->Object().GetInParents<Room>() : nullptr;
}

// LetGo doesn't bring back the timer, the target or the patrol square that are dropped here.
void FingerSelection::Take(CharacterCore& monster) {
    Monster = &monster;
    SetSolid(monster.CharacterStandBase.Get(), false);
    monster.AttackableTimer = 0;
    monster.SetFingerChoosing(true);
    monster.ForgetTarget();
    monster.FingerCommandMoving = false;
    monster.PatrolGridSquare = nullptr;
    monster.Figure.SetSelected(true);
}

void FingerSelection::Take(::Trap& trap) {
    Trap = &trap;
    trap.SetHeld(true);
}

void FingerSelection::Take(CharacterStandBase& standBase) {
    StandBase = &standBase;
    SetSolid(&standBase, false);
}

CharacterStandBase* FingerSelection::Base() const {
    if (StandBase) return StandBase.Get();
    return Monster ? Monster->CharacterStandBase.Get() : nullptr;
}

void FingerSelection::LetGo() {
    // Base reads Monster and StandBase, so this must come before the selection is emptied. Without
    // a base nothing happens.
    SetSolid(Base(), true);
    if (Monster) {
        Monster->SetFingerChoosing(false);
        Monster->Figure.SetSelected(false);
    }
    if (Trap) Trap->SetHeld(false);
    *this = {};
}
