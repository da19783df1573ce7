#pragma once

#include "flow/GameState.h"
#include "platform/Geometry.h"
#include "platform/object/Ref.h"
#include "protocol/CharacterType.h"

class CharacterCore;
class CharacterStandBase;
class IdleModeTreasureBox;
class Room;
class Trap;

/// The living fighter that is seen under a point: in a crowd it is drawn aside of its place.
CharacterCore* FighterAt(Vec2 point, CharacterGroup group, bool (*accept)(const CharacterCore&));

/// What the finger holds on the dungeon's floors from a press to its release: one thing, and with a monster its stand
/// base.
struct FingerSelection {
    Ref<IdleModeTreasureBox> TreasureBox;
    Ref<CharacterCore> Monster;
    Ref<::Trap> Trap;
    Ref<CharacterStandBase> StandBase;  ///< an empty one
    Vec2 Offset;  ///< from what is held to the point of the press, so that nothing jumps to the finger

    /// The first that lies under the point: a box, a monster, a trap, a stand base. Fights lock the traps.
    static FingerSelection At(Vec2 point, GameState state);

    bool IsEmpty() const { return !TreasureBox && !Monster && !Trap && !StandBase; }
    /// The stand base itself, or the monster's.
    CharacterStandBase* Base() const;
    /// What is held stays on its own floor, whichever is in view.
    Room* Floor() const;

    void Take(::Trap& trap);
    /// Puts everything back on the floor and forgets it.
    void LetGo();

private:
    const Component* Held() const;
    void Take(CharacterCore& monster);
    void Take(CharacterStandBase& standBase);
};
